import { attributes, inEachColour, picture, soft } from '#look';

// The light of a country, behind its queen.
export default inEachColour('', (colour) => picture(700, 840, soft(350, 420, 350, 420, attributes[colour][0], 0.7)));
