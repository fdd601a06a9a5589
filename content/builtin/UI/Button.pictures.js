import { box, circle, ink, picture, plate, roundPlate, surface } from '#look';

// A button's shadow lies outside its rectangle. It lights up while it is pressed.
const shadow = [4, 8, 4, 2];
const lit = (x, y, width, height, radius) => box(x, y, width, height, radius, 'fill="#fff" opacity=".16"');
const large = (fill, { isLit, ...look } = {}) => surface(240, 98, `${plate(0, 0, 240, 98, fill, { radius: 24, gloss: 0.42, ...look })}${isLit ? lit(9.5, 7.5, 221, 77, 18) : ''}`, [30, 34, 30, 48], shadow);
const small = (fill, { isLit, ...look } = {}) => surface(200, 74, `${plate(0, 0, 200, 74, fill, { radius: 20, gloss: 0.42, ...look })}${isLit ? lit(9.5, 7.5, 181, 53, 14) : ''}`, [26, 30, 26, 37], shadow);
const round = (radius, fill, { isLit, ...look } = {}) => {
  const size = radius * 2 + 10;
  return picture(size, size, `${roundPlate(size, fill, look)}${isLit ? circle(size / 2, size / 2 - 3, radius - 5.5, 'fill="#fff" opacity=".16"') : ''}`, undefined, [5, 8, 5, 2]);
};

// The large ones of the home screen. What leans out of one has its corners below the edge.
const stage = (fill, isLit) => surface(160, 160, `${plate(0, 0, 160, 160, fill, { radius: 26, ring: 5, gloss: 0 })}${box(14, 12, 132, 54, 18, 'fill="#fff" opacity=".16"')}${isLit ? lit(10.5, 8.5, 139, 137, 19) : ''}`, [32, 36, 32, 70], shadow);
const stageEdge = picture(160, 160, `<clipPath id="low"><rect y="42" width="160" height="118"/></clipPath><g clip-path="url(#low)">${box(9.75, 7.75, 140.5, 138.5, 20, `fill="none" stroke="${ink}" stroke-opacity=".75" stroke-width="1.5"`)}${box(6.5, 4.5, 147, 145, 23.5, 'fill="none" stroke="url(#gold)" stroke-width="5"')}</g>`, [32, 36, 32, 70], shadow);

// For what is only read: dark, with a thin ring.
const quiet = (isLit) => picture(120, 82, `${plate(0, 0, 120, 82, 'panel', { radius: 22, ring: 3, gloss: 0 })}${isLit ? lit(8.5, 6.5, 103, 63, 17) : ''}`, [28, 32, 28, 26], shadow);

const off = ['grey', { metal: 'silver' }];
const kinds = { Violet: ['violet'], VioletPressed: ['violet', { isLit: true }], Orange: ['orange'], OrangePressed: ['orange', { isLit: true }], Disabled: off };
const inAllKinds = (name, draw) => Object.fromEntries(Object.entries(kinds).map(([kind, look]) => [name + kind, draw(...look)]));

export default {
  ...inAllKinds('', large),
  ...inAllKinds('Small', small),
  Quiet: quiet(false), QuietPressed: quiet(true),
  StageOrange: stage('orange'), StageOrangePressed: stage('orange', true), StageViolet: stage('violet'), StageVioletPressed: stage('violet', true), StageCrimson: stage('crimson'), StageCrimsonPressed: stage('crimson', true), StageEdge: stageEdge,
  ...inAllKinds('Round', (...look) => round(36, ...look)),
  ...inAllKinds('RoundLarge', (...look) => round(42, ...look)),
  ...inAllKinds('RoundSmall', (...look) => round(26, ...look)),
};
