import { isDrawn, queenFigure, storyFigure, unitCard, unitCutIn, unitFigure, unitIcon } from '#look';
import { pictures } from '../world/story/stories.js';
import { imageOf, units } from '../world/units.js';

const sizes = { s: unitIcon, m: unitCard, l: unitFigure, c: unitCutIn };
const here = '/Archive/CharaCard/';
const moods = [...pictures].filter(([file, { mood }]) => file.startsWith(here) && mood !== 'normal');

// Each is drawn by a function, so that the packer can share them out.
export default Object.fromEntries([
  ...units.filter(isDrawn).flatMap((unit) => Object.entries(sizes).map(([size, draw]) => [imageOf(unit.id, size), () => draw(unit)])),
  ...[1, 2, 3, 4, 5].map((colour) => [imageOf(20000 + colour * 1000, 'l'), queenFigure(colour)]),
  ...moods.map(([file, who]) => [file.slice(here.length), () => storyFigure(who)]),
]);
