// What the cards, circles and marks of a battle look like. Sizes are those of a screen.
import { across, attributes, colours, down, ink } from './palette.js';
import { box, circle, picture, polar, tips, words } from './parts.js';
import { soft } from './scenery.js';
import { crest, sign } from './signs.js';

const cream = '#fffaf0';
const number = (text, x, y, size, edge, edgeWidth, more = {}) => words(text, x, y, size, { edge, edgeWidth, more: 'style="stroke-opacity:1"', ...more });
const lit = (id, [cy, r], ...steps) => `<defs><radialGradient id="${id}" cx="50%" cy="${cy}%" r="${r}%">${steps.map(([at, fill, alpha = 1]) => `<stop offset="${at}" stop-color="${fill}" stop-opacity="${alpha}"/>`).join('')}</radialGradient></defs>`;

// A number card. Colour, sign and number say the same thing from afar.
export function numberCard(colour, no) {
  const [light, middle, dark] = attributes[colour];
  const [w, h] = [144, 193];
  return picture(w, h + 6, `${lit('face', [34, 85], [0, light], [0.5, middle], [1, dark])}${box(0, 6, w, h, 17, `fill="${ink}" opacity=".55"`)}${box(0, 0, w, h, 17, `fill="${dark}"`)}${box(3, 3, w - 6, h - 6, 15, `fill="${cream}"`)}
${box(10, 10, w - 20, h - 20, 10, 'fill="url(#face)"')}<clipPath id="in">${box(10, 10, w - 20, h - 20, 10, '')}</clipPath><g clip-path="url(#in)">${sign(colour, 72, 102, 147, '#fff', 'opacity=".2"')}<path d="M0 0 H${w} L0 89Z" fill="#fff" opacity=".13"/></g>
${number(no, 72, 145, 115, dark, 19)}${sign(colour, 34, 36, 35, '#fff', `stroke="${dark}" stroke-width="14" paint-order="stroke" stroke-linejoin="round"`)}`, undefined, [0, 6, 0, 0]);
}

// A card that lies in a circle: a coin, with the number as a picture of its own.
export function coin(colour) {
  const [light, middle] = attributes[colour];
  return picture(52, 55, `${circle(26, 28.5, 25, `fill="${ink}" opacity=".7"`)}${circle(26, 26, 25, `fill="${cream}"`)}${circle(26, 26, 21.7, `fill="${middle}"`)}<ellipse cx="26" cy="17" rx="15" ry="9" fill="${light}" opacity=".55"/>`, undefined, [1, 4, 1, 1]);
}
export const coinNumber = (no, fill = '#fff') => picture(50, 50, number(no, 25, no > 9 ? 34 : 37, no > 9 ? 25 : 33, '#1c0f3c', 7, { fill }));
// What flashes around the coin when it arrives.
export const flash = (colour) => picture(96, 96, soft(48, 48, 47, 47, attributes[colour][0], 1));
export const ripple = (colour) => picture(72, 72, `${circle(36, 36, 31, `fill="none" stroke="${attributes[colour][0]}" stroke-width="5"`)}${circle(36, 36, 31, 'fill="none" stroke="#fff" stroke-width="2"')}`);

// The floor of a unit's circle: dark glass with nine lights on its rim.
const radius = 66;
export function circleFloor(colour) {
  const [light, middle, dark] = attributes[colour];
  const lights = Array.from({ length: 9 }, (_, i) => circle(...polar(70, 70, radius * 0.92, i / 9).map((at) => at.toFixed(1)), 3, `fill="${light}"`));
  return picture(140, 140, `${lit('glass', [50, 50], [0, middle, 0.75], [0.7, dark, 0.88], [1, ink, 0.9])}${circle(70, 70, radius, `fill="url(#glass)" stroke="${light}" stroke-width="3.5"`)}
${circle(70, 70, radius * 0.84, `fill="none" stroke="${light}" stroke-opacity=".5" stroke-width="1.5"`)}${lights.join('')}`);
}
// Where cards can lie, for circles of three and of four: places from the middle, y upwards.
export const cardPlaces = { 3: [[0, 30], [28, -18], [-28, -18]], 4: [[0, 33], [33, 0], [0, -33], [-33, 0]] };
export const circlePlaces = (count) => picture(112, 112, cardPlaces[count].map(([dx, dy]) => circle(56 + dx, 56 - dy, 21.5, `fill="${ink}" fill-opacity=".45" stroke="#fff" stroke-opacity=".6" stroke-width="2.5" stroke-dasharray="6 5"`)).join(''));

