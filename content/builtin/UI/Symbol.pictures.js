import { cream, picture, thing, tips, words } from '#look';

const size = 80;
const drawn = (name, ...colours) => picture(size, size, thing(name, size / 2, size / 2, size, ...colours));
const lines = (path, width, more = '') => picture(size, size, `<path d="${path}" fill="none" stroke="${cream}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>${more}`);
const question = (letter) => picture(size, size, words('?', 40, 40 + letter * 0.37, letter, { fill: cream }));
const lock = (shackle) => picture(size, size, `<g stroke="#7a3410" stroke-width="5" stroke-linejoin="round"><path d="${shackle}" fill="#ffe9a8"/><rect x="17" y="37" width="46" height="34" rx="6" fill="#ffd052"/></g>`);
const speaker = (waves) => lines(waves, 6.7, `<path d="M12 28 h13 l20 -17 v57 l-20 -17 h-13Z" fill="${cream}"/>`);

// Symbols for buttons and lists. Things to own and places to go to are drawn in colours, what a button does in lines.
export default {
  Notice: drawn('letter'), Event: drawn('lantern'), Present: drawn('present'), Mission: drawn('list'), Menu: drawn('bars'), Battle: drawn('swords'), Quest: drawn('compass'),
  Gacha: drawn('gate'), Deck: drawn('cards'), Unit: drawn('gear'), Shop: drawn('stall'), Growth: drawn('spark'), Evolution: drawn('crown'), Album: drawn('book'),
  Profile: drawn('portrait'), Country: drawn('flag'), Item: drawn('bag'), Settings: drawn('cog'), Transfer: drawn('phones'),
  Ap: drawn('bolt'), Gold: drawn('coin'), Gem: drawn('gem'), Medal: drawn('medal'), Ticket: drawn('ticket'), Scroll: drawn('scroll'),
  Left: lines('M50 14 L25 40 L50 66', 13), Right: lines('M30 14 L55 40 L30 66', 13), Up: lines('M14 50 L40 25 L66 50', 13), Down: lines('M14 30 L40 55 L66 30', 13),
  Order: lines('M40 12 V66 M15 43 L40 68 L65 43', 13), Close: lines('M18 18 L62 62 M62 18 L18 62', 13),
  Silent: speaker('M54 28 l23 23 m0 -23 l-23 23'), Sound: speaker('M55 26 q12 14 0 28 M65 16 q22 24 0 48'),
  Eye: lines('M8 40 Q40 8 72 40 Q40 72 8 40Z', 8, `<circle cx="40" cy="40" r="13" fill="${cream}"/>`),
  Favourite: picture(size, size, tips(40, 42, 36, 5, 0.46, 'fill="#ffd052" stroke="#7a3410" stroke-width="5" stroke-linejoin="round"')),
  Locked: lock('M24 40 V28 a16 16 0 0 1 32 0 V40 H46 V28 a6 6 0 0 0 -12 0 V40Z'), Unlocked: lock('M24 40 V22 a16 16 0 0 1 32 0 V28 H46 V22 a6 6 0 0 0 -12 0 V40Z'),
  Pencil: picture(size, size, `<g transform="translate(40 40) scale(2) rotate(45)"><path d="M-5 -15 H5 V7 L0 15 L-5 7Z" fill="${cream}"/><path d="M-5 -9 H5" stroke="#7a4fe0" stroke-width="3"/></g>`),
  Crown: picture(size, size, '<g transform="scale(.8)"><path d="M8 84 L2 26 L30 50 L50 10 L70 50 L98 26 L92 84Z" fill="url(#gold-down)" stroke="#3a1c08" stroke-width="7" stroke-linejoin="round"/><circle cx="50" cy="66" r="8" fill="#6fc8ff" stroke="#3a1c08" stroke-width="4"/></g>'),
  Reload: lines('M66 42 A26 26 0 1 1 58 22 M61 6 L59 23 L42 22', 10),
  Help: question(58), Unknown: question(70),
};
