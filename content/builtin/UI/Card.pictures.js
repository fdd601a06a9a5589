import { box, frameOf, inEachRarity, ink, lilac, picture, surface, words } from '#look';

const [width, height] = [132, 158];

// A place in a deck without a unit: free, or the supporter's. Its card would have the values below.
const place = (colour, inside) => surface(width, 224, `${box(0, 0, width, 224, 16, 'fill="url(#glass)" opacity=".95"')}${box(6, 6, width - 12, 212, 13, `fill="none" stroke="${colour}" stroke-width="4" stroke-dasharray="14 9"`)}${inside}`);
const green = '#7dffb0';

// A unit's upright card on the field and in decks.
export default {
  Back: picture(width, height + 5, `${box(0, 5, width, height, 16, `fill="${ink}" opacity=".5"`)}${box(0, 0, width, height, 16, `fill="${ink}"`)}`, undefined, [0, 5, 0, 0]),
  Slot: surface(40, 64, box(0, 0, 40, 64, 16, 'fill="url(#glass)" opacity=".95"'), 18), // below the card
  Free: place(lilac, `<path d="M66 92 V132 M46 112 H86" stroke="${lilac}" stroke-width="9" stroke-linecap="round"/>`),
  Supporter: place(green, `<path d="M66 68 a20 20 0 1 1 -.1 0Z M28 146 c2 -29 19 -36 38 -36 s36 7 38 36Z" fill="${green}"/>${words('サポーター', 66, 184, 21, { fill: '#c8ffd8' })}`),
  ...inEachRarity('Frame', (rarity) => frameOf(rarity, width, height, 14.5, 5.5)),
};
