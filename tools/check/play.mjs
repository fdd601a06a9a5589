import { isDate, idsOf, areasOf, sectionsOf, isRising } from './tables.mjs';

export function quests(world, fault) {
  const units = idsOf(world.charactercard, 'character_card_id');
  const first = world.quest.main_quest_list[0];
  if (first?.quest_id !== 1 || first.quest_deliver_id !== 0 || first.section_list[0]?.quest_section_id !== 1)
    fault('quest: the first battle of a new player must be section 1 of area 1, with deliver id 0');
  for (const area of areasOf(world))
    if (area !== first && area.quest_id <= 10000) fault(`quest ${area.quest_id}: areas up to 10000 are not shown`);
  for (const { section, place } of sectionsOf(world)) {
    const wrong = (what) => fault(`${place}: ${what}`);
    const decks = section.server.enemy_deck_list;
    if (!(section.quest_region >= 1 && section.quest_region <= 5)) wrong(`region ${section.quest_region}`);
    if (decks.length < 1 || decks.length > 5) wrong(`${decks.length} waves`);
    if (new Set(section.reward_item_list.map((reward) => `${reward.item_type} ${reward.item_id}`)).size > 12)
      wrong('more than 12 different rewards');
    if (section.complete_item_list.length < 1) wrong('no reward for meeting all conditions');
    for (const deck of decks) {
      const cards = deck.enemy_card_list;
      if (cards.length !== 5) wrong(`a wave of ${cards.length} opponents`);
      for (const card of cards)
        if (card.character_card_id > 0 && !units.has(card.character_card_id)) wrong(`there is no unit ${card.character_card_id}`);
      if (!(cards[deck.leader_id - 1]?.character_card_id > 0)) wrong('a wave without its leader');
    }
  }
}

// The list of a day's quests has their names, with the opponents' levels.
export function levels({ quest, section }, fault) {
  const names = section.match(/"_sectionClassStrings": \[(.*?)\]/s)[1];
  const told = Array.from(names.matchAll(/Lv\.(\d+)/g), ([, level]) => Number(level));
  for (const area of quest.week_quest_list)
    area.section_list.forEach(({ server }, i) => {
      const level = Math.max(...server.enemy_deck_list.flatMap((deck) => deck.enemy_card_list.map((card) => card.character_level)));
      if (told[i] !== level)
        fault(`quest ${area.quest_id} section ${i + 1}: its opponents have level ${level}, Quest/Section.template says ${told[i]}`);
    });
}

export function matches(world, fault) {
  for (const table of ['classmatch', 'cupmatch', 'rewardmatch']) {
    for (const row of world[table]) {
      const wrong = (what) => fault(`${table} ${Object.values(row)[0]}: ${what}`);
      if (!isDate(row.start_datetime) || !isDate(row.term_datetime) || row.start_datetime >= row.term_datetime) wrong('its time is none');
      if (!isRising(row.reaching_reward_list.map((reward) => reward.win_num))) wrong('the wins of its rewards do not rise');
      const bands = row.ranking_reward_list ?? [];
      const isJoined = (band, i) => band.ranking_upper === (i === 0 ? 1 : bands[i - 1].ranking_lower + 1);
      const isOpen = (band, i) => band.ranking_lower === 0 && i === bands.length - 1; // reaches to the last player
      if (!bands.every((band, i) => isJoined(band, i) && (band.ranking_lower >= band.ranking_upper || isOpen(band, i))))
        wrong('its places have a gap, or overlap');
    }
    for (let day = 1; day <= 28; ++day) {
      const noon = `2019-05-${String(day).padStart(2, '0')} 12:00:00`; // when ./play may begin
      if (!world[table].some((row) => row.start_datetime <= noon && noon < row.term_datetime)) fault(`${table}: none is open at ${noon}`);
    }
  }
  for (const row of world.classmatch) {
    if (!(row.class_match_id > 10000)) fault(`classmatch ${row.class_match_id}: up to 10000 no season is announced`);
    const classes = idsOf(row.terminal_reward_list, 'class_id');
    for (let id = 1; id <= 26; ++id) if (!classes.has(id)) fault(`classmatch ${row.class_match_id}: class ${id} gets nothing at the end`);
  }
  for (const { cup_match_id: id, stage_list: stages, term_datetime: end } of world.cupmatch) {
    for (const { open_kind: kind } of stages) if (![1, 2, 3, 4].includes(kind)) fault(`cupmatch ${id}: there is no stage ${kind}`);
    if (!isRising(stages.map((stage) => stage.term_datetime))) fault(`cupmatch ${id}: its stages do not follow each other`);
    if (stages.find((stage) => stage.open_kind === 2)?.term_datetime !== end) fault(`cupmatch ${id}: it must end with its finals`);
    if (end < '2019-05-01') fault(`cupmatch ${id}: it is over before the four weeks begin`);
  }
  const led = new Set(world.announcement.filter((row) => row.jump_id === '6' || row.jump_id === '16').map((row) => Number(row.jump_param)));
  for (const row of world.cupmatch)
    if (led.has(row.cup_match_id) && row.cup_match_deliver_id !== 1)
      fault(`cupmatch ${row.cup_match_id}: a banner leads to it, so its deliver id must be 1`);
}

export function draws(world, fault) {
  const units = new Map(world.charactercard.map((row) => [row.character_card_id, row]));
  if (world.gacha[0]?.character_gacha_id !== 1001) fault('gacha: the first must be 1001, which new players begin with');
  if (!world.gacha.slice(1).some((row) => !String(row.character_gacha_id).startsWith('9'))) fault('gacha: only 1001 needs no ticket');
  for (const row of world.gacha) {
    const wrong = (what) => fault(`gacha ${row.character_gacha_id}: ${what}`);
    for (const shots of { 1: [1, 10], 2: [1], 3: [10] }[row.lottery_type] ?? []) {
      const costs = ['stone_', 'gold_', 'item_num_'].filter((name) => row[`cost_${name}${shots}`] > 0);
      if (costs.length !== 1) wrong(`${shots} draws have ${costs.length} prices`);
    }
    if (![1, 2, 3].includes(row.lottery_type)) wrong(`is of type ${row.lottery_type}`);
    const isTicket = String(row.character_gacha_id).startsWith('9');
    if (isTicket && (row.lottery_type === 1 || !(row.cost_item_id_1 || row.cost_item_id_10)))
      wrong('with this number it must take tickets, for one draw or for ten');
    const pool = row.server.character_card_list;
    if (pool.length === 0) wrong('nobody can come');
    for (const { character_card_id: id, weight } of pool)
      if (!(weight > 0) || ![1, 2].includes(units.get(id)?.character_category)) wrong(`unit ${id} cannot come`);
  }
}