// ---- Marks of special cards and of what lies on a unit: dark seals with the thing itself, drawn in a box of 100.
const arrow = (way, fill, edge) => `<g transform="translate(50 50) scale(1 ${way})"><path d="M0 -34 L32 0 H13 V31 H-13 V0 H-32Z" fill="${fill}" stroke="${edge}" stroke-width="5" stroke-linejoin="round"/></g>`;
const crossed = '<path d="M22 22 L78 78" stroke="#fff" stroke-width="17" stroke-linecap="round"/><path d="M22 22 L78 78" stroke="#e8273f" stroke-width="10" stroke-linecap="round"/>';
const rays = tips(50, 50, 36, 8, 0.42, 'fill="#fff6c8" stroke="#c99a3a" stroke-width="4" stroke-linejoin="round"');
const plus = '<path d="M41 22 h18 v19 h19 v18 h-19 v19 h-18 v-19 h-19 v-18 h19Z" fill="#7dffb0" stroke="#0f5a3a" stroke-width="5" stroke-linejoin="round"/>';
export const things = {
  Bomb: `${circle(46, 57, 27, 'fill="#3b3350" stroke="#fff" stroke-width="5"')}<path d="M63 36 q10 -20 21 -8" fill="none" stroke="#ffe08a" stroke-width="7"/>${circle(84, 30, 8, 'fill="#ff8a3c"')}<ellipse cx="37" cy="50" rx="6" ry="10" fill="#fff" opacity=".8"/>`,
  Poison: `<path d="M50 17 C59 40 76 50 75 62 A25 23 0 0 1 25 62 C24 50 41 40 50 17Z" fill="#b45cf0" stroke="#fff" stroke-width="5"/>${circle(41, 58, 5, 'fill="#2a0c44"')}${circle(59, 58, 5, 'fill="#2a0c44"')}`,
  Trap: `<path d="M16 62 L24 34 L34 56 L42 30 L50 56 L58 30 L66 56 L76 34 L84 62Z" fill="#dfe6ff" stroke="#3a3f5c" stroke-width="5" stroke-linejoin="round"/>${box(14, 60, 72, 14, 7, 'fill="#8f9ac4" stroke="#3a3f5c" stroke-width="5"')}`,
  Up: arrow(1, '#ffd052', '#7a3410'), Down: arrow(-1, '#6fc8ff', '#123a78'),
  Wall: `${box(20, 28, 60, 46, 4, 'fill="#d8a878" stroke="#4a2a14" stroke-width="5"')}<path d="M20 51 h60 M50 28 v23 M35 51 v23 M65 51 v23" stroke="#4a2a14" stroke-width="5"/>`,
  Release: rays, NoHeal: plus + crossed, NoRelease: rays + crossed,
};
export const marks = Object.keys(things);
export const mark = (name) => picture(72, 74, `${circle(36, 38, 34.5, `fill="${ink}" opacity=".6"`)}${circle(36, 36, 32, 'fill="#241748" stroke="url(#gold)" stroke-width="5"')}<g transform="translate(7 7) scale(.58)">${things[name]}</g>`, undefined, [4, 6, 4, 4]);

// The odds of a special card, with an edge that tells whose they are. They lie nowhere on the field, so they have no seal.
const any = `<g stroke="#2a1c4c" stroke-width="5">${box(16, 26, 38, 54, 6, `fill="#c9b8ff" transform="rotate(-14 35 53)"`)}${box(36, 20, 42, 60, 6, `fill="${cream}" transform="rotate(8 57 50)"`)}</g>${tips(57, 50, 20, 4, 0.36, 'fill="#ff9d2e"')}`;
export const odds = (name, edge) => picture(34, 34, `${box(1.5, 1.5, 31, 31, 9, `fill="${ink}" fill-opacity=".86" stroke="${edge}" stroke-width="3"`)}<g transform="translate(2 2) scale(.3)">${things[name] ?? any}</g>`);

