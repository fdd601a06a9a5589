import { colours } from '../look/palette.js';

// The lists of the battle's pictures, by the ids under which code asks for them. A row without an id names a folder.
const table = (rows) => [['ID', 'path'], ...rows].map((row) => row.join(',')).join('\n');
const many = (count, row, from = 1) => Array.from({ length: count }, (_, i) => row(i + from));
const two = (no) => String(no).padStart(2, '0');

const cards = [
  ['', '/Archive/Battle/@Atlas/cards'], ...colours.flatMap((colour) => many(9, (no) => [`ID_${colour[0].toUpperCase()}_${two(no)}`, `${colour}_${no}.png`])),
  ['', '/Archive/Battle/@Atlas/mark'], ...['Bomb', 'Poison', 'Trap', 'Trap', 'Up', 'Down', 'Wall', 'Release'].map((mark, i) => [`ID_S_${two(i + 1)}`, `${mark}.png`]),
];

// A complete circle by what it is: one number, one colour, a run; in no colour first.
const flashes = [['common', ...colours], colours, ['common', ...colours]].flat();
const parts = [
  ['', '/Archive/Battle/@Atlas/circle'],
  ...many(5, (colour) => [['', 'coin'], ['_01', 'ripple'], ['_02', 'flash']].map(([layer, name]) => [`ID_MC_PARTS_${two(colour)}${layer}`, `${name}${colour}.png`])).flat(),
  ...many(11, (no) => [`ID_MC_${no}`, `number${no}.png`], 0), ...many(10, (no) => [`ID_MC_HINT_${no}`, `next${no}.png`], 0),
  ...many(5, (colour) => [`ID_PART_${two(colour)}`, `floor${colour}.png`]),
  ['', '/Archive/Battle/@Atlas/complete'],
  ...[3, 4].flatMap((count) => flashes.map((name, i) => [`ID_CP${count}_${two(i + 1)}`, `${name}.png`])), ...colours.map((colour, i) => [`ID_SUIT_${two(i + 1)}`, `suit_${colour}.png`]),
  ['', '/Archive/Battle/@Atlas/mark'],
  ...['Bomb', 'Poison', 'Trap', 'Trap', 'Up', 'Down', 'Wall', 'Release'].map((mark, i) => [`ID_SPC_${two(i + 1)}`, `${mark}.png`]),
  ...['Up', 'Down', 'Down', 'Poison', 'Bomb', 'Wall', 'Trap', 'Release', 'NoHeal', 'NoRelease'].map((mark, i) => [`ID_STATE_ICON${two(i + 1)}`, `${mark}.png`]),
  ['', '/Archive/Battle/@Animation/UI/Reach'], ...many(6, (kind) => [`ID_EFFECT_REACH${two(kind)}`, `Effect_reach${two(kind)}.anim`], 0),
];

export default { 'cards_list.csv.txt': table(cards), 'battle_parts_list.csv.txt': table(parts) };
