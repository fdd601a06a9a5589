// The pictures of a unit: each call takes one of content/world/units.js and gives { width, height, svg }.
import * as kit from './characters.mjs';
import { cast, queens } from './cast.mjs';
import { queenPicture } from './portraits.mjs';
import { recipes } from './recipes.mjs';

export const isDrawn = (unit) => unit.character in recipes;
function recipeOf(unit) {
  if (unit.person) return cast[unit.person]; // somebody of the story
  if (!isDrawn(unit)) throw new Error(`${unit.name} has no drawing: add its line to content/look/characters/recipes.mjs`);
  return recipes[unit.character];
}
const by = (draw) => (unit, mood) => draw(recipeOf(unit), unit.stage > 0, mood);
export const unitIcon = by(kit.unitIcon);
export const unitCard = by(kit.unitCard);
export const unitFigure = by(kit.unitFigure);
export const unitCutIn = by(kit.unitCutIn);
export const queenFigure = (colour, mood) => kit.unitFigure(queens[colour - 1], false, mood);
export const queenPortrait = (colour, mood) => queenPicture(queens[colour - 1], mood); // before her country
export const headOf = (unit) => kit.draw(recipeOf(unit), unit.stage > 0); // its middle and size on the figure, as { x, y, size }
export const personFigure = (name, mood) => kit.unitFigure(cast[name], false, mood); // the people of the story

// Somebody's normal picture, and what the moods change of it.
export const inMoods = (draw, moods) =>
  ({ ...draw('normal'), changes: Object.fromEntries([...moods].sort().map((mood) => [mood, draw(mood).svg])) });
