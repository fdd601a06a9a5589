import { attributes, box, circle, fiveStar, inEachColour, ink, picture, rays } from '#look';

const size = 120;
const frame = (metal, width) => `${box(1 + width / 2, 1 + width / 2, size - 2 - width, size - 2 - width, 15, `fill="none" stroke="${ink}" stroke-opacity=".7" stroke-width="${width + 2}"`)}
${box(1 + width / 2, 1 + width / 2, size - 2 - width, size - 2 - width, 15, `fill="none" stroke="url(#${metal})" stroke-width="${width}"`)}`;
const back = (colour) => picture(size, size, `<clipPath id="c-${colour}">${box(3, 3, size - 6, size - 6, 14, '')}</clipPath><g clip-path="url(#c-${colour})"><rect width="120" height="120" fill="url(#back-${colour})"/>${rays(60, 50, 110)}</g>`);
const dot = (colour) => picture(28, 28, `${circle(14, 14, 11, `fill="${attributes[colour][1]}" stroke="url(#gold)" stroke-width="3"`)}${circle(11, 10.5, 3.6, `fill="${attributes[colour][0]}"`)}`);

export default {
  ...inEachColour('Back', back),
  BackEmpty: picture(size, size, `${box(2, 2, 116, 116, 15, `fill="${ink}" fill-opacity=".6"`)}${box(4, 4, 112, 112, 14, 'fill="none" stroke="#8d7ad0" stroke-opacity=".6" stroke-width="2.5" stroke-dasharray="9 7"')}`),
  Frame: picture(size, size, frame('gold', 6), 40),
  FrameSilver: picture(size, size, frame('silver', 6), 40),
  // The dark foot that carries the level and the stars.
  Foot: picture(size, 44, `<path d="M5 0 H115 V28 Q115 39 104 39 H16 Q5 39 5 28Z" fill="${ink}" opacity=".62"/>`),
  Selected: picture(136, 136, `${box(8, 8, 120, 120, 20, 'fill="none" stroke="#ffe27a" stroke-width="10" opacity=".7" filter="url(#blur-5)"')}${box(7, 7, 122, 122, 21, 'fill="none" stroke="#fff6cf" stroke-width="4"')}`, 48),
  Star: picture(24, 24, fiveStar(12, 12, 20)),
  ...inEachColour('Dot', dot),
};
