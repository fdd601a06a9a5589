// Pictures with words and people in them: strips for news, areas and matches, posters of draws, and heaps of goods.
import { across, attributes, colours, down, ink } from './palette.js';
import { box, castWords, inset, picture, rays, words } from './parts.js';
import { battle, country } from './places/all.js';
import { soft } from './scenery.js';
import { thing } from './things.js';
import { headOf, unitFigure } from './characters/units.mjs';

const tonesOf = (colour) => attributes[colours[colour - 1]];
const gold = down('gold-text', [0, '#fffdf0'], [0.5, '#ffe89a'], [1, '#ffc23d']);
const veil = down('veil', [0, ink, 0], [1, ink, 0.92]);
const narrow = /[ -~]/;
const widthOf = (text) => [...text].reduce((sum, letter) => sum + (narrow.test(letter) ? 0.58 : 1), 0);

// Words that get smaller when there is too little room for them.
function letters(text, x, y, largest, { room = Infinity, ...more } = {}) {
  const size = Math.min(largest, Math.max(20, room / widthOf(text)));
  return words(text, x, y, size, { anchor: 'start', edgeWidth: size / (size > 40 ? 4.6 : 6), ...more });
}

// A unit whose head has this middle and radius.
function bust(unit, x, y, radius) {
  const head = headOf(unit);
  const scale = radius / (112 * head.size);
  return inset(unitFigure(unit), x - head.x * scale, y - head.y * scale, 540 * scale);
}

// A place that fades to the left, where the words stand, and light on the right for those whom it is about.
function scene(width, height, colour, place, [x, y], clearFrom, light, inside) {
  const [bright, middle, dark] = tonesOf(colour);
  return picture(width, height, `<defs>${gold}${across('shade', [0, dark], [clearFrom, dark, 0.86], [1, middle, 0.22])}</defs>${inset(place, x, y, 960)}
<rect width="${width}" height="${height}" fill="url(#shade)"/>${rays(light[0], light[1], light[2] * 1.4, 20, 0.32)}${soft(...light, light[2] * 0.6, bright, 0.55)}${inside}`);
}

// For the news, an area or a match: a title, a line below it, and who it is about. It fills a banner of 688 x 138; lower ones cut it off above and below.
export function strip(title, line, units, colour = units[0].colour) {
  const people = units.map((unit, i) => bust(unit, 569 - i * 155, i ? 78 : 72, i ? 51 : 58)).reverse();
  return scene(678, 128, colour, country(colours[colour - 1]), [-65, -425], 0.45, [518, 56, 200], `${people.join('')}
${letters(title, 31, line ? 60 : 78, 40, { fill: 'url(#gold-text)', room: 604 - units.length * 152 })}${line ? letters(line, 31, 98, 23, { room: 610 - units.length * 160 }) : ''}`);
}

// For a way to fight, in a banner of 688 x 280. Below each other, long titles look alike.
export function gate(title, line, [first, second], colour = first.colour) {
  const rows = line.split('\n').map((row, i) => letters(row, 29, 143 + i * 38, 27, { room: 270 }));
  const drawn = scene(674, 264, colour, battle(colours[colour - 1]), [-83, -337], 0.42, [487, 140, 260], `${second ? bust(second, 387, 163, 74) : ''}${bust(first, 573, 143, 88)}
${letters(title, 27, 89, widthOf(title) > 5 ? 37 : 60, { fill: 'url(#gold-text)', room: 260 })}${rows.join('')}`);
  return { ...drawn, width: 678, height: 268 }; // as it is shown
}

// The people of a strip alone, beside the words of a message.
export function faces(units, colour = units[0].colour) {
  const [light, middle, dark] = tonesOf(colour);
  const isAlone = units.length === 1;
  const people = units.slice(0, 2).map((unit, i) => bust(unit, isAlone ? 86 : 122 - i * 78, i ? 84 : 72, isAlone ? 56 : 44)).reverse();
  return picture(172, 130, `<clipPath id="edge">${box(0, 0, 172, 130, 12, '')}</clipPath><g clip-path="url(#edge)"><rect width="172" height="130" fill="${dark}"/>${rays(86, 68, 190, 18, 0.35)}
${soft(86, 68, 110, 100, light, 0.6)}${people.join('')}</g>${box(1.5, 1.5, 169, 127, 11, `fill="none" stroke="${middle}" stroke-width="3"`)}`);
}

