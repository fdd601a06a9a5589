// What lies below texts and controls: glass, rows, hollows, windows, and the gauges in them. Sizes are those of a screen.
import { down, ink } from './palette.js';
import { box, picture } from './parts.js';

const tones = { glass: ['#2b2156', '#150e30'], window: ['#3a2c74', '#1c1340'], row: ['#4b3c8c', '#33276a'], crimson: ['#ff8f86', '#d8325a', '#8a1648'], azure: ['#8fd8ff', '#3b7fe0', '#2347a0'], amber: ['#ffd98a', '#d9851e', '#8a4410'], leaf: ['#a4f0a0', '#34a868', '#146043'], plum: ['#dcb4ff', '#8a50d8', '#47208a'], 'hp-good': ['#b8ffb0', '#46cf6c', '#1c8a55'], 'hp-foe': ['#ffb3a0', '#ee4256', '#9a1840'] };
const fills = `<defs>${Object.entries(tones).map(([name, list]) => down(name, ...list.map((tone, i) => [i / (list.length - 1), tone]))).join('')}</defs>`;

// A picture that may use these tones as fills, too: fill="url(#glass)".
export const surface = (width, height, body, slice, outside) => picture(width, height, `${fills}${body}`, slice, outside);

export const lilac = '#a895ea'; // thin lines
const line = (x, y, width, height, radius, colour, opacity, breadth) =>
  box(x + breadth / 2, y + breadth / 2, width - breadth, height - breadth, radius - breadth / 2, `fill="none" stroke="${colour}" stroke-opacity="${opacity}" stroke-width="${breadth}"`);

// Dark glass for what is read, with its shadow.
export function glass(radius, { size = radius * 2 + 60, colour = lilac, opacity = 0.9 } = {}) {
  const [x, y] = [16, 11];
  return surface(size + 32, size + 32, `${box(x, y + 5, size, size, radius, `fill="${ink}" opacity=".45" filter="url(#blur-5)"`)}${box(x, y, size, size, radius, `fill="url(#glass)" opacity="${opacity}"`)}
${line(x, y, size, size, radius, colour, 0.55, 2)}`, [radius + 18, radius + 23, radius + 18, radius + 13], [16, 21, 16, 11]);
}

// A window lets nothing shine through. Its name stands on a lighter band of 80; one without a band is lighter itself.
export function windowFrame(hasBand) {
  const [x, y, width, height, radius] = [42, 32, 200, 260, 30];
  const band = `M${x} ${y + 80} V${y + radius} Q${x} ${y} ${x + radius} ${y} H${x + width - radius} Q${x + width} ${y} ${x + width} ${y + radius} V${y + 80}Z`;
  return surface(width + 84, height + 80, `${box(x - 6, y + 4, width + 12, height + 8, radius + 6, `fill="${ink}" opacity=".8" filter="url(#blur-12)"`)}
${box(x, y, width, height, radius, `fill="url(#${hasBand ? 'glass' : 'window'})"`)}${hasBand ? `<path d="${band}" fill="url(#row)"/><rect x="${x}" y="${y + 78}" width="${width}" height="2" fill="#cdbfff" opacity=".45"/>` : ''}
${hasBand ? `${line(x, y, width, height, radius, '#cdbfff', 1, 3)}${line(x + 6.25, y + 6.25, width - 12.5, height - 12.5, radius - 5.25, '#fff', 0.14, 1.5)}`
    : `${line(x, y, width, height, radius, '#c9b8ff', 1, 4)}${line(x + 8, y + 8, width - 16, height - 16, radius - 7, '#fff', 0.14, 2)}`}`, [74, 80, 74, 116], [42, 48, 42, 32]);
}

// A gauge of one height is a ring around its hollow; what fills it lies between the two, lit from above.
export const gaugeRing = (height) => {
  const ring = (from, breadth, colour) => box(from + breadth / 2, from + breadth / 2, height + 12 - from * 2 - breadth, height - from * 2 - breadth, height / 2 - from - breadth / 2, `fill="none" stroke="${colour}" stroke-width="${breadth}"`);
  return picture(height + 12, height, `${ring(2.5, 1.5, ink)}${ring(0, 2.5, 'url(#gold)')}`, [height / 2, height / 2 - 1, height / 2, height / 2 - 1]);
};
export const gaugeBar = (fill) => surface(16, 16, `<rect width="16" height="16" fill="url(#${fill})"/><rect y="1" width="16" height="6.2" fill="#fff" opacity=".38"/>`);
