import { heroes, padded, shadows, units } from '../world/units.js';

// What the album tells of a unit, and the unit's own words.
export default Object.fromEntries([...units, ...heroes, ...shadows].flatMap(({ id, story, words }) => {
  const number = padded(id);
  return [[`chara${number}/text/${number}_01.txt`, story], [`chara${number}/text/${number}_02.txt`, words]];
}));
