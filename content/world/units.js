import { readFileSync } from 'node:fs';
import { colours } from './colours.js';
import { leaderSkillOf, skillNamed } from './skills.js';
import { pitches, voices } from './voices.js';

const rarities = ['N', 'R', 'SR', 'SSR', 'UR'];

// HP and ATK at the first and the highest level, by rarity. Five units beat five alike in about twenty blows, at every stage.
const strength = [
  { level: 30, hp: [180, 800], attack: [50, 190], cost: 2, experience: 60, price: 10, lesson: 200, evolution: 0 },
  { level: 40, hp: [400, 1300], attack: [95, 310], cost: 4, experience: 120, price: 30, lesson: 500, evolution: 3000 },
  { level: 50, hp: [500, 1900], attack: [120, 450], cost: 7, experience: 300, price: 100, lesson: 1500, evolution: 12000 },
  { level: 60, hp: [600, 2600], attack: [145, 620], cost: 10, experience: 700, price: 300, lesson: 4000, evolution: 40000 },
  { level: 70, hp: [720, 3400], attack: [175, 810], cost: 14, experience: 1500, price: 800, lesson: 8000, evolution: 100000 },
];
const builds = { even: [1, 1], attack: [0.85, 1.18], guard: [1.22, 0.82], material: [0.2, 0.2] };
const grown = { levels: 10, strength: 1.25, cost: 2 };

// units/red.txt tells how a character is written down.
function readCharacters(colour) {
  const file = new URL(`units/${colours[colour - 1]}.txt`, import.meta.url);
  const lines = readFileSync(file, 'utf8').split('\n');
  const characters = [];
  for (const [i, line] of lines.entries()) {
    const fail = (what) => {
      throw new Error(`content/world/units/${colours[colour - 1]}.txt:${i + 1}: ${what}`);
    };
    if (line === '' || line.startsWith('#')) continue;
    if (/^\d/.test(line)) {
      const [number, name, rarity, build, throat, ...skills] = line.split(' ');
      const voice = throat + (number % pitches.length); // the same in all forms
      if (!rarities.includes(rarity)) fail(`there is no rarity "${rarity}"`);
      if (!builds[build]) fail(`there is no build "${build}"`);
      if (!voices[voice]) fail(`there is no voice "${throat}"`);
      if (skills.length > 4) fail('a unit has up to four skills');
      const skillIds = skills.map((skill) => {
        try {
          return skillNamed(skill);
        } catch (error) {
          return fail(error.message);
        }
      });
      characters.push({
        id: colour * 1000 + Number(number),
        colour,
        name,
        rarity: rarities.indexOf(rarity) + 1,
        build,
        voice,
        skills: skillIds,
        forms: [],
      });
      continue;
    }
    const [, title, story, words] = line.match(/^(\S+) (.*。)(「.*」)$/) ?? fail('a form is its title, its story and its words in 「」');
    if (characters.length === 0) fail('a form without a unit');
    characters.at(-1).forms.push({ title, story, words });
  }
  const [formless] = characters.filter(({ forms }) => forms.length === 0);
  if (formless) throw new Error(`content/world/units/${colours[colour - 1]}.txt: ${formless.name} has no form`);
  return characters;
}

// One unit for each form. The number of a grown one is higher by 100.
const unitsOf = (character) =>
  character.forms.map((form, stage) => ({
    ...character,
    ...form,
    stage,
    id: character.id + stage * 100,
    character: character.id,
    isMaterial: character.build === 'material',
    skills: stage + 1 < character.forms.length ? character.skills.slice(0, -1) : character.skills,
    evolution: stage + 1 < character.forms.length ? character.id + (stage + 1) * 100 : 0,
  }));

export const units = colours.flatMap((_, i) => readCharacters(i + 1)).flatMap(unitsOf);
export const padded = (id) => String(id).padStart(5, '0'); // as the files of a unit are named
export const imageOf = (id, size) => `chara${padded(id)}/image/image${padded(id)}_${size}`;
export const unitOf = new Map(units.map((unit) => [unit.id, unit]));

// The heroes that a new player commands in the first battle. They are lent, so no album has them.
export const heroes = [
  [1001107, 1102],
  [1002107, 2103],
  [1003107, 3103],
  [1004107, 4103],
  [1005107, 5101],
].map(([id, original]) => ({ ...unitOf.get(original), id, original, isLent: true }));

