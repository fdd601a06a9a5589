import { unitBack, unitFrame } from '../../../look/battle.js';
import { attributes, colours, down } from '../../../look/palette.js';
import { box, picture } from '../../../look/parts.js';

// What a skill's hand wants: a tile in its colour, the sixth in any one colour.
const tile = (tones) => picture(34, 26, `<defs>${down('tile', ...tones)}</defs>${box(0, 0, 34, 26, 6, 'fill="url(#tile)"')}`);
const every = colours.map((colour, i) => [i / 4, attributes[colour][0]]);

export default Object.fromEntries([
  ...colours.flatMap((colour, i) => [
    [`monstar_flame1_${i + 1}`, unitFrame(colour, 124, 148)], [`enemy_flame1_${i + 1}`, unitFrame(colour, 112, 112)], [`monstar_bg${i + 1}`, unitBack(colour)],
    [`makingskill_color${i + 1}`, tile([[0, '#fffaf0'], [1, attributes[colour][0]]])],
  ]),
  ['makingskill_color6', tile(every)],
]);
