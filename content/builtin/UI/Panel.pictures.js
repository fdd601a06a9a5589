import { across, attributes, box, down, glass, hollow, inEachColour, ink, lilac, picture, plate, surface, tips, windowFrame, words } from '#look';

const shine = '#ffe9a8';
const fade = (id, ...steps) => `<defs>${across(id, ...steps.map(([at, opacity]) => [at, shine, opacity]))}</defs>`;
const light = (x, y, size) => tips(x, y, size, 4, 0.36, `fill="${shine}"`);
const well = (radius, size = radius * 2 + 12) => picture(size, size, hollow(0, 0, size, size, radius), radius + 2);
const plateOf = (word, tone) => surface(150, 56, `${hollow(0, 0, 150, 56, 18)}${box(1, 1, 148, 54, 17, `fill="none" stroke="url(#${tone})" stroke-width="2"`)}
${box(8, 9, 82, 38, 12, `fill="url(#${tone})"`)}${words(word, 49, 37, 25)}`, [96, 27, 22, 27]);
// A row in the colour of its country, with a ring of gold.
function country(colour) {
  const [, middle, dark] = attributes[colour];
  const [x, y, width, height] = [16, 11, 240, 80];
  return picture(width + 32, height + 32, `<defs>${across('country', [0, middle], [0.42, dark], [1, '#1c1338'])}</defs>${box(x, y + 5, width, height, 20, `fill="${ink}" opacity=".5" filter="url(#blur-5)"`)}
${box(x, y, width, height, 20, 'fill="url(#country)"')}${box(x + 2, y + 2, width - 4, height - 4, 18, 'fill="none" stroke="url(#gold)" stroke-width="4"')}`, [38, 43, 38, 33], [16, 21, 16, 11]);
}

