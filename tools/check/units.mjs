import { readFileSync } from 'node:fs';
import { padded, idsOf } from './tables.mjs';

export function units(world, fault) {
  const skills = new Map(world.skill.map((row) => [row.skill_id, row]));
  const byId = new Map(world.charactercard.map((row) => [row.character_card_id, row]));
  const tables = idsOf(world.evolutionitem, 'evolution_item_id');
  for (const row of world.charactercard) {
    const wrong = (what) => fault(`charactercard ${row.character_card_id}: ${what}`);
    const between = (name, first, last) => !(row[name] >= first && row[name] <= last) && wrong(`${name} is ${row[name]}`);
    between('character_rarity', 1, 5);
    between('character_region', 1, 5);
    between('character_category', 1, 3);
    between('character_level_max', 2, 99);
    for (const name of ['skill_id1', 'skill_id2', 'skill_id3', 'skill_id4', 'skill_id_leader'])
      if (row[name] && !skills.has(row[name])) wrong(`there is no skill ${row[name]}`);
    if (row.skill_id_leader && skills.get(row.skill_id_leader)?.skill_type !== 2) wrong('its leader skill is one that a hand fires');
    for (const value of ['hp', 'atk']) if (row[`character_${value}_max`] < row[`character_${value}_init`]) wrong(`${value} falls`);
    if (Boolean(row.sell_gold) === Boolean(row.base_sell_gold)) wrong('has no price, or two');
    if (row.evolution_item_id && !tables.has(row.evolution_item_id)) wrong(`there is no evolutionitem ${row.evolution_item_id}`);
    if (!row.character_card_id_evolution) continue;
    const target = byId.get(row.character_card_id_evolution);
    if (!target) wrong(`becomes ${row.character_card_id_evolution}, which does not exist`);
    else if (target.character_personal_id !== row.character_personal_id || target.character_evolution <= row.character_evolution)
      wrong(`becomes ${target.character_card_id}, which is no later form of it`);
  }
  // The first battle, and the opponents when nobody else says who fights.
  for (const id of [1001107, 1002107, 1003107, 1004107, 1005107, 1019, 1024, 4011, 3013, 5024])
    if (!byId.has(id)) fault(`charactercard: there must be a unit ${id}`);
  for (const id of [1001107, 1002107, 1003107, 1004107, 1005107])
    if (byId.get(id)?.character_level_max < 60) fault(`charactercard ${id}: fights at level 60`);
}

// The first of a unit's skills that three cards fit fires with them, or waits for a fourth. Hands are written as in
// SkillBase::HandsOf: a colour, and how the numbers follow.
const relations = { 0: ['000'], 1: ['011'], 2: ['022'], 3: ['033'], 4: ['011', '022', '033'] };
const handsOf = ({ skill_activate_color: colour, skill_activate_card: cards }) =>
  (relations[cards] ?? [cards.slice(0, 3)]).map((numbers) => ({ colour, numbers }));
const takes = (first, later) =>
  (first.colour === 0 || first.colour === later.colour || (first.colour === 6 && later.colour > 0)) &&
  (first.numbers === '000' || first.numbers === later.numbers);

export function hands(world, fault) {
  const skills = new Map(world.skill.map((row) => [row.skill_id, row]));
  for (const row of world.charactercard) {
    const earlier = [];
    for (const number of [1, 2, 3, 4]) {
      const skill = skills.get(row[`skill_id${number}`]);
      if (skill?.skill_type !== 1) continue;
      const own = handsOf(skill);
      if (own.every((hand) => earlier.some((first) => takes(first, hand))))
        fault(`charactercard ${row.character_card_id}: ${skill.skill_name} never fires, as an earlier skill takes its hand`);
      earlier.push(...own);
    }
  }
}