// Shadows of the story who stand in the way. They join nobody, so no album has them, either.
export const shadows = [
  {
    id: 1900,
    colour: 1,
    person: 'shadowRed',
    title: '',
    name: '煙突の影',
    build: 'attack',
    skills: ['火打ち石'],
    story: '煙突で百年うとうとしていた影。ぬくもりを見つけると、落とさないように両手で抱える。',
    words: '「……フー、フー。……イイコ」',
  },
  {
    id: 5900,
    colour: 5,
    person: 'shadow',
    title: '寝ぼけた',
    name: '影',
    build: 'attack',
    skills: ['火打ち石'],
    story: '灯がひとつ足りない夜に、目をさましてしまった影。寒くて、まだ眠い。',
    words: '「……ネムイ。……サムイ」',
  },
].map((shadow) => ({
  ...shadow,
  character: shadow.id,
  rarity: 1,
  voice: 'shadow',
  stage: 0,
  evolution: 0,
  skills: shadow.skills.map(skillNamed),
}));

function rowOf(unit, albumNumber) {
  const rank = strength[unit.rarity - 1];
  const [toughness, power] = builds[unit.build];
  const own = 1 + (((unit.character * 37) % 13) - 6) / 100; // nobody is quite like another
  const growth = unit.stage > 0 ? grown.strength : 1;
  const range = ([first, last], factor) => [first, last].map((value) => Math.round(value * factor * growth));
  const [hp, attack] = [range(rank.hp, toughness * own), range(rank.attack, power * (2 - own))];
  const [skill1 = 0, skill2 = 0, skill3 = 0, skill4 = 0] = unit.skills;
  return {
    character_card_id: unit.id,
    character_personal_id: unit.character,
    image_id: unit.original ?? unit.id,
    voice_id: voices[unit.voice].id,
    character_rarity: unit.rarity,
    character_evolution: unit.stage,
    character_category: unit.isMaterial ? 2 : 1,
    character_region: unit.colour,
    character_album_no: albumNumber,
    character_name: unit.title + unit.name,
    character_name_short: unit.name,
    character_deck_cost: rank.cost + (unit.stage > 0 ? grown.cost : 0),
    character_hp_init: hp[0],
    character_hp_max: hp[1],
    character_atk_init: attack[0],
    character_atk_max: attack[1],
    skill_id_leader: unit.rarity >= 3 && !unit.isMaterial ? leaderSkillOf(unit.colour, unit.rarity - 2) : 0,
    skill_id1: skill1,
    skill_id2: skill2,
    skill_id3: skill3,
    skill_id4: skill4,
    character_skillup_rate1: 1000 - unit.rarity * 100,
    character_skillup_rate2: 600 - unit.rarity * 70,
    character_card_id_evolution: unit.isLent ? 0 : unit.evolution,
    evolution_item_id: unit.evolution && !unit.isLent ? unit.colour * 10 + unit.rarity : 0,
    sell_gold: unit.isMaterial ? 300 * unit.rarity : 0,
    character_voice: '',
    illustrator_name: 'グロームリフト',
    illustrator_url: '',
    character_level_max: unit.isMaterial ? 5 : rank.level + (unit.stage > 0 ? grown.levels : 0),
    composition_experience: unit.isMaterial ? (unit.rarity > 1 ? 5000 : 800) : rank.experience,
    base_sell_gold: unit.isMaterial ? 0 : rank.price,
    base_cost_gold_skill: rank.lesson,
    base_cost_evolution: unit.isLent || !unit.evolution ? 0 : rank.evolution,
  };
}

export const unitRows = [...units.map((unit, i) => rowOf(unit, i + 1)), ...[...heroes, ...shadows].map((unit) => rowOf(unit, 0))];

// HP and ATK at a level, as the game works them out: in single precision and cut off.
export function statusAt(id, level) {
  const row = unitRows.find((each) => each.character_card_id === id);
  const at = (first, last) => {
    const step = Math.fround(Math.fround(last - first) / Math.fround(row.character_level_max - 1));
    return Math.trunc(Math.fround(first + Math.fround((level - 1) * step)));
  };
  return { hp: at(row.character_hp_init, row.character_hp_max), attack: at(row.character_atk_init, row.character_atk_max) };
}
