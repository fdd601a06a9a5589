import { attributes, colours, ink } from './palette.js';
import { box, castWords, circle, fiveStar, icon, picture, rays, words } from './parts.js';
import { moon, ninefold, soft, stars } from './scenery.js';
import { kitDefs } from './characters/pen.mjs';
import { unitSymbol } from './characters/units.mjs';

// The night in one colour, with a gold edge. Everything else goes in between.
function panel(width, height, colour, inside) {
  const [light, middle, dark] = attributes[colours[colour - 1]];
  return picture(width, height, `${kitDefs('#ffffff')}<defs><linearGradient id="sky" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${ink}"/><stop offset=".5" stop-color="${dark}"/><stop offset="1" stop-color="${middle}"/></linearGradient>
<clipPath id="edge">${box(4, 4, width - 8, height - 8, 16, '')}</clipPath></defs>
<g clip-path="url(#edge)"><rect width="${width}" height="${height}" fill="url(#sky)"/>${soft(width * 0.78, height * 0.5, width * 0.4, height * 0.8, light, 0.5)}${stars(width, height, Math.round(width / 9), colour + 4)}${inside}</g>
${box(4, 4, width - 8, height - 8, 16, 'fill="none" stroke="url(#gold)" stroke-width="6"')}${box(8.5, 8.5, width - 17, height - 17, 12, `fill="none" stroke="${ink}" stroke-opacity=".6" stroke-width="3"`)}`);
}

const fitting = (text, width, largest) => Math.min(largest, width / [...text].reduce((sum, letter) => sum + (letter.charCodeAt(0) < 256 ? 0.6 : 1), 0));

// A strip for the home screen and the news: a title, a line below it, and who it is about.
export function strip(title, line, units, colour = units[0].colour) {
  const [width, height] = [680, 180];
  const faces = units.map((unit, i) => unitSymbol(unit, 502 - i * 108, i === 0 ? 14 : 38, i === 0 ? 152 : 118)).reverse();
  const room = 572 - units.length * 108;
  return panel(width, height, colour, `${rays(560, 90, 200, 18, 0.2)}${faces.join('')}
${words(title, 30, line ? 96 : 106, fitting(title, room, 46), { anchor: 'start', fill: '#fff6d8' })}${line ? words(line, 32, 140, fitting(line, room, 23), { anchor: 'start', weight: 500 }) : ''}`);
}

// A draw's own picture: its name above, the units in its light.
export function offer(name, line, units, colour = units[0].colour) {
  const [width, height] = [640, 460];
  const places = [[320, 222, 250], [150, 262, 190], [490, 262, 190], [56, 318, 130], [584, 318, 130]];
  const faces = units.slice(0, 5).map((unit, i) => { const [x, y, size] = places[i]; return unitSymbol(unit, x - size / 2, y - size / 2, size); }).reverse();
  return panel(width, height, colour, `${ninefold(320, 222, 176, { line: 2.5, opacity: 0.9 })}${rays(320, 222, 420, 24, 0.16)}${faces.join('')}
<rect y="366" width="${width}" height="94" fill="${ink}" opacity=".6"/>${castWords(name, 320, 408, fitting(name, 560, 54))}${words(line, 320, 443, fitting(line, 580, 21), { weight: 500 })}`);
}

// What a shop article holds, heaped up: [symbol, colour] from the front to the back.
export function heap(goods) {
  const places = [[80, 66, 92], [24, 42, 72], [154, 42, 72], [92, 8, 64]];
  const pieces = goods.slice(0, 4).map(([symbol, colour], i) => {
    const [x, y, size] = places[i];
    return `${icon(symbol, x, y + 3, size, ink, `opacity=".6" stroke="${ink}" stroke-width="16"`)}${icon(symbol, x, y, size, `url(#front-${colours[colour - 1]})`)}`;
  }).reverse();
  return picture(250, 170, `${soft(125, 90, 122, 80, attributes[colours[goods[0][1] - 1]][0], 0.6)}${rays(125, 90, 110, 16, 0.2)}${pieces.join('')}`);
}

export const ticket = (symbol, colour) => picture(64, 64, `${icon(symbol, 4, 6, 56, ink, `opacity=".6" stroke="${ink}" stroke-width="20"`)}${icon(symbol, 4, 4, 56, `url(#front-${colours[colour - 1]})`)}`);

// The background of a stamp card, with room for its squares.
export const stampCard = (title, colour) => panel(640, 480, colour, `${moon(520, 96, 54)}${words(title, 40, 84, 40, { anchor: 'start', fill: '#fff6d8' })}${[0, 1, 2, 3, 4].map((i) => fiveStar(60 + i * 34, 118, 24)).join('')}
${box(28, 150, 584, 302, 18, `fill="${ink}" fill-opacity=".45"`)}${circle(520, 96, 54, 'fill="none" stroke="#fff" stroke-opacity=".4" stroke-width="2"')}`);
