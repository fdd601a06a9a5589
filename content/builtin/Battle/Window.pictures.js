import { attributes, colours, picture, rays, soft } from '#look';
import { polygon } from '../../look/parts.js';
import { windowShapes } from '../../look/battle.js';

// The slanting windows of an opening, in the colours of those who look out of them.
const [width, height] = [206, 202];
const draw = (colour, corners) => {
  const [light, middle, dark] = attributes[colour];
  const shape = corners.map(([x, y]) => [x * width, (1 - y) * height]);
  return picture(width, height, `<clipPath id="in">${polygon(shape, '')}</clipPath><g clip-path="url(#in)"><rect width="${width}" height="${height}" fill="${dark}"/>${soft(103, 80, 126, 112, middle, 1)}${rays(103, 84, 190, 16, 0.3)}</g>
${polygon(shape, `fill="none" stroke="${light}" stroke-width="8" clip-path="url(#in)"`)}`);
};
export default Object.fromEntries(Object.entries(windowShapes).flatMap(([place, corners]) => colours.map((colour, i) => [`${place}${i + 1}`, draw(colour, corners)])));
