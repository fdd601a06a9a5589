import { inMoods, isDrawn, queenFigure, unitCard, unitCutIn, unitFigure, unitIcon } from '#look';
import { figures } from '../world/story/stories.js';
import { imageOf, shadows, units } from '../world/units.js';

const sizes = { s: unitIcon, m: unitCard, c: unitCutIn };
// Each is drawn by a function, so that the packer can share them out. The large ones also appear in the stories.
const figure = (id, draw) => {
  const file = imageOf(id, 'l');
  return [file, () => inMoods(draw, figures.get(`/Archive/CharaCard/${file}`)?.moods ?? [])];
};

export default Object.fromEntries([
  ...[...units.filter(isDrawn), ...shadows].flatMap((unit) => [
    ...Object.entries(sizes).map(([size, draw]) => [imageOf(unit.id, size), () => draw(unit)]), figure(unit.id, (mood) => unitFigure(unit, mood)),
  ]),
  ...[1, 2, 3, 4, 5].map((colour) => figure(20000 + colour * 1000, (mood) => queenFigure(colour, mood))),
]);