// A draw fills a page: who may come, its name, and what is special. The first one stands in front.
const stand = [[[72, 80, 540]], [[-62, 114, 570], [316, 128, 470]], [[-62, 114, 570], [316, 168, 450], [364, 2, 310]], [[-62, 114, 570], [316, 168, 450], [388, 2, 300], [-50, 20, 300]],
  [[-62, 114, 570], [326, 188, 430], [420, 40, 280], [-56, 44, 280], [206, -8, 270]]];
export function offer(name, line, units, colour = units[0].colour) {
  const [light] = tonesOf(colour);
  const people = units.slice(0, 5).map((unit, i) => inset(unitFigure(unit), ...stand[Math.min(units.length, 5) - 1][i])).reverse();
  return picture(688, 800, `<defs>${gold}${veil}</defs><clipPath id="edge">${box(4, 4, 680, 792, 25, '')}</clipPath><g clip-path="url(#edge)">${inset(country(colours[colour - 1]), -166, -168, 1020)}
<rect width="688" height="800" fill="#1a0a3c" opacity=".25"/>${rays(344, 322, 640, 26, 0.26)}${soft(344, 332, 340, 380, light, 0.6)}${people.join('')}<rect y="492" width="688" height="308" fill="url(#veil)"/></g>
${box(3, 3, 682, 794, 26, 'fill="none" stroke="url(#gold)" stroke-width="6"')}${box(11, 11, 666, 778, 20, 'fill="none" stroke="#fff" stroke-opacity=".3" stroke-width="1.5"')}
${castWords(name, 344, 708, Math.min(72, 580 / widthOf(name)))}${letters(line, 344, 764, 30, { anchor: 'middle', fill: '#ffe89a', room: 600 })}`);
}

// What a shop article holds, from the back to the front: each is a thing with its colours.
const heaps = [[[78, 60, 76]], [[52, 66, 62], [102, 60, 72]], [[38, 66, 64], [120, 66, 64], [78, 60, 76]], [[30, 74, 52], [126, 74, 52], [54, 52, 60], [96, 62, 70]],
  [[30, 76, 48], [126, 76, 48], [54, 50, 58], [102, 50, 58], [78, 76, 66]], [[30, 76, 46], [126, 76, 46], [54, 50, 56], [102, 50, 56], [60, 82, 56], [98, 80, 60]],
  [[22, 84, 44], [134, 84, 44], [44, 58, 52], [112, 58, 52], [78, 36, 56], [56, 86, 52], [100, 86, 52]],
  [[22, 84, 44], [134, 84, 44], [44, 58, 52], [112, 58, 52], [78, 36, 56], [56, 86, 52], [100, 86, 52], [78, 66, 62]]];
export function heap(things, isRare = false) {
  const places = heaps[things.length - 1];
  return picture(156, 116, `<clipPath id="edge">${box(0, 0, 156, 116, 14, '')}</clipPath><g clip-path="url(#edge)"><rect width="156" height="116" fill="${isRare ? '#8a3a1a' : '#23409a'}"/>${rays(78, 62, 170, 18, 0.3)}
${soft(78, 60, 90, 70, isRare ? '#ffcf6a' : '#9ae0ff', 0.8)}${things.map(([name, ...tones], i) => thing(name, ...places[i], ...tones)).join('')}</g>
${box(2, 2, 152, 112, 13, `fill="none" stroke="url(#${isRare ? 'gold' : 'silver'})" stroke-width="4"`)}`);
}

// Above the squares of a stamp card.
export const stampCard = (title, line, units, colour = units[0].colour) => scene(648, 400, colour, country(colours[colour - 1]), [-96, -300], 0.3, [440, 220, 300],
  `${units.map((unit, i) => bust(unit, 500 - i * 200, i ? 280 : 250, i ? 84 : 104)).reverse().join('')}${letters(title, 34, 84, 50, { fill: 'url(#gold-text)', room: 560 })}${letters(line, 36, 126, 25, { room: 400 })}`);

// The name of what has ended, above those who won it.
export const headline = (name) => picture(720, 130, castWords(name, 360, 96, Math.min(84, 462 / widthOf(name))));
