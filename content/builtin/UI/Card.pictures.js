import { box, frameOf, inEachRarity, ink, picture } from '#look';

const [width, height] = [132, 158];

// A unit's upright card on the field and in decks.
export default {
  Back: picture(width, height + 5, `${box(0, 5, width, height, 16, `fill="${ink}" opacity=".5"`)}${box(0, 0, width, height, 16, `fill="${ink}"`)}`, undefined, [0, 5, 0, 0]),
  ...inEachRarity('Frame', (rarity) => frameOf(rarity, width, height, 14.5, 5.5)),
};
