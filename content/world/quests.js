import { readFileSync } from 'node:fs';
import { items } from './items.js';
import { reward, rewards, unitNamed } from './rewards.js';
import { labels } from './story/stories.js';
import { shadows, statusAt, unitRows, units } from './units.js';

const file = new URL('quests.txt', import.meta.url);
const mainList = 'main';
const opponentNamed = (name) => shadows.find((shadow) => shadow.name === name) ?? unitNamed(name);

// "月見だんご 2 70%"
function readDrop(text, fail) {
  const [, name, number, chance] = text.match(/^(\S+) (\d+) (\d+)%$/) ?? fail('a drop is "item number chance%"');
  if (!items.some((item) => item.name === name)) fail(`there is no item "${name}" to drop`);
  return [name, Number(number), chance * 10];
}

// quests.txt tells how it is written.
function readAreas() {
  const areas = [];
  for (const [i, line] of readFileSync(file, 'utf8').split('\n').entries()) {
    const fail = (what) => {
      throw new Error(`content/world/quests.txt:${i + 1}: ${what}`);
    };
    if (line === '' || line.startsWith('#')) continue;
    const [, id, list, name, drops] = line.match(/^(\d+) (main|event|week) (\S+)(?: \| (.+))?$/) ?? [];
    if (id) {
      areas.push({
        id: Number(id),
        list,
        name,
        drops: drops?.split(', ').map((drop) => readDrop(drop, fail)) ?? [],
        sections: [],
      });
      continue;
    }
    const sections = areas.at(-1)?.sections ?? fail('a section without an area');
    const [, number, level, seconds, cost, count, deckName, decks] =
      line.match(/^(\d+) (\d+) (\d\.\d+)s (\D+)(\d+) \| (\S+): (.+)$/) ??
      fail('a section is "number level seconds cost | name: opponents", as in "1 2 3.1s AP3 | 影: 影 影 影 影 影"');
    if (cost !== 'AP' && !items.some((item) => item.name === cost)) fail(`there is no item "${cost}" to pay with`);
    const waves = decks.split(' / ').map((deck) =>
      deck.split(' ').map((unit) => {
        try {
          return opponentNamed(unit);
        } catch (error) {
          return fail(error.message);
        }
      }),
    );
    if (waves.some((wave) => wave.length !== 5)) fail('a wave has five opponents');
    sections.push({
      number: Number(number),
      level: Number(level),
      pace: Math.round(seconds * 1000),
      cost: [cost, Number(count)],
      deckName,
      waves,
    });
  }
  return areas;
}
export const areas = readAreas();

// Events and the clock tower are open to all players, so their banners say how strong the opponents are.
export const levelsOf = (area) => area.sections.map(({ level }) => level);
export const opponentsOf = (area) => `相手はLv.${Math.min(...levelsOf(area))}～${Math.max(...levelsOf(area))}`;

// What lies behind its sections: a country, or the rift, the market and the clock tower.
const places = { 10006: 6, 20001: 7, 30001: 8 };

// The country on whose ground they fight, where it is not the leader's: the market lies in the desert.
const grounds = { 20001: 3 };

// The number of a story: its area, its section, and 1 before the battle, 2 after it, 3 before the second wave and so on. 0: there is none.
function episode(area, section, part) {
  const number = area.id * 100 + section.number * 10 + part;
  return labels.has(String(number)) ? number : 0;
}

function opponent(unit, level) {
  const own = Math.min(level, unitRows.find((row) => row.character_card_id === unit.id).character_level_max);
  const { hp, attack } = statusAt(unit.id, own);
  const skill = Math.min(5, 1 + Math.floor(level / 12));
  return {
    character_card_id: unit.id,
    character_level: own,
    character_hp: hp,
    character_atk: attack,
    ...Object.fromEntries([1, 2, 3, 4].map((slot) => [`skill${slot}_level`, unit.skills[slot - 1] ? skill : 0])),
  };
}

// The tutorial and the first area are for whoever has just learnt to play, and takes three or four seconds for a card.
// Their opponents are mostly shadows and other N: they strike as often as later ones, but softly, and a few blows beat them.
const isFirst = (level) => level < 7;

