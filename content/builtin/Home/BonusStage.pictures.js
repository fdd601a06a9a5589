import { country, inEachColour, inset, picture, rays, story } from '#look';

// Where the rewards of a stamp card are handed over.
const stage = (place) => picture(648, 412, `${inset(place, -156, -560, 960)}<rect width="648" height="412" fill="#0a0618" opacity=".25"/>${rays(438, 188, 470, 24, 0.3)}`);

export default { ...inEachColour('', (colour) => stage(country(colour))), Start: stage(story('shipDeck')) };
