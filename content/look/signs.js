// The marks of the game: the five colours, the rarities, and what units and rewards carry.
import { attributes, down, ink } from './palette.js';
import { box, circle, picture, polar, tips, words } from './parts.js';

// Flame, drop, sun, leaf, moon: each colour can be told by its shape alone.
const shapes = {
  red: 'M52 4 C60 26 86 38 86 64 C86 84 70 97 50 97 C30 97 14 84 14 62 C14 47 25 40 29 25 C39 31 43 38 43 46 C51 36 56 22 52 4Z',
  blue: 'M50 3 C62 27 84 45 84 64 A34 33 0 0 1 16 64 C16 45 38 27 50 3Z',
  yellow: `M50 26 A24 24 0 1 1 49.9 26Z ${Array.from({ length: 8 }, (_, i) => { const [a, b, c] = [[50, i / 8], [31, i / 8 - 0.035], [31, i / 8 + 0.035]].map(([r, t]) => polar(50, 50, r, t).map((v) => v.toFixed(1)).join(' ')); return `M${a} L${b} L${c}Z`; }).join(' ')}`,
  green: 'M88 10 C40 8 10 34 15 70 C15 78 11 85 7 91 L18 96 C22 89 27 86 34 86 C74 88 94 56 88 10Z',
  purple: 'M60 5 A46 46 0 1 0 95 66 A37 37 0 1 1 60 5Z',
};
// In a box of `size` around its middle.
export const sign = (colour, x, y, size, fill, more = '') => `<path d="${shapes[colour]}" transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 100})" fill="${fill}" ${more}/>`;
export function crest(colour, x, y, radius) {
  const [light, middle, dark] = attributes[colour];
  return `${circle(x, y + radius * 0.1, radius * 1.06, `fill="${ink}" opacity=".6"`)}${circle(x, y, radius, 'fill="url(#gold)"')}${circle(x, y, radius * 0.84, `fill="${middle}"`)}
<ellipse cx="${x}" cy="${y - radius * 0.34}" rx="${radius * 0.62}" ry="${radius * 0.4}" fill="${light}" opacity=".55"/>${sign(colour, x, y, radius * 1.14, '#fff', `stroke="${dark}" stroke-width="9" paint-order="stroke" stroke-linejoin="round"`)}`;
}

// Stone, copper, silver, gold, and all colours: frames and letters of a rarity share their metal.
const metals = {
  N: ['#b9b2d6', '#6d668c', '#d8d2ee', '#4a4466'], R: ['#ffd9b8', '#b86a3a', '#ffcfa6', '#7d3f1d'], SR: ['#ffffff', '#8fa2c9', '#f2f6ff', '#5c6c94'],
  SSR: ['#fff6cf', '#d99a25', '#fff0b8', '#9a6113'], UR: ['#ffd1f3', '#b06bff', '#8ff0ff', '#ff8fb4'],
};
export const rarities = Object.keys(metals);
export const inEachRarity = (name, draw) => Object.fromEntries(rarities.map((rarity) => [name + rarity, draw(rarity)]));
// Those whose evolved units have marks of their own.
export const inEachEvolved = (draw) => Object.fromEntries(['SR', 'SSR', 'UR'].map((rarity) => [`${rarity}Plus`, draw(rarity, true)]));
const metal = (rarity) => `<linearGradient id="metal" x1="0" y1="0" x2="1" y2="1">${metals[rarity].map((tone, i) => `<stop offset="${[0, 0.34, 0.62, 1][i]}" stop-color="${tone}"/>`).join('')}</linearGradient>`;

// The frame of a unit's picture, with nothing in its middle.
export const frameOf = (rarity, width, height, radius, line) => picture(width + 4, height + 4, `<defs>${metal(rarity)}</defs>${box(2 + line / 2, 2 + line / 2, width - line, height - line, radius, `fill="none" stroke="${ink}" stroke-width="${line + 4}" stroke-opacity=".85"`)}
${box(2 + line / 2, 2 + line / 2, width - line, height - line, radius, `fill="none" stroke="url(#metal)" stroke-width="${line}"`)}${box(3 + line, 3 + line, width - line * 2 - 2, height - line * 2 - 2, radius - line / 2, 'fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="1.5"')}`, undefined, 2);
// Its letters, with room for three. Those of an evolved unit end with a plus.
const plusAt = { SR: 77, SSR: 92, UR: 83 };
export function letters(rarity, isEvolved = false) {
  const tones = metals[rarity];
  const isUr = rarity === 'UR';
  const edge = isUr ? '#4a1280' : '#24123f';
  const plus = (more) => (isEvolved ? `<path d="M${plusAt[rarity] - 9} 16 h18 m-9 -9 v18" fill="none" ${more}/>` : '');
  return picture(104, 56, `<defs>${down('letters', [0, '#ffffff'], [0.5, tones[0]], [0.56, isUr ? '#e08bff' : tones[1]], [1, tones[2]])}</defs>
${plus(`stroke="${edge}" stroke-width="14" stroke-linecap="round"`)}<g transform="scale(${isEvolved && rarity === 'SSR' ? 0.88 : 1} 1)">${words(rarity, 7, 47, 48, { anchor: 'start', fill: 'url(#letters)', edge, edgeWidth: 13.3, more: 'font-style="italic" letter-spacing="-1" style="stroke-opacity:1"' })}</g>${plus('stroke="#ffe23c" stroke-width="7.5"')}`);
}

