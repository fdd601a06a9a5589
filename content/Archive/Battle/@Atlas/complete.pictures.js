import { attributes, colours } from '../../../look/palette.js';
import { picture, tips } from '../../../look/parts.js';
import { soft } from '../../../look/scenery.js';
import { crest } from '../../../look/signs.js';

// A circle flashes when it is complete: in its colour, or white when it has none.
const flash = ([light, middle]) => picture(240, 240, `${soft(120, 120, 118, 118, middle, 1)}${tips(120, 120, 112, 9, 0.5, `fill="${light}" opacity=".85"`)}${tips(120, 120, 84, 9, 0.62, 'fill="#fff"')}`);

export default Object.fromEntries([
  ['common', flash(['#fff4d0', '#ffd052'])], ...colours.map((colour) => [colour, flash(attributes[colour])]),
  ...colours.map((colour) => [`suit_${colour}`, picture(92, 96, crest(colour, 46, 45, 42))]),
]);
