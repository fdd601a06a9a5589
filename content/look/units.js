import { around, attributes, colours, ink } from './palette.js';
import { box, circle, icon, picture, polar, polygon, rays, scatter, tips } from './parts.js';
import { ninefold, soft } from './scenery.js';

// The pictures of a unit: its symbol in the light of its colour, before a scene that belongs to it. A grown one stands
// in the night, with a ring of gold and the nine lights around it.

function shapeOf({ colour, stage }) {
  const name = colours[colour - 1];
  const [light, middle, dark] = attributes[name];
  return { name, light, middle, dark, isGrown: stage > 0 };
}

// What stands behind a unit, in white and drawn for a picture of 100 x 120; the middle of the light is at 50, 46.
const ring = (radius, width, more = '') => circle(50, 46, radius, `fill="none" stroke="#fff" stroke-width="${width}" ${more}`);
const inCircle = (count, draw) => Array.from({ length: count }, (_, i) => draw(i, i / count)).join('');
const scenes = [
  () => rays(50, 46, 100, 16, 0.3),
  () => [14, 27, 41, 56, 72].map((radius, i) => ring(radius, 5 - i * 0.7)).join(''),
  () => `${circle(50, 44, 36, 'fill="#fff"')}${ring(42, 1)}`,
  () => inCircle(14, (i) => `<rect x="${-30 + i * 12}" y="-40" width="4.5" height="220" fill="#fff" transform="rotate(28 50 60)"/>`),
  () => `<path d="M50 4 A42 42 0 1 0 90 58 A34 34 0 1 1 50 4Z" fill="#fff"/>`,
  () => inCircle(9, (_, turn) => { const [x, y] = polar(50, 46, 40, turn); return tips(x, y, 9, 4, 0.35, 'fill="#fff"'); }) + ring(40, 0.8),
  () => inCircle(6, (i) => `<path d="M-10 ${20 + i * 18} q15 -12 30 0 t30 0 t30 0 t30 0" fill="none" stroke="#fff" stroke-width="4.5"/>`),
  () => polygon([[50, -6], [102, 46], [50, 98], [-2, 46]], 'fill="#fff" fill-opacity=".5"') + polygon([[50, 12], [84, 46], [50, 80], [16, 46]], 'fill="#fff"'),
  () => [0, 1, 2, 3, 4].map((i) => `<path d="M${8 + i * 19} 130 V${52 - (i % 3) * 16} l7 -12 l7 12 V130Z" fill="#fff"/>`).join(''),
  () => `<path d="M-4 130 L22 40 L40 74 L62 22 L104 130Z" fill="#fff"/>`,
  () => inCircle(12, (_, turn) => { const [x, y] = polar(50, 46, 34, turn); return `<ellipse cx="${x}" cy="${y}" rx="6" ry="15" fill="#fff" transform="rotate(${turn * 360} ${x} ${y})"/>`; }),
  () => `<path d="M50 46 m0 -4 a6 6 0 0 1 0 12 a13 13 0 0 1 0 -26 a21 21 0 0 1 0 42 a30 30 0 0 1 0 -60 a40 40 0 0 1 0 80 a52 52 0 0 1 0 -104" fill="none" stroke="#fff" stroke-width="4"/>`,
  () => inCircle(5, (i) => polygon([[-6 + i * 24, -4], [12 + i * 24, -4], [3 + i * 24, 46 + (i % 2) * 22]], 'fill="#fff"')),
  () => `${tips(50, 46, 56, 8, 0.5, 'fill="#fff" fill-opacity=".6"')}${tips(50, 46, 36, 8, 0.6, 'fill="#fff"')}`,
];
function sceneOf({ character }, width, height, opacity) {
  const scene = scenes[(character * 5 + Math.floor(character / 1000)) % scenes.length];
  return `<g transform="scale(${width / 100} ${height / 120})" opacity="${opacity}">${scene()}</g>`;
}

