import { country, inEachColour } from '#look';
export default inEachColour('', country);
