// Five of the nine lights burn. Turned by one ninth again and again, they run around the ring.
import { circle, ink, picture, polar } from '#look';

const [middle, radius] = [46, 30];
const colours = ['#ff6f6f', '#6fc8ff', '#fff08a', '#7df09a', '#d9a0ff'];
const light = (i) => {
  const [x, y] = polar(middle, middle, radius, i / 9);
  return i < colours.length
    ? `${circle(x, y, 12.6, 'fill="url(#spark)" opacity=".8"')}${circle(x, y, 5.7, `fill="${colours[i]}" stroke="#fff" stroke-width="1.5"`)}`
    : circle(x, y, 4.8, `fill="${ink}" stroke="#a895ea" stroke-width="2"`);
};

export default picture(92, 92, `${circle(middle, middle, radius, 'fill="none" stroke="url(#gold)" stroke-width="3" opacity=".7"')}${Array.from({ length: 9 }, (_, i) => light(i)).join('')}`);