// The symbol: a shadow, an edge of light, and the face.
export function unitSymbol({ symbol, colour, stage }, x, y, size) {
  const { name, light, isGrown } = shapeOf({ colour, stage });
  const edge = isGrown ? '#ffe9a8' : light;
  return `${icon(symbol, x, y + size * 0.025, size, ink, `opacity=".5" stroke="${ink}" stroke-width="14" stroke-linejoin="round"`)}
${icon(symbol, x, y, size, edge, `opacity="${isGrown ? 0.9 : 0.5}" stroke="${edge}" stroke-width="${isGrown ? 15 : 8}" stroke-linejoin="round"`)}${icon(symbol, x, y, size, `url(#front-${name})`)}`;
}

const sparks = (unit, width, height, count) => {
  const next = scatter(unit.id * 7 + 3);
  return Array.from({ length: count }, () => {
    const size = (0.4 + next()) * width * 0.018;
    const [x, y] = [width, height].map((length) => size * 2.5 + next() * (length - size * 5));
    return `${circle(x.toFixed(1), y.toFixed(1), (size * 2.4).toFixed(1), 'fill="url(#spark)" opacity=".7"')}${circle(x.toFixed(1), y.toFixed(1), (size * 0.5).toFixed(1), 'fill="#fff"')}`;
  }).join('');
};

// Fills the whole picture: for icons and for places in a deck or on the field.
function card(unit, width, height, size) {
  const { name, light, middle, dark, isGrown } = shapeOf(unit);
  const [x, y] = [(width - size) / 2, (height - size) * 0.44];
  const back = isGrown
    ? `<defs>${around('deep', [0, middle], [0.55, dark], [1, ink])}</defs>${box(0, 0, width, height, 0, `fill="${ink}"`)}${circle(width / 2, height * 0.4, height * 0.78, 'fill="url(#deep)"')}${sceneOf(unit, width, height, 0.13)}
${circle(width / 2, y + size / 2, size * 0.53, `fill="${light}" fill-opacity=".16" stroke="url(#gold)" stroke-width="${size * 0.035}"`)}${nineLights(width / 2, y + size / 2, size * 0.53, size * 0.045, light)}`
    : `<rect width="${width}" height="${height}" fill="url(#back-${name})"/>${sceneOf(unit, width, height, 0.17)}`;
  return picture(width, height, `${back}${isGrown ? sparks(unit, width, height, 9) : ''}${unitSymbol(unit, x, y, size)}`);
}
const nineLights = (x, y, radius, size, light) =>
  inCircle(9, (_, turn) => circle(...polar(x, y, radius, turn), size, `fill="${light}" stroke="#fff6cf" stroke-width="${size * 0.35}"`));

export const unitIcon = (unit) => card(unit, 128, 128, 104);
export const unitCard = (unit) => card(unit, 200, 240, 172);

// Stands free, so that it looks at home before any background.
export const unitFigure = (unit) => standing(unit, (x, y, size) => unitSymbol(unit, x, y, size));

function standing(unit, draw) {
  const [width, height, size] = [540, 640, 420];
  const { light, middle, isGrown } = shapeOf(unit);
  const [x, y] = [width / 2, 305];
  const halo = isGrown
    ? `${soft(x, y, 270, 300, middle, 0.85)}${ninefold(x, y, 208, { line: 3 })}`
    : `${soft(x, y, 265, 295, middle, 0.8)}${circle(x, y, 222, `fill="none" stroke="${light}" stroke-opacity=".35" stroke-width="3"`)}${circle(x, y, 208, `fill="none" stroke="${light}" stroke-opacity=".2" stroke-width="1.5" stroke-dasharray="4 10"`)}`;
  return picture(width, height, `${halo}${soft(x, y + size * 0.55, 190, 24, ink, 0.6)}${sparks(unit, width, height, isGrown ? 30 : 14)}${draw(x - size / 2, y - size / 2, size)}`);
}

// A strip for the moment in which a skill fires: the face close up, in a rush of light.
export function unitCutIn(unit) {
  const [width, height, size] = [600, 260, 400];
  const { name, light } = shapeOf(unit);
  const next = scatter(unit.id);
  const rush = Array.from({ length: 26 }, () => {
    const [x, y, length, breadth] = [next() * 560 - 60, next() * height, 80 + next() * 260, 1 + next() * 4].map(Math.round);
    return box(x, y, length, breadth, 0, `fill="${light}" opacity="${(0.15 + next() * 0.45).toFixed(2)}"`);
  });
  return picture(width, height, `<rect width="${width}" height="${height}" fill="url(#back-${name})"/>${sceneOf(unit, width, height, 0.12)}<g transform="skewX(-12)">${rush.join('')}</g>${unitSymbol(unit, 180, -58, size)}`);
}

// The five queens are no symbols: each has her own hair, crown and smile. Drawn in a box of 512.
const queens = [
  { crown: 'sharp-crown', hair: 'M256 96 C150 92 138 190 150 262 C120 250 96 270 88 306 C120 300 132 322 120 352 C160 352 176 346 180 340 H332 C336 346 352 352 392 352 C380 322 392 300 424 306 C416 270 392 250 362 262 C374 190 362 92 256 96Z' },
  { crown: 'queen-crown', hair: 'M256 92 C160 92 146 180 150 250 L132 470 H190 L196 340 H316 L322 470 H380 L362 250 C366 180 352 92 256 92Z' },
  { crown: 'tiara', hair: 'M256 92 C140 84 122 190 130 300 L150 352 H206 V340 H306 V352 H362 L382 300 C390 190 372 84 256 92Z' },
  { crown: 'lotus', hair: 'M256 96 C170 96 156 170 162 236 C110 220 84 180 104 132 C70 150 56 206 84 250 C110 290 160 290 184 330 H328 C352 290 402 290 428 250 C456 206 442 150 408 132 C428 180 402 220 350 236 C356 170 342 96 256 96Z' },
  { crown: 'imperial-crown', hair: 'M256 84 C150 84 130 190 122 300 C116 380 96 430 70 480 H180 L200 340 H312 L332 480 H442 C416 430 396 380 390 300 C382 190 362 84 256 84Z' },
];
export function queenFigure(colour) {
  const unit = { id: colour * 11, character: colour, colour, stage: 1 };
  const { name, light, middle, dark } = shapeOf(unit);
  const { crown, hair } = queens[colour - 1];
  const line = `stroke="${dark}" stroke-width="7" stroke-linecap="round" fill="none"`;
  const gold = 'stroke="#ffe9a8" stroke-width="7" stroke-linejoin="round"';
  return standing(unit, (x, y, size) => `<g transform="translate(${x} ${y}) scale(${size / 512})">
<path d="${hair}" fill="${middle}" ${gold}/>
<path d="M224 262 H288 V304 C338 312 376 326 388 366 C394 392 376 410 366 420 L396 512 H116 L146 420 C136 410 118 392 124 366 C136 326 174 312 224 304Z" fill="url(#front-${name})" ${gold}/>
<path d="M160 330 C196 412 316 412 352 330" fill="none" stroke="#ffe9a8" stroke-width="9"/>
<path d="M256 120 C196 120 186 176 190 214 C194 262 228 292 256 292 C284 292 318 262 322 214 C326 176 316 120 256 120Z" fill="#fff4e6" ${gold}/>
<path d="M186 206 C190 150 226 128 262 150 C282 168 312 170 326 206 C334 140 306 104 256 104 C206 104 178 140 186 206Z" fill="${middle}"/>
<path d="M210 214 q13 11 26 0 M276 214 q13 11 26 0 M240 258 q16 12 32 0" ${line}/>
${icon(crown, 186, 4, 140, 'url(#gold-down)', `stroke="${ink}" stroke-opacity=".5" stroke-width="14" paint-order="stroke"`)}</g>${jewelAt(x + size / 2, y + size * 0.8, size * 0.055, light, middle)}`);
}
const jewelAt = (x, y, radius, light, middle) => `${circle(x, y, radius * 2.6, 'fill="url(#spark)" opacity=".7"')}${tips(x, y, radius * 1.3, 4, 0.72, `fill="${middle}" stroke="#ffe9a8" stroke-width="3"`)}${tips(x, y, radius * 0.7, 4, 0.72, `fill="${light}"`)}`;
