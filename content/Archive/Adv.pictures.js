import { country, gacha, home, story, storyFigure } from '#look';
import { colours } from '../world/colours.js';
import { places } from '../world/story/rules.js';
import { pictures } from '../world/story/stories.js';

const others = { home, gacha };
const place = (name) => (colours.includes(name) ? country(name) : (others[name]?.() ?? story(name)));

// Each is drawn by a function, so that the packer can share them out.
export default Object.fromEntries([
  ...places.map((name) => [`Place/${name}`, () => place(name)]),
  ...[...pictures].filter(([file]) => !file.startsWith('/')).map(([file, who]) => [file, () => storyFigure(who)]), // others have their pictures with the units
]);