export default {
  Window: windowFrame(true),
  WindowPlain: windowFrame(false), // for one that begins with tabs, or has its title further below
  Plain: glass(22),
  Flat: glass(16), // for a single line of values
  Row: surface(64, 64, `${box(0, 0, 64, 64, 16, 'fill="url(#row)" opacity=".92"')}${box(1, 1, 62, 62, 15, 'fill="none" stroke="#b9a8f2" stroke-opacity=".5" stroke-width="1.5"')}`, 20),
  RowOpen: surface(64, 64, `${box(0, 0, 64, 64, 18, 'fill="url(#gold)"')}${box(4, 4, 56, 56, 15, 'fill="#4a3a9c"')}${box(4, 4, 56, 56, 15, 'fill="#ffd98a" opacity=".13"')}`, 22), // something can be taken there
  RowNews: surface(64, 69, `${box(0, 5, 64, 64, 20, `fill="${ink}" opacity=".5"`)}${box(0, 0, 64, 64, 20, 'fill="url(#gold)"')}${box(4, 4, 56, 56, 16, 'fill="url(#row)"')}`, [24, 24, 24, 29], [0, 0, 0, 5]), // leads to something to read
  RowChosen: picture(64, 64, box(2.5, 2.5, 59, 59, 17.5, 'fill="#ffd23c" fill-opacity=".22" stroke="#ffd23c" stroke-width="5"'), 22), // the player's own, or the next one
  ...inEachColour('', country),
  Surface: surface(16, 403, `<rect y="2" width="16" height="401" fill="url(#glass)" opacity=".93"/><path d="M1.5 403V1.5H14.5V403" fill="none" stroke="${lilac}" stroke-width="3" opacity=".7"/>`, [4, 8, 4, 8], [0, 0, 0, 2]),
  Sunk: well(12),
  Name: well(18),
  NameHp: plateOf('HP', 'leaf'), NameAtk: plateOf('ATK', 'amber'), // of the units that assist, 56 high
  Pill: well(22),
  Level: picture(50, 38, box(2, 2, 46, 34, 17, `fill="${ink}" stroke="url(#gold)" stroke-width="3"`), [19, 18, 19, 18], 2),
  // Along the upper and the lower edge of a screen: glass with a line of gold.
  Header: surface(32, 142, `<rect width="32" height="130" fill="url(#glass)" opacity=".96"/><rect y="128" width="32" height="4" fill="url(#gold-down)"/><rect y="132" width="32" height="10" fill="${ink}" opacity=".35"/>`, [4, 16, 4, 8], [0, 10, 0, 0]),
  Footer: surface(32, 184, `<defs>${down('veil', [0, ink, 0], [1, ink, 0.92])}</defs><rect width="32" height="64" fill="url(#veil)"/><rect y="62" width="32" height="122" fill="url(#glass)"/><rect y="60" width="32" height="4" fill="url(#gold-down)"/>`, [4, 8, 4, 68], [0, 0, 0, 60]),
  // Darkness that comes from the lower or the upper edge of a screen.
  VeilLow: picture(16, 256, `<defs>${down('veil', [0, ink, 0], [1, ink, 0.92])}</defs><rect width="16" height="256" fill="url(#veil)"/>`),
  VeilHigh: picture(16, 256, `<defs>${down('veil', [0, ink, 0.92], [1, ink, 0])}</defs><rect width="16" height="256" fill="url(#veil)"/>`),
  FooterTabs: surface(32, 122, `<rect y="2" width="32" height="120" fill="url(#glass)" opacity=".97"/><rect width="32" height="4" fill="url(#gold-down)"/>`, [4, 8, 4, 8]),
  Title: picture(40, 34, box(0, 0, 40, 34, 8, 'fill="url(#violet)"'), [12, 0, 12, 0]), TitleOrange: picture(40, 34, box(0, 0, 40, 34, 8, 'fill="url(#orange)"'), [12, 0, 12, 0]), // what kind of thing a row is
  // White, for a colour of its own.
  Soft: picture(48, 48, box(0, 0, 48, 48, 16, 'fill="#fff"'), 18), // as round as a row
  Round: picture(40, 40, box(0, 0, 40, 40, 12, 'fill="#fff"'), 14),
  RoundLine: picture(40, 40, box(2, 2, 36, 36, 10, 'fill="none" stroke="#fff" stroke-width="4"'), 14),
  SoftEnd: picture(16, 256, `<defs>${down('end', [0, '#fff', 0], [1, '#fff', 1])}</defs><rect width="16" height="256" fill="url(#end)"/>`),
  Friend: picture(48, 36, box(1.5, 1.5, 45, 33, 16.5, 'fill="#34a868" stroke="#c8ffd8" stroke-width="3"'), [20, 17, 20, 17]),
  // A heading between two lights, with lines that fade.
  LineLeft: picture(160, 16, `${fade('line', [0, 0], [1, 1])}<rect y="7" width="152" height="2" fill="url(#line)"/>${light(152, 8, 8)}`, [4, 0, 18, 0], [0, 8, 8, 6]),
  LineRight: picture(160, 16, `${fade('line', [0, 1], [1, 0])}<rect x="8" y="7" width="152" height="2" fill="url(#line)"/>${light(8, 8, 8)}`, [18, 0, 4, 0], [8, 8, 0, 6]),
  // Behind a message that has no window.
  Band: picture(160, 48, `<defs>${across('band', [0, ink, 0], [0.25, ink, 0.8], [0.75, ink, 0.8], [1, ink, 0])}</defs>${fade('edge', [0, 0], [0.25, 0.9], [0.75, 0.9], [1, 0])}
<rect width="160" height="48" fill="url(#band)"/><rect width="160" height="1.5" fill="url(#edge)"/><rect y="46.5" width="160" height="1.5" fill="url(#edge)"/>`, [60, 4, 60, 4]),
  // A banner's frame, and the edge that hides the corners of its picture.
  Banner: picture(80, 80, plate(0, 0, 80, 80, 'panel', { radius: 20, gloss: 0 }), [28, 32, 28, 26], [4, 8, 4, 2]),
  BannerEdge: picture(60, 60, `${box(5.25, 5.25, 49.5, 49.5, 15, `fill="none" stroke="${ink}" stroke-width="2.5"`)}${box(2, 2, 56, 56, 18, 'fill="none" stroke="url(#gold)" stroke-width="4"')}`, 26),
  Point: picture(16, 16, light(8, 8, 8)), // before a condition
  Tab: picture(66, 60, `<path d="M1 59 V17 Q1 1 17 1 H49 Q65 1 65 17 V59Z" fill="#1b1338" fill-opacity=".94" stroke="${lilac}" stroke-opacity=".6" stroke-width="2"/>`, [20, 6, 20, 20], 1),
  TabActive: picture(68, 70, '<path d="M2 68 V20 Q2 2 20 2 H48 Q66 2 66 20 V68Z" fill="url(#violet)" stroke="url(#gold)" stroke-width="4"/>', [24, 8, 24, 24], 2),
};
