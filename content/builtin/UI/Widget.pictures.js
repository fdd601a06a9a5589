import { box, circle, ink, picture } from '#look';

export default {
  // The dots below pages.
  Dot: picture(24, 24, circle(12, 12, 6.5, `fill="${ink}" stroke="#a895ea" stroke-width="2"`)),
  DotFront: picture(24, 24, `${circle(12, 12, 11, 'fill="#ffc44d" opacity=".35" filter="url(#blur-2)"')}${circle(12, 12, 8.5, 'fill="url(#gold)"')}${circle(12, 12, 5.5, 'fill="#fffaf0"')}`),
  // A choice among several that can be on together.
  Choice: picture(64, 64, `${box(2, 2, 60, 60, 14, `fill="${ink}" fill-opacity=".75" stroke="#8079a3" stroke-width="2.5"`)}`, 20),
  ChoiceOn: picture(64, 64, `${box(2, 2, 60, 60, 14, 'fill="url(#violet)" stroke="url(#gold)" stroke-width="3.5"')}${box(7, 7, 50, 20, 10, 'fill="url(#gloss)"')}`, 20),
};
