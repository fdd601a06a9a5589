import { moon, night, picture, rays, soft } from '#look';

const [width, height] = [960, 1560];
const [x, y] = [480, 590];

// The ring of nine turns above it: Title/Ring.
export default picture(width, height, night(width, height, `${soft(x, y, 480, 480, '#8b55f0', 0.6)}${rays(x, y, 760, 18, 0.16)}${moon(x, y, 150)}`));
