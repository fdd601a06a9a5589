import { numberCard } from '../../../look/battle.js';
import { colours } from '../../../look/palette.js';

const numbers = [1, 2, 3, 4, 5, 6, 7, 8, 9];
export default Object.fromEntries(colours.flatMap((colour) => numbers.map((no) => [`${colour}_${no}`, numberCard(colour, no)])));
