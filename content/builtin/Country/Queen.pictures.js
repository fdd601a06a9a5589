import { box, colours, inEachColour, ink, inset, picture, queenPortrait } from '#look';

// The queens, as cards without a frame.
const [x, y, width, height] = [28, 22, 496, 620];
export default inEachColour('', (colour) => picture(width + 56, height + 56, `<clipPath id="card">${box(x + 2, y + 2, width - 4, height - 4, 26, '')}</clipPath>${box(x - 4, y + 6, width + 8, height + 8, 30, `fill="${ink}" opacity=".6" filter="url(#blur-12)"`)}
<g clip-path="url(#card)">${inset(queenPortrait(colours.indexOf(colour) + 1), x, y, width)}</g>`, undefined, [28, 34, 28, 22]));
