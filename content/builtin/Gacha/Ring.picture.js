import { attributes, circle, colours, picture, polar, tips } from '#look';

// The gate is open: its nine lights shine around whoever comes.
const [size, radius] = [800, 318];
const lights = Array.from({ length: 9 }, (_, i) => {
  const [x, y] = polar(size / 2, size / 2, radius, i / 9);
  return `${circle(x, y, 58, 'fill="url(#spark)"')}${tips(x, y, 30, 4, 0.4, `fill="${attributes[colours[i % 5]][0]}" stroke="#fff" stroke-width="3"`)}`;
});
export default picture(size, size, `${circle(size / 2, size / 2, radius, 'fill="none" stroke="url(#gold)" stroke-width="16"')}${circle(size / 2, size / 2, radius + 24, 'fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="3"')}${lights.join('')}`);
