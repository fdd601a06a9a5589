import { circleFloor, coin, coinNumber, flash, ripple } from '../../../look/battle.js';
import { colours } from '../../../look/palette.js';

const inColours = (name, draw) => colours.map((colour, i) => [`${name}${i + 1}`, draw(colour)]);

// What a unit's circle is put together from, by the numbers of the colours.
export default Object.fromEntries([
  ...inColours('floor', circleFloor),
  ...inColours('coin', coin), ...inColours('ripple', ripple), ...inColours('flash', flash),
  ...Array.from({ length: 11 }, (_, no) => [`number${no}`, coinNumber(no)]), ...Array.from({ length: 10 }, (_, no) => [`next${no}`, coinNumber(no, '#ffe89a')]),
]);
