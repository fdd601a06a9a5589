import { handSigns, handTiles } from '../../../look/battle.js';
import { colours } from '../../../look/palette.js';
import { picture } from '../../../look/parts.js';
import { crest } from '../../../look/signs.js';

const inOrder = (name, pictures) => pictures.map((picture, i) => [`${name}${i + 1}`, picture]);
const crests = colours.map((colour) => picture(92, 96, crest(colour, 46, 45, 42), undefined, [4, 9, 4, 3]));

// The frame itself tells a unit's rarity, its colour stands in the corner.
export default Object.fromEntries([
  ...inOrder('monstar_flame1_', crests), ...inOrder('enemy_flame1_', crests),
  ...inOrder('makingskill_color', handTiles), ...inOrder('makingskill_sign', handSigns),
]);
