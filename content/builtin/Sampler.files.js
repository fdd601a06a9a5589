// All units as the game shows them: faces, cards, and some at full size. Look here after a change to how they are drawn.
import { attributes } from '#look';
import { countries } from '../world/colours.js';
import { units } from '../world/units.js';

const signs = Object.keys(attributes).map((colour) => colour[0].toUpperCase() + colour.slice(1));
const rarities = ['N', 'R', 'SR', 'SSR', 'UR'];
const ofCountry = (colour) => units.filter((unit) => unit.colour === colour);

const face = (unit) => ({ from: 'Icon/Unit', SampleUnit: { unit: unit.id, rarity: rarities[unit.rarity - 1], status: unit.name } });
const card = (unit) => ({
  from: 'Icon/Card', children: [
    { name: 'View', children: [{ name: 'Unit', SampleUnit: { unit: unit.id, size: 'm' } }] }, { name: 'Frame', Image: { sprite: `UI/Card/Frame${rarities[unit.rarity - 1]}` } },
    { name: 'Colour', Image: { sprite: `UI/Sign/${signs[unit.colour - 1]}` } }, { name: 'Cost', active: false }, { name: 'Level', Text: { text: unit.name, size: 20 } },
  ],
});
const plain = (id, size) => ({ Image: { takesTouches: false }, SampleUnit: { unit: id, size } });

const page = (drawAll) => ({
  rect: {}, Canvas: {}, children: [
    { from: 'Back/Night' },
    { name: 'List', from: 'Control/List', rect: { anchor: 'fill', margins: [0, 0, 0, 118] }, children: [{ name: 'View', children: [{
      name: 'Content', VerticalLayout: { spacing: 14, padding: [0, 20, 0, 30] },
      children: countries.flatMap((country, i) => [{ from: 'Sampler/Section', children: [{ name: 'Text', Text: { text: country } }] }, ...drawAll(i + 1)]),
    }] }] },
    { from: 'Sampler/Pages' },
  ],
});
const grid = (cell, children) => ({ rect: { anchor: 'fill top' }, GridLayout: { cell, spacing: [7, 14], align: [0.5, 1] }, ContentSizeFitter: {}, children });

export default {
  'Units.scene': page((colour) => [grid([124, 124], ofCountry(colour).map(face))]),
  'Cards.scene': page((colour) => [grid([132, 158], ofCountry(colour).map(card))]),
  'Figures.scene': page((colour) => {
    const [first, grown] = ofCountry(colour);
    return [grid([226, 268], [first.id, grown.id, 20000 + colour * 1000].map((id) => plain(id, 'l'))), grid([600, 260], [first, grown].map((unit) => plain(unit.id, 'c')))];
  }),
};