// A wall before a circle.
export function wall() {
  const [x, y, w, h, brick] = [6, 6, 132, 58, 44];
  const stones = [0, 1].flatMap((row) => Array.from({ length: 3 + row }, (_, i) => {
    const [from, to] = [i, i + 1].map((at) => Math.min(w, Math.max(0, (at - row / 2) * brick)));
    return box(x + from + 1.5, y + row * 29 + 1.5, to - from - 3, 26, 5, `fill="${['#e8c49a', '#d8a878', '#c99464'][(row + i) % 3]}"`);
  }));
  return picture(w + 12, h + 16, `${box(x - 4, y + 5, w + 8, h + 6, 10, `fill="${ink}" opacity=".6"`)}${box(x - 4, y - 4, w + 8, h + 8, 9, 'fill="#4a2a14"')}${stones.join('')}${box(x + 3, y + 3, w - 6, 5, 2.5, 'fill="#fff" opacity=".45"')}`);
}

// ---- Units on the field
// What a skill's hand wants: a tile in its colour, or its sign alone. The sixth colour is any, but one for all cards.
const every = colours.map((colour, i) => [i / 4, attributes[colour][0]]);
const tile = (tones) => picture(34, 26, `<defs>${down('tile', ...tones)}</defs>${box(0, 0, 34, 26, 6, 'fill="url(#tile)"')}`);
export const handTiles = [...colours.map((colour) => tile([[0, cream], [1, attributes[colour][0]]])), tile(every)];
export const handSigns = [
  ...colours.map((colour) => picture(24, 26, sign(colour, 12, 13, 23, attributes[colour][0]))),
  picture(46, 28, `<defs>${across('every', ...every)}</defs>${words('同色', 23, 22, 22, { fill: 'url(#every)', edgeWidth: 0 })}`),
];
export const aura = (...tones) => picture(176, 200, `<filter id="glow" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="10"/></filter><defs>${down('tones', ...tones.map((tone, i) => [i, tone]))}</defs>${box(20, 20, 136, 160, 24, 'fill="url(#tones)" filter="url(#glow)"')}`);

// The windows along a side's edge lean to the right; the outer ones end with the screen. Corners are parts of the rectangle.
export const windowShapes = {
  First: [[0, 0], [0, 1], [1, 1], [0.874, 0]], Middle: [[0, 0], [0.126, 1], [1, 1], [0.874, 0]], Last: [[0, 0], [0.126, 1], [1, 1], [1, 0]],
};

// The band of a skill's cut-in.
export const cutShape = [[0, 0], [0, 0.809], [1, 1], [1, 0.191]];

// ---- Words of what happens
const fire = down('fire', [0, '#ffffff'], [0.45, '#ffe25a'], [1, '#ff8a1e']);
const dawn = down('dawn', [0, '#ffffff'], [0.48, '#ffe98a'], [0.52, '#ffb52a'], [1, '#fff0a8']);
const cold = down('cold', [0, '#ffffff'], [0.5, '#d4e4ff'], [1, '#8fa2d8']);
export function fieryWords(text, width, height, size, { light = 'fire', edge = light === 'cold' ? '#26305c' : '#a83410', outline = cream } = {}) {
  const slanted = (fill, stroke, part, dy = 0) => words(text, width / 2, height / 2 + size * 0.36 + dy, size, { fill, edge: stroke, edgeWidth: size * part, more: 'font-style="italic" style="stroke-opacity:1"' });
  return picture(width, height, `<defs>${fire}${dawn}${cold}</defs>${slanted(ink, '#1c0a34', 0.34, size * 0.05)}${slanted(outline, outline, 0.25)}${slanted(edge, edge, 0.17)}${slanted(`url(#${light})`, 'none', 0)}`);
}
// Behind the number of a hit.
export const burst = (colour) => {
  const [light, middle] = attributes[colour];
  const star = (part, count, inner, more) => tips(120, 120, 120 * part, count, inner, more);
  return picture(240, 240, `${soft(120, 120, 119, 119, middle, 0.9)}${star(0.96, 14, 0.62, `fill="${middle}" opacity=".85"`)}${star(0.8, 13, 0.6, `fill="${light}"`)}${star(0.62, 15, 0.62, 'fill="#fff"')}`);
};
// What flies to it: a head of light with a tail, upwards.
export const bolt = (colour) => {
  const [light, middle] = attributes[colour];
  return picture(60, 300, `<path d="M30 298 L5 40 Q30 -22 55 40Z" fill="${middle}" opacity=".75" filter="url(#blur-5)"/><path d="M30 296 L14 36 Q30 -2 46 36Z" fill="${light}"/><path d="M30 286 L21 34 Q30 12 39 34Z" fill="#fff"/>`);
};
