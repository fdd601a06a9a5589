import { box, circle, picture, plate, roundPlate, surface } from '#look';

// A button's shadow lies outside its rectangle. It lights up while it is pressed.
const shadow = [4, 8, 4, 2];
const lit = (x, y, width, height, radius) => box(x, y, width, height, radius, 'fill="#fff" opacity=".16"');
const large = (fill, { isLit, ...look } = {}) => surface(240, 98, `${plate(0, 0, 240, 98, fill, { radius: 24, gloss: 0.42, ...look })}${isLit ? lit(9.5, 7.5, 221, 77, 18) : ''}`, [30, 34, 30, 48], shadow);
const small = (fill, { isLit, ...look } = {}) => surface(200, 74, `${plate(0, 0, 200, 74, fill, { radius: 20, gloss: 0.42, ...look })}${isLit ? lit(9.5, 7.5, 181, 53, 14) : ''}`, [26, 30, 26, 37], shadow);
const round = (radius, fill, { isLit, ...look } = {}) => {
  const size = radius * 2 + 10;
  return picture(size, size, `${roundPlate(size, fill, look)}${isLit ? circle(size / 2, size / 2 - 3, radius - 5.5, 'fill="#fff" opacity=".16"') : ''}`, undefined, [5, 8, 5, 2]);
};

const off = ['grey', { metal: 'silver' }];
const kinds = { Violet: ['violet'], VioletPressed: ['violet', { isLit: true }], Orange: ['orange'], OrangePressed: ['orange', { isLit: true }], Disabled: off };
const inAllKinds = (name, draw) => Object.fromEntries(Object.entries(kinds).map(([kind, look]) => [name + kind, draw(...look)]));

export default {
  ...inAllKinds('', large),
  ...inAllKinds('Small', small),
  ...inAllKinds('Round', (...look) => round(36, ...look)),
  ...inAllKinds('RoundLarge', (...look) => round(42, ...look)),
  ...inAllKinds('RoundSmall', (...look) => round(26, ...look)),
};