// The kinds that the game knows, from its own table: what applies each, which words tell of it, what chooses.
const source = (file) => readFileSync(new URL(`../../src/battle/skills/${file}`, import.meta.url), 'utf8');
const numbers = new Map([...source('SkillBase.h').matchAll(/(\w+) = (\d{4})\b/g)].map(([, name, number]) => [name, Number(number)]));
const kinds = new Map(
  [...source('SkillBase.cpp').matchAll(/^ +\{(\w+), \{([^}]+)\}\},$/gm)].map(([, name, row]) => [numbers.get(name), row]),
);
const isFired = (kind) => kind % 1000 < 100;
const unfit = [2022, 5009, 6002, 6011, 6108, 6111]; // kinds.js says why

export function skills(world, fault) {
  for (const row of world.skill) {
    const wrong = (what) => fault(`skill ${row.skill_id}: ${what}`);
    const isActive = row.skill_type === 1;
    if (!kinds.has(row.skill_kind) || isFired(row.skill_kind) !== isActive || unfit.includes(row.skill_kind))
      wrong(`kind ${row.skill_kind} is not known, or not of type ${row.skill_type}`);
    if (isActive && !kinds.get(row.skill_kind)?.includes('Words::')) wrong(`kind ${row.skill_kind} has no words in SkillBase.cpp`);
    if (row.skill_kind === 1102 && row.skill_activate_color !== 1) wrong('strengthens red units only');
    if (!(isActive ? /^(\d|\d{3,4})$/ : /^$/).test(row.skill_activate_card)) wrong(`is fired by the hand "${row.skill_activate_card}"`);
    // A shot with a full gauge takes the values of the next level.
    const needed = row.skill_level_max + (isActive ? 1 : 0);
    const levels = world.skilleffect.filter((effect) => effect.skill_effect_id === row.skill_effect_id).map((effect) => effect.skill_level);
    if (levels.length < needed || levels.some((level, i) => level !== i + 1))
      wrong(`has values for the levels ${levels}, not for 1 to ${needed}`);
    const steps = new Set(
      world.skilllevelup.filter((step) => step.skill_levelup_id === row.skill_levelup_id).map((step) => step.skill_level),
    );
    for (let level = 1; level < row.skill_level_max; ++level) if (!steps.has(level)) wrong(`has no chance to leave level ${level}`);
  }
  for (const row of world.skilllevelup)
    if (!(row.skill_levelup_denominator > 0))
      fault(`skilllevelup ${row.skill_levelup_id}: a chance out of ${row.skill_levelup_denominator}`);
}

// What a text says at a level: the client works out its sums from left to right, and cuts off what is no whole number.
function textAt(text, { skill_effect_param1: first, skill_effect_param2: second }) {
  const count = { '+': (a, b) => a + b, '-': (a, b) => a - b, '*': (a, b) => a * b, '/': (a, b) => a / b };
  const sumOf = (parts) =>
    parts.reduce((sum, [, sign, part]) => count[sign || '+'](sum, { $1: first, $2: second }[part] ?? Number(part)), 0);
  return text.replace(/\[(\$.*?)\]/g, (_, sum) => sumOf([...sum.matchAll(/([-+*/]?)(\$1|\$2|\d+)/g)]));
}

// How much of its two values a skill can use in a battle: the chance of a card can't fall below 0, and a side has five units.
const most = [
  [[2015, 2016, 2017, 2018, 2019, 2020, 2108, 2109, 2110, 2111, 2112, 2113], [2000]],
  [[2021, 2114], [12000]],
  [[3002, 3005, 3006, 3007, 3101, 3102, 6004, 6005, 6012, 6102], [5]],
  [[5001, 5003, 5004, 5006, 5007, 5101, 5102, 5103, 6001, 6003, 6107], [1000]],
  [[5008], [Infinity, 5]],
  [[6101], [Infinity, 3]],
];

