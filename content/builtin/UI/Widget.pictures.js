import { circle, ink, lilac, picture } from '#look';


export default {
  // The dots below pages.
  Dot: picture(24, 24, circle(12, 12, 6, `fill="${ink}" stroke="${lilac}" stroke-width="2"`)),
  DotFront: picture(24, 24, circle(12, 12, 8, 'fill="url(#gold)"')),
};
