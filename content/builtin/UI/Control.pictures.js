import { box, circle, hollow, icon, ink, picture, roundPlate, words } from '#look';

// The bar inside a gauge, lit from above.
const bar = (colour) => picture(32, 22, `${box(0, 0, 32, 22, 11, `fill="url(#bar-${colour})"`)}${box(3, 2, 26, 8, 4, 'fill="#fff" opacity=".42"')}`, [12, 10, 12, 10]);
const knob = (x, y, radius) => `${circle(x, y + 3, radius, `fill="${ink}" opacity=".5" filter="url(#blur-2)"`)}${circle(x, y, radius, 'fill="url(#gold)"')}
${circle(x, y, radius * 0.84, 'fill="#fffaf0"')}${circle(x, y + radius * 0.16, radius * 0.62, 'fill="#d9cdf5" opacity=".7"')}`;
// The knob stays inside its track, so that the look for "on" covers the one for "off".
const toggle = (fill, line, x) => picture(96, 56, `${box(2, 5, 92, 46, 23, `fill="${fill}" stroke="${line}" stroke-width="3"`)}${box(10, 9, 76, 13, 6.5, `fill="${ink}" opacity=".28"`)}${knob(x, 27.5, 18.5)}`);

export default {
  Gauge: picture(40, 30, `${box(1.5, 1.5, 37, 27, 13.5, `fill="${ink}" stroke="url(#gold)" stroke-width="3"`)}`, 14),
  Hp: bar('red'),
  Mp: bar('blue'),
  Ap: bar('green'),
  Experience: bar('yellow'),
  Progress: bar('purple'),
  Field: picture(56, 64, `${box(2, 2, 52, 60, 14, 'fill="#fbf8ff"')}${box(4, 4, 48, 10, 8, 'fill="#3a2a6b" opacity=".16"')}${box(2, 2, 52, 60, 14, 'fill="none" stroke="url(#gold)" stroke-width="3.5"')}`, 20),
  ToggleOff: toggle('#1a1233', '#8079a3', 25),
  ToggleOn: toggle('url(#bar-green)', 'url(#gold)', 71),
  CheckOff: picture(48, 48, hollow(2, 2, 44, 44, 10, '#e0d4ff')),
  CheckOn: picture(48, 48, `${box(3, 3, 42, 42, 10, 'fill="url(#orange)" stroke="url(#gold)" stroke-width="3"')}${icon('check-mark', 8, 7, 32, '#fff')}`),
  SliderTrack: picture(32, 18, box(1, 1, 30, 16, 8, `fill="${ink}" stroke="#8d7ad0" stroke-width="2"`), [12, 8, 12, 8]),
  SliderFill: picture(32, 18, `${box(1, 1, 30, 16, 8, 'fill="url(#bar-yellow)"')}${box(5, 3, 22, 5, 2.5, 'fill="#fff" opacity=".5"')}`, [12, 8, 12, 8]),
  Knob: picture(52, 56, knob(26, 26, 23)),
  ScrollTrack: picture(12, 32, box(3, 1, 6, 30, 3, `fill="${ink}" opacity=".7"`), [2, 8, 2, 8]),
  ScrollBar: picture(12, 32, box(1, 1, 10, 30, 5, 'fill="url(#gold)"'), [2, 10, 2, 10]),
  Badge: picture(44, 44, `${circle(22, 24, 18, `fill="${ink}" opacity=".5" filter="url(#blur-2)"`)}${circle(22, 21, 18, 'fill="#e8273f" stroke="#fff" stroke-width="3"')}`, [21, 21, 21, 21]),
  New: picture(76, 34, `${box(2, 3, 72, 28, 14, 'fill="#e8273f" stroke="#fff" stroke-width="2.5"')}${words('NEW', 38, 24.5, 20, { edgeWidth: 0 })}`),
  Plus: picture(48, 48, `${roundPlate(48, 'orange', { ring: 2.5 })}<path d="M24 12 V30 M15 21 H33" stroke="#fff" stroke-width="5" stroke-linecap="round"/>`),
};
