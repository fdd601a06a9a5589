import { moon, night, ninefold, picture, rays, soft } from '#look';

const [width, height] = [960, 1560];
const [x, y] = [480, 590];

export default picture(width, height, night(width, height, `${soft(x, y, 480, 480, '#8b55f0', 0.6)}${rays(x, y, 760, 18, 0.16)}
${moon(x, y, 150)}${ninefold(x, y, 318, { line: 3 })}`));
