import { box, circle, frameOf, inEachRarity, ink, lilac, picture, surface, words } from '#look';

const size = 124;
// A place in a deck without a unit.
const place = (colour, inside) => surface(size, size, `${box(3, 3, 118, 118, 17, `fill="${ink}" fill-opacity=".55" stroke="${colour}" stroke-width="4" stroke-dasharray="14 9"`)}${inside}`);
const shadow = (width, height, radius) => box(0, 4, width, height, radius, `fill="${ink}" opacity=".5"`);

export default {
  // A unit in a list: what lies below its face, and the frame of its rarity.
  Back: picture(size, size + 4, `${shadow(size, size, 17)}${box(0, 0, size, size, 17, `fill="${ink}" fill-opacity=".6"`)}`, undefined, [0, 4, 0, 0]),
  ...inEachRarity('Frame', (rarity) => frameOf(rarity, size, size, 16, 6)),
  Outer: picture(60, 60, box(3, 3, 54, 54, 18, 'fill="none" stroke="#fff" stroke-width="6"'), 26),
  Free: place(lilac, ''),
  Supporter: place('#7dffb0', `<path d="M62 21 a17 17 0 1 1 -.1 0Z M30 85 c2 -24 16 -30 32 -30 s30 6 32 30Z" fill="#7dffb0"/>${words('サポーター', 62, 108, 20, { fill: '#c8ffd8' })}`),
  Tag: picture(16, 16, box(0, 0, 16, 16, 4, 'fill="#fff"'), 6), // a word across it
  Leader: picture(40, 33, box(1.5, 1.5, 37, 30, 10, 'fill="#ffe23c" stroke="#3a2200" stroke-width="2.5"'), 13, [1, 2, 1, 1]),
  Cost: picture(44, 44, circle(22, 22, 20, `fill="${ink}" stroke="url(#gold)" stroke-width="3"`)),
  Remove: picture(64, 64, `${circle(32, 32, 30, 'fill="#e8273f" stroke="#fff" stroke-width="4"')}${box(17, 28, 30, 8, 4, 'fill="#fff"')}`),
  Number: picture(64, 64, circle(32, 32, 28, 'fill="#e8273f" stroke="#fff" stroke-width="4"')),
  // A thing to own.
  Item: picture(104, 108, `${shadow(104, 104, 17)}${box(0, 0, 104, 104, 17, 'fill="url(#violet)"')}${circle(52, 46, 48, 'fill="url(#spark)" opacity=".35"')}${box(2.5, 2.5, 99, 99, 15, 'fill="none" stroke="url(#silver)" stroke-width="5"')}`, undefined, [0, 4, 0, 0]),
};