// The same, as large as a screen allows: what a draw was worth.
const edges = { N: '#55508a', R: '#8a3f16', SR: '#2f56a8', SSR: '#a85c08', UR: '#6a1fb8' };
export function rarityWord(rarity, isEvolved = false) {
  const text = isEvolved ? `${rarity}+` : rarity;
  const [x, y, size] = [320, 249, text.length > 3 ? 196 : 230];
  const tones = metals[rarity];
  const layer = (fill, edge, width, dy = 0) => words(text, x, y + dy, size, { fill, edge, edgeWidth: size * width, more: 'font-style="italic" style="stroke-opacity:1"' });
  return picture(640, 350, `<defs>${down('letters', [0, '#ffffff'], [0.5, tones[0]], [0.56, rarity === 'UR' ? '#e08bff' : tones[1]], [1, tones[2]])}</defs>
<g transform="rotate(-5 ${x} ${y})">${layer('#1a0636', '#1a0636', 0.5, 12)}${layer('#ffffff', '#ffffff', 0.34)}${layer(edges[rarity], edges[rarity], 0.25)}${layer('url(#letters)', 'none', 0)}</g>`);
}

// Of what is locked, on a dark ground.
export const padlock = (x, y, radius) => `${circle(x, y, radius * 1.095, `fill="${ink}" opacity=".8"`)}<path d="M${x - radius * 0.34} ${y - radius * 0.1} v${-radius * 0.2} a${radius * 0.34} ${radius * 0.34} 0 0 1 ${radius * 0.68} 0 v${radius * 0.2}" fill="none" stroke="#ffe9a8" stroke-width="${radius * 0.2}"/>${box(x - radius * 0.5, y - radius * 0.12, radius, radius * 0.74, radius * 0.14, 'fill="#ffd052"')}`;
// The stamp on what was received.
export const seal = (x, y, r) => `<g transform="rotate(-12 ${x} ${y})">${circle(x, y, r, `fill="${ink}" fill-opacity=".55" stroke="#ffd23c" stroke-width="${r * 0.16}"`)}${circle(x, y, r * 0.76, 'fill="none" stroke="#ffd23c" stroke-width="2" stroke-dasharray="3 5"')}
<path d="M${x - r * 0.4} ${y + r * 0.04} L${x - r * 0.1} ${y + r * 0.34} L${x + r * 0.44} ${y - r * 0.32}" fill="none" stroke="#ffd23c" stroke-width="${r * 0.22}" stroke-linecap="round" stroke-linejoin="round"/></g>`;
// What was achieved.
export const goal = (x, y, isOn) => (isOn ? `${circle(x, y, 30, 'fill="url(#spark)" opacity=".6"')}${tips(x, y, 21, 5, 0.48, 'fill="#ffd23c" stroke="#7a3410" stroke-width="3.5" stroke-linejoin="round"')}${tips(x, y - 2, 10, 5, 0.48, 'fill="#fff6c8"')}`
  : tips(x, y, 20, 5, 0.48, `fill="${ink}" fill-opacity=".7" stroke="#c9bdf0" stroke-opacity=".6" stroke-width="3" stroke-linejoin="round"`));
// Closeness, in a box of 100.
export const heart = (isOn) => `<path d="M50 94 C8 62 2 40 9 25 C18 5 42 8 50 28 C58 8 82 5 91 25 C98 40 92 62 50 94Z" ${isOn ? 'fill="#ff4f7e" stroke="#fff"' : `fill="${ink}" stroke="#ff9ab4"`} stroke-width="8" stroke-linejoin="round"/>${isOn ? '<path d="M22 30 C26 20 34 18 40 22" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".8"/>' : ''}`;
