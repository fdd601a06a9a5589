import { ink } from './palette.js';
import { box, circle } from './parts.js';

// The plate that buttons and panels are made of: a shadow, a gold ring, a dark line, the fill, and light from above.
// It fills the given box, its shadow included.
export function plate(x, y, width, height, fill, { radius = 18, ring = 4, metal = 'gold', gloss = 0.4, shadow = true } = {}) {
  const [left, top, w, h] = [x + 4, y + 2, width - 8, height - 10];
  const inner = radius - ring;
  return `${shadow ? box(left + 1, top + 4, w - 2, h, radius, `fill="${ink}" opacity=".5" filter="url(#blur-2)"`) : ''}
${box(left, top, w, h, radius, `fill="url(#${metal})"`)}
${box(left + ring, top + ring, w - ring * 2, h - ring * 2, inner, `fill="${ink}" opacity=".75"`)}
${box(left + ring + 1.5, top + ring + 1.5, w - ring * 2 - 3, h - ring * 2 - 3, inner - 1.5, `fill="url(#${fill})"`)}
${gloss ? box(left + ring + 4, top + ring + 4, w - ring * 2 - 8, (h - ring * 2) * gloss, inner - 4, 'fill="url(#gloss)"') : ''}`;
}

export function roundPlate(size, fill, { ring = 4, metal = 'gold', gloss = true } = {}) {
  const [x, y, radius] = [size / 2, size / 2 - 3, size / 2 - 5];
  return `${circle(x, y + 4, radius - 1, `fill="${ink}" opacity=".5" filter="url(#blur-2)"`)}${circle(x, y, radius, `fill="url(#${metal})"`)}
${circle(x, y, radius - ring, `fill="${ink}" opacity=".75"`)}${circle(x, y, radius - ring - 1.5, `fill="url(#${fill})"`)}
${gloss ? `<ellipse cx="${x}" cy="${y - radius * 0.42}" rx="${radius * 0.62}" ry="${radius * 0.36}" fill="url(#gloss)"/>` : ''}`;
}

// A hollow for texts, amounts and lists.
export const hollow = (x, y, width, height, radius, line = '#8d7ad0') => `${box(x + 1, y + 1, width - 2, height - 2, radius, 'fill="url(#sunk)" opacity=".92"')}
${box(x + 1.5, y + 1.5, width - 3, height - 3, radius, `fill="none" stroke="${line}" stroke-opacity=".45" stroke-width="1.5"`)}`;
