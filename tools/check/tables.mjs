// How the tables of the game are read by all rules.
export const padded = (number) => String(number).padStart(5, '0');
export const isDate = (text) => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text) && !Number.isNaN(Date.parse(text.replace(' ', 'T')));
export const idsOf = (rows, name) => new Set(rows.map((row) => row[name]));
export const areasOf = ({ quest }) => Object.values(quest).flat();
export const sectionsOf = (world) =>
  areasOf(world).flatMap((area) =>
    area.section_list.map((section) => ({ area, section, place: `quest ${area.quest_id} section ${section.quest_section_id}` })),
  );
export const isRising = (numbers) => numbers.every((number, i) => i === 0 || number > numbers[i - 1]);

// Every object in a table, with the way to it.
export function* objectsIn(value, place) {
  if (value === null || typeof value !== 'object') return;
  if (!Array.isArray(value)) yield [value, place];
  for (const [name, part] of Object.entries(value)) yield* objectsIn(part, `${place} ${name}`);
}

export const keys = {
  article: ['charge_article_id'],
  usertitle: ['user_title_id'],
  item: ['item_id'],
  skill: ['skill_id'],
  skilleffect: ['skill_effect_id', 'skill_level'],
  skilllevelup: ['skill_levelup_id', 'skill_level'],
  charactercard: ['character_card_id'],
  evolutionitem: ['evolution_item_id'],
  userlevel: ['user_level'],
  classsetting: ['class_id'],
  gacha: ['character_gacha_id'],
  mission: ['user_mission_id'],
  achievement: ['user_achievements_id'],
  classmatch: ['class_match_id'],
  cupmatch: ['cup_match_id'],
  rewardmatch: ['reward_match_id'],
  announcement: ['announce_message_id'],
  stampbook: ['stamp_book_id'],
  player: ['user_unique_name'],
};

export const range = (first, last) => Array.from({ length: last - first + 1 }, (_, i) => first + i);
