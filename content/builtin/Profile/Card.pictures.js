import { attributes, box, country, inEachColour, ink, inset, picture, soft } from '#look';

// The player's card, in front of the player's country.
const [x, y, width, height] = [16, 11, 688, 318];
export default inEachColour('', (colour) => {
  const [light, , dark] = attributes[colour];
  return picture(width + 32, height + 32, `<clipPath id="card">${box(x, y, width, height, 22, '')}</clipPath>${box(x, y + 5, width, height, 22, `fill="${ink}" opacity=".5" filter="url(#blur-5)"`)}
<g clip-path="url(#card)">${inset(country(colour), x - 136, y - 448, 960)}<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${dark}" opacity=".45"/>${soft(x + 118, y + 132, 190, 200, light, 0.8)}</g>
${box(x + 1.5, y + 1.5, width - 3, height - 3, 21, `fill="none" stroke="${light}" stroke-opacity=".8" stroke-width="3"`)}`, undefined, [16, 21, 16, 11]);
});
