import { circle, crest, goal, heart, inEachColour, inEachEvolved, inEachRarity, letters, lilac, padlock, picture, seal, sign, tips } from '#look';

const centred = (size, draw, ...more) => picture(size, size, draw(size / 2, size / 2, ...more));

// Marks of one size, to be shown in any: the emblems of the colours, the letters of the rarities, and what is stamped on things.
export default {
  ...inEachColour('', (colour) => picture(92, 96, crest(colour, 46, 45, 42), undefined, [4, 9, 4, 3])),
  // For a player without a country.
  None: picture(92, 96, `${circle(46, 45, 42, 'fill="url(#gold)"')}${circle(46, 45, 35, 'fill="url(#violet)"')}${tips(46, 45, 24, 4, 0.24, `fill="${lilac}"`)}`, undefined, [4, 9, 4, 3]),
  ...inEachRarity('', letters), ...inEachEvolved(letters),
  ...inEachColour('Plain', (colour) => picture(192, 192, sign(colour, 96, 96, 184, '#fff'))),
  Lock: centred(48, padlock, 21),
  Seal: centred(72, seal, 31),
  Star: centred(60, goal, true), StarOff: centred(60, goal, false),
  Heart: picture(72, 72, `<g transform="scale(.72)">${heart(true)}</g>`), HeartOff: picture(72, 72, `<g transform="scale(.72)">${heart(false)}</g>`),
};
