import { digest } from './files.mjs';

// A recipe's picture is {width, height, svg}, and with `slice` [left, bottom, right, top] it stretches in nine parts. So much of it as
// `outside` says lies around its rectangle.
const check = (name, picture) => {
  if (typeof picture?.svg !== 'string' || !(picture.width > 0) || !(picture.height > 0)) throw new Error(`${name} is no picture: make it with picture(width, height, ...)`);
  const fault = picture.svg.search(/undefined|NaN/);
  if (fault >= 0) throw new Error(`${name} holds "${picture.svg.slice(Math.max(0, fault - 60), fault + 30)}"`);
};

// Small and stretched ones stay as they were drawn; others may lose what nobody sees.
const isExact = ({ width, height, slice }) => Boolean(slice) || width * height <= 100 * 100;

export function planPicture(name, picture) {
  check(name, picture);
  const description = JSON.stringify({ size: [picture.width, picture.height], border: picture.slice, outside: picture.outside }); // in units
  return {
    kind: 'picture', svg: picture.svg, isExact: isExact(picture), description, makes: [`${name}.png`, `${name}.slice`],
    weight: picture.width * picture.height, key: digest(picture.svg, description, String(isExact(picture))),
  };
}
