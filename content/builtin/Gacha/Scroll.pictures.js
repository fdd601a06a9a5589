import { across, box, circle, ink, picture, tips } from '#look';

// A rolled scroll with a name in it, and the scraps that are left of one.
const paper = across('paper', [0, '#d9b98a'], [0.18, '#fff3d6'], [0.5, '#fffaf0'], [0.82, '#fff3d6'], [1, '#c9a06a']);
const cap = (y) => `${box(30, y, 180, 34, 17, `fill="url(#gold)" stroke="${ink}" stroke-width="6"`)}${circle(30, y + 17, 17, `fill="url(#gold-down)" stroke="${ink}" stroke-width="6"`)}${circle(210, y + 17, 17, `fill="url(#gold-down)" stroke="${ink}" stroke-width="6"`)}`;
export default {
  Closed: picture(240, 420, `<defs>${paper}</defs>${box(52, 40, 136, 340, 14, `fill="url(#paper)" stroke="${ink}" stroke-width="7"`)}<path d="M66 70 V350 M174 70 V350" stroke="#b08a5a" stroke-opacity=".5" stroke-width="4"/>
${cap(22)}${cap(364)}${box(46, 190, 148, 38, 6, `fill="#8a2f6c" stroke="${ink}" stroke-width="6"`)}<path d="M108 224 L92 300 L112 286 L124 306 L132 224Z" fill="#a83c84" stroke="${ink}" stroke-width="6" stroke-linejoin="round"/>
${circle(120, 209, 36, `fill="url(#gold)" stroke="${ink}" stroke-width="6"`)}${tips(120, 209, 26, 9, 0.5, 'fill="#fff6cf" stroke="#8a5a16" stroke-width="3"')}`),
  Scrap: picture(48, 36, '<path d="M3 8 L42 2 L46 27 L8 34Z" fill="#fff"/>'),
};
