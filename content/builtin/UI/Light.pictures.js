import { around, attributes, circle, picture, rays, soft, tips } from '#look';

// Lights that effects are made of: white ones take the colour of their image.
const glow = (size) => picture(size, size, circle(size / 2, size / 2, size / 2 - 1, 'fill="url(#spark)"'));

export default {
  Spark: glow(64),
  Star: picture(64, 64, `${circle(32, 32, 22, 'fill="url(#spark)" opacity=".8"')}${tips(32, 32, 30, 4, 0.12, 'fill="#fff"')}`),
  Twinkle: picture(96, 96, `${circle(48, 48, 46, 'fill="url(#spark)"')}${tips(48, 48, 21, 4, 0.2, 'fill="#fff"')}`),
  Glow: picture(256, 256, soft(128, 128, 126, 126, '#ffffff', 1)),
  Rays: picture(512, 512, rays(256, 256, 254, 20, 0.8)),
  Ring: picture(256, 256, `<defs>${around('ring', [0, '#fff', 0], [0.7, '#fff', 0], [0.86, '#fff', 0.9], [0.9, '#fff', 0.95], [1, '#fff', 0])}</defs>${circle(128, 128, 126, 'fill="url(#ring)"')}`),
  Orb: picture(96, 96, `${soft(48, 48, 46, 46, attributes.purple[0], 0.9)}${circle(48, 48, 14, 'fill="#fff"')}`),
};
