import { attributes, colours, defs, ink } from './palette.js';

// What a recipe gives. Leave one clear pixel at the edge of what may be turned. `slice` makes it stretch in nine parts:
// one number for all sides, or [left, bottom, right, top]. So much of it as `outside` says, a shadow or a light, lies around
// the rectangle that shows it.
const sides = (widths) => (typeof widths === 'number' ? [widths, widths, widths, widths] : widths);
export const picture = (width, height, body, slice, outside) => ({
  width, height, slice: sides(slice), outside: sides(outside),
  svg: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${defs}${body}</svg>`,
});

// Another picture inside this one, as wide as asked for. It may reach out of this one, but lies in no group that is turned or scaled.
export const inset = ({ svg }, x, y, width) => `<!--inset ${x} ${y} ${width}-->${svg}<!--/inset-->`;

// One picture for each attribute: {BackRed: ..., BackBlue: ...}.
export const inEachColour = (name, draw) =>
  Object.fromEntries(colours.map((colour) => [name + colour[0].toUpperCase() + colour.slice(1), draw(colour)]));

// A rounded rectangle; `more` holds further attributes: box(0, 0, 90, 40, 8, 'fill="url(#panel)"').
export const box = (x, y, width, height, radius, more) => `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" ${more}/>`;
export const circle = (x, y, radius, more) => `<circle cx="${x}" cy="${y}" r="${radius}" ${more}/>`;

// Letters with a dark edge. Only for pictures whose words never change, such as a logo; all others are texts of the scene.
export const words = (text, x, y, size, { fill = '#fff', anchor = 'middle', weight = 700, edge = ink, edgeWidth = size / 9, more = '' } = {}) =>
  `<text x="${x}" y="${y}" text-anchor="${anchor}" font-family="Noto Sans CJK JP" font-weight="${weight}" font-size="${size}" fill="${fill}"
   stroke="${edge}" stroke-opacity=".75" stroke-width="${edgeWidth}" paint-order="stroke" stroke-linejoin="round" ${more}>${text}</text>`;

// Large letters as of cast metal: a dark edge, a gold rim, a bright face with a horizon in its middle.
export function castWords(text, x, y, size, spacing = 0) {
  const letters = (fill, edge, width, dy = 0) => words(text, x, y + dy, size, { fill, edge, edgeWidth: width * size, more: `letter-spacing="${spacing}" style="stroke-opacity:1"` });
  return `<g filter="url(#blur-5)" opacity=".8">${letters(ink, ink, 0.26, 8)}</g>${letters('#1a0f3a', '#1a0f3a', 0.23, size * 0.04)}${letters('#2c1a66', '#2c1a66', 0.23)}
${letters('url(#cast-rim)', 'url(#cast-rim)', 0.13)}${letters('#3b1d78', '#3b1d78', 0.06)}${letters('url(#cast-face)', 'none', 0)}`;
}

export const polar = (x, y, radius, turns) => [x + radius * Math.sin(turns * 2 * Math.PI), y - radius * Math.cos(turns * 2 * Math.PI)];
const points = (list) => list.map((point) => point.map((value) => value.toFixed(2)).join(' ')).join(' ');
export const polygon = (list, more) => `<polygon points="${points(list)}" ${more}/>`;

// A star or jewel: `count` tips, the valleys at `inner` of the radius.
export const tips = (x, y, radius, count, inner, more) =>
  polygon(Array.from({ length: count * 2 }, (_, i) => polar(x, y, i % 2 ? radius * inner : radius, i / count / 2)), more);
export const jewel = (x, y, radius, colour) => {
  const [light, middle, dark] = attributes[colour];
  return `${polygon([[x, y - radius], [x + radius, y], [x, y + radius], [x - radius, y]], `fill="${middle}" stroke="url(#gold-down)" stroke-width="${radius * 0.28}" stroke-linejoin="round"`)}
${polygon([[x, y - radius], [x + radius, y], [x, y]], `fill="${light}" opacity=".8"`)}${polygon([[x, y + radius], [x - radius, y], [x, y]], `fill="${dark}" opacity=".55"`)}`;
};

// Rays behind a unit or a prize; they fade towards their ends.
export function rays(x, y, radius, count = 16, opacity = 0.1) {
  const id = `rays${[x, y, radius].map(Math.round).join('-')}`;
  const fans = Array.from({ length: count }, (_, i) => polygon([[x, y], polar(x, y, radius, (i - 0.22) / count), polar(x, y, radius, (i + 0.22) / count)], ''));
  return `<defs><radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${radius}"><stop offset=".2" stop-color="#fff"/><stop offset=".95" stop-color="#fff" stop-opacity="0"/></radialGradient></defs>
<g fill="url(#${id})" opacity="${opacity}">${fans.join('')}</g>`;
}

// Even, but not regular: the same numbers from 0 to 1 at every run.
export const scatter = (seed) => () => {
  seed = (seed * 16807 + 11) % 2147483647;
  return seed / 2147483647;
};
