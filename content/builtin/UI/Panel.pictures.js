import { across, box, down, glass, hollow, ink, lilac, picture, surface, tips, windowFrame } from '#look';

const shine = '#ffe9a8';
const fade = (id, ...steps) => `<defs>${across(id, ...steps.map(([at, opacity]) => [at, shine, opacity]))}</defs>`;
const light = (x, y, size) => tips(x, y, size, 4, 0.36, `fill="${shine}"`);
const row = (fill, line, breadth) => surface(64, 64, `${box(0, 0, 64, 64, 16, fill)}${box(breadth / 2, breadth / 2, 64 - breadth, 64 - breadth, 16 - breadth / 2, `fill="none" stroke="${line}" stroke-width="${breadth}"`)}`, 20);
const well = (radius, size = radius * 2 + 12) => picture(size, size, hollow(0, 0, size, size, radius), radius + 2);
export default {
  Window: windowFrame(true),
  WindowPlain: windowFrame(false), // for one that begins with tabs, or has its title further below
  Plain: glass(22),
  Flat: glass(16), // for a single line of values
  Row: row('fill="url(#row)" opacity=".92"', '#b9a8f2', 1.5),
  Sunk: well(12),
  Name: well(18),
  Pill: well(22),
  // Along the upper and the lower edge of a screen: glass with a line of gold.
  Header: surface(32, 142, `<rect width="32" height="130" fill="url(#glass)" opacity=".96"/><rect y="128" width="32" height="4" fill="url(#gold-down)"/><rect y="132" width="32" height="10" fill="${ink}" opacity=".35"/>`, [4, 16, 4, 8], [0, 10, 0, 0]),
  Footer: surface(32, 184, `<defs>${down('veil', [0, ink, 0], [1, ink, 0.92])}</defs><rect width="32" height="64" fill="url(#veil)"/><rect y="62" width="32" height="122" fill="url(#glass)"/><rect y="60" width="32" height="4" fill="url(#gold-down)"/>`, [4, 8, 4, 68], [0, 0, 0, 60]),
  // Darkness that comes from the lower or the upper edge of a screen.
  VeilLow: picture(16, 256, `<defs>${down('veil', [0, ink, 0], [1, ink, 0.92])}</defs><rect width="16" height="256" fill="url(#veil)"/>`),
  VeilHigh: picture(16, 256, `<defs>${down('veil', [0, ink, 0.92], [1, ink, 0])}</defs><rect width="16" height="256" fill="url(#veil)"/>`),
  // White, for a colour of its own.
  Round: picture(40, 40, box(0, 0, 40, 40, 12, 'fill="#fff"'), 14),
  // A heading between two lights, with lines that fade.
  LineLeft: picture(160, 16, `${fade('line', [0, 0], [1, 1])}<rect y="7" width="152" height="2" fill="url(#line)"/>${light(152, 8, 8)}`, [4, 0, 18, 0], [0, 7, 8, 7]),
  LineRight: picture(160, 16, `${fade('line', [0, 1], [1, 0])}<rect x="8" y="7" width="152" height="2" fill="url(#line)"/>${light(8, 8, 8)}`, [18, 0, 4, 0], [8, 7, 0, 7]),
  // Behind a message that has no window.
  Band: picture(160, 48, `<defs>${across('band', [0, ink, 0], [0.25, ink, 0.8], [0.75, ink, 0.8], [1, ink, 0])}</defs>${fade('edge', [0, 0], [0.25, 0.9], [0.75, 0.9], [1, 0])}
<rect width="160" height="48" fill="url(#band)"/><rect width="160" height="1.5" fill="url(#edge)"/><rect y="46.5" width="160" height="1.5" fill="url(#edge)"/>`, [60, 4, 60, 4]),
  Divider: picture(160, 16, `${fade('line', [0, 0], [0.25, 0.9], [0.75, 0.9], [1, 0])}<rect y="7" width="160" height="2" fill="url(#line)"/>${light(80, 8, 8)}`),
  Tab: picture(64, 64, `<path d="M1 64 V17 Q1 1 17 1 H47 Q63 1 63 17 V64" fill="#1b1338" fill-opacity=".94" stroke="${lilac}" stroke-opacity=".6" stroke-width="2"/>`, [20, 8, 20, 24]),
  TabActive: surface(64, 70, `<path d="M2 70 V20 Q2 2 20 2 H44 Q62 2 62 20 V70" fill="url(#violet)" stroke="url(#gold)" stroke-width="4"/>`, [22, 8, 22, 30]),
};
