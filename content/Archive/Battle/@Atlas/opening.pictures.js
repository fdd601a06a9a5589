import { attributes, colours, country, ink, inset, picture, rays, soft } from '#look';

// What lies behind the two leaders who meet: each one's own country, and a darker place for the words beside the figure.
function half(colour, isAbove) {
  const [light, middle, dark] = attributes[colour];
  const [x, y, wordsX] = isAbove ? [500, 650, 120] : [220, 290, 610];
  return picture(720, 960, `${inset(country(colour), -120, isAbove ? -4 : -226, 960)}<rect width="720" height="960" fill="${dark}" opacity=".5"/>${soft(360, y, 560, 420, middle, 0.75)}
${rays(x, y, 800, 30, 0.3)}${soft(x, y, 300, 300, light, 0.8)}${soft(wordsX, isAbove ? 676 : 304, 330, 200, ink, 0.7)}`);
}
export default Object.fromEntries(colours.flatMap((colour, i) => [[`above${i + 1}`, half(colour, true)], [`below${i + 1}`, half(colour, false)]]));
