import { isDrawn, queenFigure, unitCard, unitCutIn, unitFigure, unitIcon } from '#look';
import { padded, units } from '../world/units.js';

const fileOf = (id, size) => `chara${padded(id)}/image/image${padded(id)}_${size}`;
const sizes = { s: unitIcon, m: unitCard, l: unitFigure, c: unitCutIn };

// Each is drawn by a function, so that the packer can share them out.
export default Object.fromEntries([
  ...units.filter(isDrawn).flatMap((unit) => Object.entries(sizes).map(([size, draw]) => [fileOf(unit.id, size), () => draw(unit)])),
  ...[1, 2, 3, 4, 5].map((colour) => [fileOf(20000 + colour * 1000, 'l'), queenFigure(colour)]),
]);
