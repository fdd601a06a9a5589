import { attributes, circle, ink, picture, polar, soft, tips } from '#look';

// The ring of lights that go out while an opponent is looked for.
const lit = ([bright, middle]) => picture(180, 180, `${soft(90, 90, 88, 88, bright, 0.9)}${circle(90, 90, 34, `fill="${middle}" stroke="url(#gold)" stroke-width="7"`)}${tips(90, 90, 24, 4, 0.36, 'fill="#fff"')}`);

// A little more than a 36th of the ring, so that no gap shows between two.
const band = (radius, width, more) => {
  const [near, far] = [radius - width / 2, radius + width / 2];
  const at = (distance, turns) => polar(25, 282, distance, turns).join(' ');
  return `<path d="M${at(far, -0.0142)} A${far} ${far} 0 0 1 ${at(far, 0.0142)} L${at(near, 0.0142)} A${near} ${near} 0 0 0 ${at(near, -0.0142)}Z" ${more}/>`;
};

export default {
  ...Object.fromEntries(Object.values(attributes).map((tones, i) => [`Light${i + 1}`, lit(tones)])),
  Out: picture(72, 72, `${circle(36, 36, 28, `fill="${ink}" fill-opacity=".85" stroke="#8d82b4" stroke-width="5"`)}${tips(36, 36, 13, 4, 0.36, 'fill="#6d6392"')}`),
  Track: picture(560, 560, `${circle(280, 280, 252, `fill="${ink}" fill-opacity=".4" stroke="${ink}" stroke-opacity=".8" stroke-width="34"`)}${circle(280, 280, 208, 'fill="none" stroke="#c9b8ff" stroke-opacity=".45" stroke-width="2.5"')}`),
  Arc: picture(50, 60, `${band(252, 36, 'fill="#fff0b0" opacity=".35" filter="url(#blur-5)"')}${band(252, 16, 'fill="#f2cf78"')}${band(256, 4, 'fill="#fff6d0"')}`),
};