// A level costs scrolls and gold, and a full gauge is long in filling.
export function steps(world, fault) {
  const texts = new Map(world.skillText.map((row) => [Number(row.skill_id), row.skill_description1]));
  for (const row of world.skill) {
    const [first = Infinity, second = Infinity] = most.find(([kinds]) => kinds.includes(row.skill_kind))?.[1] ?? [];
    const levels = world.skilleffect.filter((effect) => effect.skill_effect_id === row.skill_effect_id);
    const told = levels.map((level) => textAt(texts.get(row.skill_id) ?? '', level));
    const used = levels.map((level) => `${Math.min(level.skill_effect_param1, first)} ${Math.min(level.skill_effect_param2, second)}`);
    for (let i = 0; i < levels.length; ++i) {
      const level = i < row.skill_level_max ? `level ${i + 1}` : 'a full gauge at its highest level';
      if (/\d\.\d/.test(told[i])) fault(`skill ${row.skill_id}: the game cuts off what "${told[i]}" says of ${level}`);
      if (i > 0 && (told[i] === told[i - 1] || used[i] === used[i - 1])) fault(`skill ${row.skill_id}: gains nothing by ${level}`);
    }
  }
}

export function texts(world, fault) {
  const look = (rows, texts, idName, table) => {
    const known = new Set(texts.map((text) => Number(text[idName])));
    for (const row of rows) if (!known.has(row[idName])) fault(`${table}: no text for ${row[idName]}`);
    if (known.size !== texts.length) fault(`${table}: two texts for one ${idName}`);
    for (const text of texts) {
      for (const part of Object.values(text)) {
        if (typeof part !== 'string') fault(`${table} ${text[idName]}: a member is no text`);
        else if (/[[\]{}]/.test(part.replace(/\[\$[12]([-+*/](\$[12]|\d+))*\]/g, '')) || /\/0+\D/.test(part))
          fault(`${table} ${text[idName]}: "${part}" has brackets that stand for no value`);
      }
    }
  };
  look(world.skill, world.skillText, 'skill_id', 'skill_text');
  look(world.item, world.itemText, 'item_id', 'item_text');
}

// How many variations each kind of voice has: of a unit in its first form, and of a grown one.
const voices = {
  1: [3, 4],
  2: [1, 2],
  3: [3, 4],
  4: [3, 3],
  5: [1, 1],
  6: [1, 2],
  7: [1, 1],
  8: [3, 4],
  9: [3, 4],
  10: [5, 5],
  11: [1, 1],
};

export function unitFiles(world, fault) {
  const missing = new Set();
  const need = (file) => !world.files.has(`CharaCard/${file}`) && missing.add(file);
  for (const row of world.charactercard) {
    const [image, unit, voice] = [row.image_id, row.character_card_id, row.voice_id].map(padded);
    const isDrawn = ['s', row.image_id === 5 ? 'm_dammy' : 'm', 'l', 'c'].every((size) =>
      world.files.has(`CharaCard/chara${image}/image/image${image}_${size}.png`),
    );
    if (!isDrawn)
      fault(`charactercard ${row.character_card_id}: ${row.character_name_short} has no line in content/look/characters/recipes.mjs`);
    if (!(row.voice_id > 0)) continue;
    for (const part of ['01', '02']) need(`chara${unit}/text/${unit}_${part}.txt`);
    for (const [kind, counts] of Object.entries(voices))
      for (let i = 0; i < counts[row.character_evolution > 0 ? 1 : 0]; ++i)
        need(`chara${voice}/voice/${voice}_${kind.padStart(2, '0')}_${i}.wav`);
  }
  for (const queen of [21000, 22000, 23000, 24000, 25000]) {
    need(`chara${queen}/image/image${queen}_l.png`);
    need(`chara${queen}/voice/n${queen}_006.wav`);
  }
  for (const queen of [20001, 21000, 22000, 23000, 24000, 25000, 26000])
    for (const line of [3, 4, 5]) need(`chara${queen}/voice/n${queen}_00${line}.wav`);
  for (const file of missing) fault(`CharaCard/${file} is missing`);
}

export function itemPictures({ item, itemSprites }, fault) {
  for (const id of [3, 4, 5, 9, ...idsOf(item, 'item_id')])
    if (!itemSprites.has(`item_${id}`)) fault(`item ${id}: no picture in the atlas`);
}
