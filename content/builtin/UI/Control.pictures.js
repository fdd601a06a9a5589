import { box, circle, gaugeBar, gaugeRing, hollow, ink, lilac, picture, plate, roundPlate, surface, words } from '#look';

const toggle = (isOn) => surface(92, 54, `${box(0, 0, 92, 48, 24, `fill="url(#${isOn ? 'gold' : 'silver'})"`)}${box(4, 4, 84, 40, 20, `fill="${isOn ? 'url(#orange)' : ink}"`)}${circle(isOn ? 68 : 24, 24, 17, `fill="#fff" stroke="${ink}" stroke-opacity=".5" stroke-width="2"`)}`, undefined, [0, 6, 0, 0]);
const lever = (isOn) => surface(172, 82, `${plate(0, 0, 172, 82, isOn ? 'orange' : 'grey', { radius: 36, metal: isOn ? 'gold' : 'silver', gloss: 0 })}${circle(isOn ? 130 : 42, 39, 27, 'fill="#fff8e0" stroke="#5a2a10" stroke-width="3"')}`, undefined, [4, 8, 4, 2]);
const cross = (x, y, size) => `<path d="M${x} ${y - size} V${y + size} M${x - size} ${y} H${x + size}" stroke="#fff" stroke-width="${size * 0.54}" stroke-linecap="round"/>`;

export default {
  ...Object.fromEntries([16, 20, 24, 26, 32, 40, 52].map((height) => [`Ring${height}`, gaugeRing(height)])),
  Groove: picture(48, 40, box(1, 1, 46, 38, 19, `fill="${ink}"`), [20, 19, 20, 19]),
  Hp: gaugeBar('hp-good'), Foe: gaugeBar('hp-foe'), Mp: gaugeBar('bar-blue'), MpFull: gaugeBar('bar-yellow'), Ap: gaugeBar('hp-good'), Experience: gaugeBar('bar-yellow'), Progress: gaugeBar('bar-green'),
  ExperienceLarge: picture(64, 44, `<clipPath id="end">${box(0, 0, 64, 44, 22, '')}</clipPath><g clip-path="url(#end)"><rect width="64" height="44" fill="url(#bar-yellow)"/><rect y="3" width="64" height="17" fill="#fff" opacity=".38"/></g>`, [24, 0, 24, 0]),
  Field: picture(64, 64, `${hollow(0, 0, 64, 64, 16)}${box(1.5, 1.5, 61, 61, 14.5, 'fill="none" stroke="url(#gold)" stroke-width="3"')}`, 20),
  ToggleOff: toggle(false), ToggleOn: toggle(true),
  SwitchOff: lever(false), SwitchOn: lever(true),
  Knob: picture(64, 64, `${roundPlate(64, 'violet')}${circle(32, 29, 9, 'fill="#fff4d0"')}`, undefined, [5, 8, 5, 2]),
  ScrollBar: picture(8, 32, box(1, 1, 6, 30, 3, `fill="${lilac}" opacity=".75"`), [2, 6, 2, 6]),
  Badge: picture(48, 50, `${box(4, 6, 40, 40, 20, `fill="${ink}" opacity=".5"`)}${box(4, 4, 40, 40, 20, 'fill="#e8273f" stroke="#fff" stroke-width="3.5"')}`, [23, 25, 23, 23], [4, 6, 4, 4]),
  New: picture(84, 48, `<g transform="rotate(-6 42 24)">${box(8, 8, 68, 32, 16, 'fill="#e8273f" stroke="#fff" stroke-width="3"')}${words('NEW', 42, 31.2, 20, { edgeWidth: 0 })}</g>`),
  Plus: picture(50, 50, `${roundPlate(50, 'orange')}${cross(25, 22, 10)}`, undefined, [5, 8, 5, 2]),
};
