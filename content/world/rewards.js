import { itemNamed, items } from './items.js';
import { unitOf, units } from './units.js';

// What a player can be given: "魔宝珠 5", "ゴールド 300", "称号 12", an item's name or a unit's, with a number when it is more than one.
export function reward(text) {
  const [name, number = '1'] = text.split(' ');
  const of = (type, id, count = Number(number)) => ({ item_type: type, item_id: id, item_num: count });
  if (name === '魔宝珠') return of(9, 0);
  if (name === 'ゴールド') return of(3, 0);
  if (name === '称号') return of(4, Number(number), 1);
  if (items.some((item) => item.name === name)) return of(2, itemNamed(name));
  return of(1, unitNamed(name).id);
}
export const rewards = (...texts) => texts.map(reward);

// A character by its short name: the first form, or with "+" the grown one.
export function unitNamed(name) {
  if (name.endsWith('+')) return unitOf.get(unitNamed(name.slice(0, -1)).evolution);
  const unit = units.find((each) => each.name === name);
  if (!unit) throw new Error(`there is no unit or item "${name}"`);
  return unit;
}
