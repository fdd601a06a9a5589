import { attributes, colours } from '../../../look/palette.js';
import { circle, picture, tips } from '../../../look/parts.js';
import { soft } from '../../../look/scenery.js';
import { crest } from '../../../look/signs.js';

// A circle flashes when it is complete: in its colour, or with a medal when it has none.
const medal = `${circle(120, 120, 44, 'fill="#8a5a16"')}${circle(120, 120, 40, 'fill="url(#gold-down)"')}${circle(120, 120, 33, 'fill="none" stroke="#fff6cf" stroke-width="3"')}${tips(120, 120, 30, 5, 0.48, 'fill="#fff" stroke="#a9741f" stroke-width="4" stroke-linejoin="round" paint-order="stroke"')}`;
const flash = ([light, middle], sign = '') => picture(240, 240, `${soft(120, 120, 118, 118, middle, 1)}${tips(120, 120, 112, 9, 0.5, `fill="${light}" opacity=".85"`)}${tips(120, 120, 84, 9, 0.62, 'fill="#fff"')}${sign}`);

export default Object.fromEntries([
  ['common', flash(['#fff4d0', '#ffd052'], medal)], ...colours.map((colour) => [colour, flash(attributes[colour])]),
  ...colours.map((colour) => [`suit_${colour}`, picture(92, 96, crest(colour, 46, 45, 42))]),
]);
