import { battle, box, colours, ink, inset, picture } from '#look';
import { down } from '../../../look/palette.js';

// The ground before each country, by the numbers of the countries. It gets darker where the player's units stand.
const dusk = `<defs>${down('dusk', [0, ink, 0], [0.65, ink, 0.5], [1, ink, 0.8])}</defs>${box(0, 890, 960, 670, 0, 'fill="url(#dusk)"')}`;
export default Object.fromEntries(colours.map((colour, i) => [`bg_stage0${i + 1}`, picture(960, 1560, `${inset(battle(colour), 0, 0, 960)}${dusk}`)]));
