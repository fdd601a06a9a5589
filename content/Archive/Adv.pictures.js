import { battle, country, gacha, home, inMoods, personFigure, story } from '#look';
import { colours } from '../world/colours.js';
import { places } from '../world/story/rules.js';
import { figures } from '../world/story/stories.js';

const others = { home, gacha, arena: () => battle('red') };
const place = (name) => (colours.includes(name) ? country(name) : (others[name]?.() ?? story(name)));

// Each is drawn by a function, so that the packer can share them out.
export default Object.fromEntries([
  ...places.map((name) => [`Place/${name}`, () => place(name)]),
  // Units and queens have their pictures in other places, too.
  ...[...figures].filter(([file]) => !file.startsWith('/')).map(([file, { picture, moods }]) => [file, () => inMoods((mood) => personFigure(picture, mood), moods)]),
]);
