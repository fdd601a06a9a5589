import { across, box, corner, down, hollow, ink, jewel, picture, plate, tips } from '#look';

const window = `${box(8, 12, 184, 182, 26, `fill="${ink}" opacity=".6" filter="url(#blur-5)"`)}
${box(7, 6, 186, 184, 26, 'fill="url(#gold)"')}${box(11, 10, 178, 176, 22, `fill="${ink}"`)}${box(12.5, 11.5, 175, 173, 21, 'fill="url(#panel)"')}
${box(18, 17, 164, 162, 16, 'fill="none" stroke="url(#gold-down)" stroke-width="1.5" opacity=".55"')}
${corner(6, 5, 0)}${corner(194, 5, 90)}${corner(194, 191, 180)}${corner(6, 191, 270)}`;

const fade = (id) => across(id, [0, '#ffe9a8', 0], [0.25, '#ffe9a8', 0.9], [0.75, '#ffe9a8', 0.9], [1, '#ffe9a8', 0]);

export default {
  Window: picture(200, 200, window, 60),
  // The plate that carries a window's title, on its upper edge.
  Title: picture(160, 76, `${plate(0, 0, 160, 76, 'violet', { radius: 33, gloss: 0.42 })}${jewel(20, 35, 9, 'yellow')}${jewel(140, 35, 9, 'yellow')}`, [56, 37, 56, 37]),
  Plain: picture(64, 64, plate(0, 0, 64, 64, 'panel', { ring: 2.5, radius: 16, gloss: 0 }), 22),
  Sunk: picture(48, 48, hollow(0, 0, 48, 48, 14), 18),
  Pill: picture(48, 42, hollow(0, 0, 48, 42, 20), [22, 20, 22, 20]),
  // Behind a heading or a message that has no window.
  Band: picture(160, 48, `<defs>${across('band', [0, ink, 0], [0.25, ink, 0.8], [0.75, ink, 0.8], [1, ink, 0])}${fade('edge')}</defs>
<rect width="160" height="48" fill="url(#band)"/><rect width="160" height="1.5" fill="url(#edge)"/><rect y="46.5" width="160" height="1.5" fill="url(#edge)"/>`, [60, 4, 60, 4]),
  Header: picture(64, 140, `<defs>${down('header', [0, '#2f2659'], [1, '#150f2b'])}</defs><rect y="130" width="64" height="10" fill="${ink}" opacity=".4"/><rect width="64" height="134" fill="url(#header)"/>
<rect y="126" width="64" height="1" fill="#fff" opacity=".12"/><rect y="130" width="64" height="4" fill="url(#gold-down)"/><rect y="134" width="64" height="1" fill="${ink}" opacity=".6"/>`, [8, 20, 8, 8]),
  Divider: picture(160, 16, `<defs>${fade('line')}</defs><rect y="7" width="160" height="2" fill="url(#line)"/>${tips(80, 8, 7, 4, 0.36, 'fill="#ffe9a8"')}`),
  Row: picture(64, 64, `${box(1, 1, 62, 62, 14, 'fill="#4a3a86" fill-opacity=".55"')}${box(2, 2, 60, 60, 13, 'fill="none" stroke="#a895ea" stroke-opacity=".4" stroke-width="1.5"')}`, 18),
  Tab: picture(64, 64, `<path d="M2 64 V18 Q2 3 17 3 H47 Q62 3 62 18 V64Z" fill="#1c1438" stroke="#8d7ad0" stroke-opacity=".6" stroke-width="2"/>`, [20, 8, 20, 24]),
  TabActive: picture(64, 64, `<path d="M2 66 V18 Q2 3 17 3 H47 Q62 3 62 18 V66Z" fill="url(#violet)" stroke="url(#gold)" stroke-width="3.5"/>${box(7, 8, 50, 20, 11, 'fill="url(#gloss)"')}`, [20, 8, 20, 30]),
};