// Opponents leave shards of their colour behind, the stronger ones larger ones, and friends to train with: enough to keep up.
function dropsOf(area, { level, waves, cost }) {
  const isKey = cost[0] !== 'AP';
  const isTower = area.list === 'week'; // where players go for shards
  const most = level >= 45 || (isTower && isKey) ? 2 : 3; // the list has room for twelve
  const colours = [...new Set(waves[0].map((unit) => unit.colour))].slice(0, most);
  const shard = (colour, tier) => items.find((item) => item.id === 300 + (colour - 1) * 10 + tier).name;
  const sizes = [
    [1, isTower ? 900 : 450, 1],
    [2, isTower ? 400 : 150, 15],
    [3, isTower ? 60 : 120, isTower ? 15 : 45],
  ]; // tier, chance, and from which level on
  const drops = colours.flatMap((colour) =>
    sizes.filter(([, , from]) => level >= from).map(([tier, chance]) => [shard(colour, tier), 1, chance]),
  );
  const [small, large] = units.filter((unit) => unit.isMaterial && unit.colour === waves[0][0].colour);
  drops.unshift([small.name, isTower ? 3 : 2, 800]);
  if (level >= 15) drops.push([large.name, 1, isTower ? 300 : 60]);
  drops.push(...area.drops.filter(([name]) => name !== cost[0])); // no battle pays for the next
  if (isTower && isKey) drops.push(['九つ目の灯のしずく', 1, 350], ['秘伝の巻物', 1, 250]);
  if (area.list === mainList) drops.push(['技の書きつけ', 1, 120], ['時計塔の鍵', 1, 80]);
  return drops.map(([name, number, chance]) => ({ ...reward(`${name} ${number}`), per_mille: chance }));
}

// What its three stars ask for: seconds, in whole tens, HP left per mille, and skills fired.
function starsOf({ level, waves, cost }) {
  if (isFirst(level)) return [100 + 90 * waves.length, 200, 1];
  const length = cost[0] === '時計塔の鍵' ? 2 : waves.length; // in waves: so long does the tower's last room hold out
  return [90 * length + Math.ceil(level / 10) * 10, 500, 1 + waves.length];
}

// Titles that tell of a section's story, for whoever has all its stars. For those who have them already, a new one needs a step in
// localserver/game/Tables.cpp.
const titles = {
  '10001/4': 3,
  '10002/4': 4,
  '10003/4': 5,
  '10004/1': 6,
  '10004/4': 14,
  '10005/4': 7,
  '10006/2': 12,
  '10006/3': 11,
  '20001/1': 35,
  '20001/3': 16,
  '30001/6': 18,
};

function sectionRow(area, section) {
  const {
    number,
    level,
    pace,
    cost: [costName, costNumber],
    deckName,
    waves,
  } = section;
  const isLast = area.list === mainList && area.id > 1 && section === area.sections.at(-1);
  const item = items.find((each) => each.name === costName);
  const first = reward(isLast ? waves[0][0].name : `魔宝珠 ${area.list === mainList ? 20 : 10}`);
  const drops = dropsOf(area, section);
  const regions = [...new Set(waves.flat().map((unit) => unit.colour))];
  const [seconds, hp, skills] = starsOf(section);
  const title = titles[`${area.id}/${number}`];
  return {
    quest_section_id: number,
    background_id: places[area.id] ?? waves[0][0].colour,
    quest_region: grounds[area.id] ?? waves[0][0].colour,
    cost_item_type: item ? 2 : 1,
    item_id: item?.id ?? 0,
    item_num: costNumber,
    prologue_episode_id: episode(area, section, 1),
    epilogue_episode_id: episode(area, section, 2),
    complete_condition1: seconds,
    complete_condition2: hp,
    complete_condition3: skills,
    first_reward_item_type: first.item_type,
    first_reward_item_id: first.item_id,
    first_reward_item_num: first.item_num,
    quest_reward_gold: 100 + level * 30,
    enemy_region_list: regions,
    reward_item_list: drops.map(({ per_mille, ...each }) => each),
    complete_item_list: rewards(...(title ? [`称号 ${title}`] : []), level < 30 ? '魔宝珠 10' : '魔宝珠 20'),
    ...Object.fromEntries([1, 2, 3, 4, 5].map((wave) => [`quest_episode_id${wave}`, wave > 1 ? episode(area, section, wave + 1) : 0])),
    server: {
      experience: (item ? 12 : costNumber) * 8 + level,
      friendship: 4 + 2 * waves.length,
      drop_list: drops,
      enemy_deck_list: waves.map((wave) => ({
        cpu_speed: pace,
        assist_hp: 0,
        assist_atk: 0,
        leader_id: 1,
        quest_deck_name: deckName,
        enemy_card_list: wave.map((unit) => opponent(unit, level)),
      })),
    },
  };
}

const list = (name) =>
  areas
    .filter((area) => area.list === name)
    .map((area) => ({
      quest_id: area.id,
      quest_deliver_id: area.id === 1 ? 0 : 1,
      quest_name: area.name,
      top_image_url: '',
      title_image_url: '',
      term_datetime: '0000-00-00 00:00:00',
      section_list: area.sections.map((section) => sectionRow(area, section)),
    }));
export const questTable = { main_quest_list: list('main'), event_quest_list: list('event'), week_quest_list: list('week') };
