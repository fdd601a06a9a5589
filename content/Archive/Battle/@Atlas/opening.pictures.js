import { attributes, colours, country, ink, inset, picture, rays, soft } from '#look';

// What lies behind the two leaders who meet: each one's own country, and a darker place for the words beside the figure.
function half(colour, isAbove) {
  const [light, middle, dark] = attributes[colour];
  const [x, y, wordsX] = isAbove ? [500, 650, 120] : [220, 290, 610];
  return picture(720, 960, `${inset(country(colour), -120, isAbove ? -4 : -226, 960)}<rect width="720" height="960" fill="${dark}" opacity=".5"/>${soft(360, y, 560, 420, middle, 0.75)}
${rays(x, y, 800, 30, 0.3)}${soft(x, y, 300, 300, light, 0.8)}${soft(wordsX, isAbove ? 676 : 304, 330, 200, ink, 0.7)}`);
}
// The same for a wide window, in half the size: 2276 x 960 of the canvas.
function wideHalf(colour, isAbove) {
  const [light, middle, dark] = attributes[colour];
  const [x, y, wordsX] = isAbove ? [639, 325, 449] : [499, 145, 694];
  return picture(1138, 480, `${inset(country(colour), 0, isAbove ? -333 : -597, 1138)}<rect width="1138" height="480" fill="${dark}" opacity=".5"/>${soft(569, y, 700, 210, middle, 0.75)}
${rays(x, y, 760, 30, 0.3)}${soft(x, y, 150, 150, light, 0.8)}${soft(wordsX, isAbove ? 338 : 152, 165, 100, ink, 0.7)}`);
}
export default Object.fromEntries(colours.flatMap((colour, i) => [
  [`above${i + 1}`, half(colour, true)], [`below${i + 1}`, half(colour, false)], [`wideAbove${i + 1}`, wideHalf(colour, true)], [`wideBelow${i + 1}`, wideHalf(colour, false)],
]));
