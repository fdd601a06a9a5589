import { box, picture } from '#look';

const frame = (metal, breadth) => picture(80, 80, box(breadth / 2, breadth / 2, 80 - breadth, 80 - breadth, 26, `fill="none" stroke="url(#${metal})" stroke-width="${breadth}"`), 36);
export default { Gold: frame('gold', 7), Silver: frame('silver', 4) };
