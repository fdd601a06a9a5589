import { box, inEachColour, ink, picture, rays } from '#look';

const [width, height] = [240, 320];
const back = (colour) => picture(width, height, `<clipPath id="card-${colour}">${box(3, 3, width - 6, height - 6, 17, '')}</clipPath>
<g clip-path="url(#card-${colour})"><rect width="${width}" height="${height}" fill="url(#back-${colour})"/>${rays(120, 130, 270, 16, 0.16)}<rect y="246" width="${width}" height="74" fill="${ink}" opacity=".55"/>
<rect y="246" width="${width}" height="1.5" fill="url(#gold)" opacity=".8"/></g>`);

// A unit's card from back to front: the attribute's light, the unit, the frame.
export default {
  ...inEachColour('Back', back),
  Frame: picture(width, height, `${box(5, 5, width - 10, height - 10, 16, `fill="none" stroke="${ink}" stroke-opacity=".7" stroke-width="10"`)}
${box(5, 5, width - 10, height - 10, 16, 'fill="none" stroke="url(#gold)" stroke-width="8"')}${box(10, 10, width - 20, height - 20, 12, 'fill="none" stroke="#fff" stroke-opacity=".25" stroke-width="1.5"')}`, 40),
};
