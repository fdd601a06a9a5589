// The pictures of a unit: each call takes one of content/world/units.js and gives { width, height, svg }.
import * as kit from './characters.mjs';
import { cast, queens } from './cast.mjs';
import { recipes } from './recipes.mjs';

const by = (draw) => (unit, mood) => draw(recipes[unit.character], unit.stage > 0, mood);
export const unitIcon = by(kit.unitIcon);
export const unitCard = by(kit.unitCard);
export const unitFigure = by(kit.unitFigure);
export const unitCutIn = by(kit.unitCutIn);
export const queenFigure = (colour, mood) => kit.unitFigure(queens[colour - 1], false, mood);
// For banners, in a box of `size`; the banner needs kitDefs() of pen.mjs once.
export const unitSymbol = (unit, x, y, size) => kit.unitAt(recipes[unit.character], unit.stage > 0, x + size * 0.08, y, size);
export const personFigure = (name, mood) => kit.unitFigure(cast[name], false, mood); // the people of the story
