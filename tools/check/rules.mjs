// What must hold between the tables of the game. Each rule gets the world, reports faults with `fault`, and with `later` what only screens still to come need.

const padded = (number) => String(number).padStart(5, '0');
const isDate = (text) => /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text) && !Number.isNaN(Date.parse(text.replace(' ', 'T')));
const idsOf = (rows, name) => new Set(rows.map((row) => row[name]));
const areasOf = ({ quest }) => Object.values(quest).flat();
const sectionsOf = (world) => areasOf(world).flatMap((area) => area.section_list.map((section) => ({ area, section, place: `quest ${area.quest_id} section ${section.quest_section_id}` })));
const isRising = (numbers) => numbers.every((number, i) => i === 0 || number > numbers[i - 1]);

// Every object in a table, with the way to it.
function* objectsIn(value, place) {
  if (value === null || typeof value !== 'object') return;
  if (!Array.isArray(value)) yield [value, place];
  for (const [name, part] of Object.entries(value)) yield* objectsIn(part, `${place} ${name}`);
}

const keys = {
  article: ['charge_article_id'], usertitle: ['user_title_id'], item: ['item_id'], skill: ['skill_id'], skilleffect: ['skill_effect_id', 'skill_level'],
  skilllevelup: ['skill_levelup_id', 'skill_level'], charactercard: ['character_card_id'], evolutionitem: ['evolution_item_id'], userlevel: ['user_level'], classsetting: ['class_id'],
  gacha: ['character_gacha_id'], mission: ['user_mission_id'], achievement: ['user_achievements_id'], classmatch: ['class_match_id'], cupmatch: ['cup_match_id'],
  rewardmatch: ['reward_match_id'], announcement: ['announce_message_id'], stampbook: ['stamp_book_id'], player: ['user_unique_name'],
};

function uniqueKeys(world, fault) {
  const look = (rows, names, table) => {
    const seen = new Set();
    for (const row of rows) {
      const key = names.map((name) => row[name]).join(', ');
      if (seen.has(key)) fault(`${table} ${key}: there are two`);
      seen.add(key);
    }
  };
  for (const [table, names] of Object.entries(keys)) look(world[table], names, table);
  look(world.article, ['charge_article_item_id'], 'article');
  look(areasOf(world), ['quest_id'], 'quest');
}

function rewardsExist(world, fault) {
  const known = { 1: idsOf(world.charactercard, 'character_card_id'), 2: idsOf(world.item, 'item_id'), 3: new Set([0]), 4: idsOf(world.usertitle, 'user_title_id'), 9: new Set([0]) };
  const look = (type, id, number, place) => {
    if (!known[type]) fault(`${place}: there is no reward of type ${type}`);
    else if (!known[type].has(id)) fault(`${place}: a reward of type ${type} names ${id}, which does not exist`);
    if (!(number >= 1)) fault(`${place}: a reward of ${number}`);
  };
  const lookBelow = (value, place) => {
    for (const [row, where] of objectsIn(value, place)) {
      if ('item_type' in row) look(row.item_type, row.item_id, row.item_num, where);
      if ('first_reward_item_type' in row) look(row.first_reward_item_type, row.first_reward_item_id, row.first_reward_item_num, where);
    }
  };
  for (const [table, [key]] of Object.entries(keys)) for (const row of world[table]) lookBelow(row, `${table} ${row[key]}`);
  for (const { section, place } of sectionsOf(world)) lookBelow(section, place);
  lookBelow(world.account, 'account');
}

function itemsExist(world, fault) {
  const items = idsOf(world.item, 'item_id');
  const look = (id, place) => id && !items.has(id) && fault(`${place}: there is no item ${id}`);
  for (const row of world.item) if (!(row.item_id > 9)) fault(`item ${row.item_id}: numbers up to 9 are taken`);
  for (const row of world.evolutionitem) for (let i = 1; i <= 5; ++i) look(row[`item_id${i}`], `evolutionitem ${row.evolution_item_id}`);
  for (const row of world.gacha) for (const shots of [1, 10]) look(row[`cost_item_id_${shots}`], `gacha ${row.character_gacha_id}`);
  for (const { section, place } of sectionsOf(world)) {
    look(section.item_id, place);
    if ((section.cost_item_type === 2) !== (section.item_id !== 0)) fault(`${place}: an item costs, or no item is named`);
  }
  const listed = (name, isGood) => {
    try {
      for (const [id, value] of Object.entries(JSON.parse(world.setting[name]))) {
        look(Number(id), `setting ${name}`);
        if (!isGood(value)) fault(`setting ${name}: ${id} has the value ${JSON.stringify(value)}`);
      }
    } catch {
      fault(`setting ${name}: no JSON text`);
    }
  };
  listed('item_cure_ap_list', (value) => value > 0);
  listed('item_skill_levelup_list', (value) => value.length === 2 && value.every(Number.isInteger));
}

function settings({ setting, userlevel, classsetting }, fault) {
  if (!(setting.ap_recovery_amount >= 1)) fault('setting ap_recovery_amount: below 1');
  if (!/^\d+,\d+$/.test(setting.charge_extend_character)) fault('setting charge_extend_character: not "price,limit"');
  for (const [i, row] of userlevel.entries()) {
    if (row.user_level !== i + 1) fault(`userlevel ${row.user_level}: ${i + 1} is expected`);
    if (row.user_experience <= 0 && i + 1 < userlevel.length) fault(`userlevel ${row.user_level}: needs no experience`);
    for (const name of ['user_ap_max', 'user_deck_cost', 'user_char_card_max', 'user_friend_max']) if (i > 0 && row[name] < userlevel[i - 1][name]) fault(`userlevel ${row.user_level}: ${name} falls`);
  }
  if (classsetting.length !== 26 || classsetting.some((row, i) => row.class_id !== i + 1)) fault('classsetting: not the classes 1 to 26');
  for (const row of classsetting) if (row.class_id > 1 && (row.class_id - 2) % 5 > 0 && !(row.class_point > 0)) fault(`classsetting ${row.class_id}: needs no points`);
}

function units(world, fault) {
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
    for (const name of ['skill_id1', 'skill_id2', 'skill_id3', 'skill_id4', 'skill_id_leader']) if (row[name] && !skills.has(row[name])) wrong(`there is no skill ${row[name]}`);
    if (row.skill_id_leader && skills.get(row.skill_id_leader)?.skill_type !== 2) wrong('its leader skill is one that a hand fires');
    for (const value of ['hp', 'atk']) if (row[`character_${value}_max`] < row[`character_${value}_init`]) wrong(`${value} falls`);
    if (Boolean(row.sell_gold) === Boolean(row.base_sell_gold)) wrong('has no price, or two');
    if (row.evolution_item_id && !tables.has(row.evolution_item_id)) wrong(`there is no evolutionitem ${row.evolution_item_id}`);
    if (!row.character_card_id_evolution) continue;
    const target = byId.get(row.character_card_id_evolution);
    if (!target) wrong(`becomes ${row.character_card_id_evolution}, which does not exist`);
    else if (target.character_personal_id !== row.character_personal_id || target.character_evolution <= row.character_evolution) wrong(`becomes ${target.character_card_id}, which is no later form of it`);
  }
  // The first battle, and the opponents when nobody else says who fights.
  for (const id of [1001107, 1002107, 1003107, 1004107, 1005107, 1019, 1024, 4011, 3013, 5024]) if (!byId.has(id)) fault(`charactercard: there must be a unit ${id}`);
  for (const id of [1001107, 1002107, 1003107, 1004107, 1005107]) if (byId.get(id)?.character_level_max < 60) fault(`charactercard ${id}: fights at level 60`);
}

const range = (first, last, without = []) => Array.from({ length: last - first + 1 }, (_, i) => first + i).filter((kind) => !without.includes(kind));
const activeKinds = [1001, 1002, 1003, 1005, 1007, 1008, 1010, 1012, 1013, 1014, ...range(2001, 2022, [2014]), ...range(3001, 3007), ...range(4001, 4004), ...range(5001, 5009, [5002]), ...range(6001, 6012, [6002, 6011])];
const passiveKinds = [...range(1101, 1103), ...range(2101, 2116), ...range(3101, 3104), ...range(4101, 4107), ...range(5101, 5103), ...range(6101, 6112, [6108, 6109, 6111]), 1901, 2901, 3901, 4901, 5901];

function skills(world, fault) {
  const levelsOf = (rows, idName) => Map.groupBy ? Map.groupBy(rows, (row) => row[idName]) : rows.reduce((map, row) => map.set(row[idName], [...(map.get(row[idName]) ?? []), row]), new Map());
  const effects = levelsOf(world.skilleffect, 'skill_effect_id');
  const levelUps = levelsOf(world.skilllevelup, 'skill_levelup_id');
  for (const row of world.skill) {
    const wrong = (what) => fault(`skill ${row.skill_id}: ${what}`);
    const isActive = row.skill_type === 1;
    if (!(isActive ? activeKinds : passiveKinds).includes(row.skill_kind)) wrong(`kind ${row.skill_kind} is not known, or not of type ${row.skill_type}`);
    if (row.skill_kind === 1102 && row.skill_activate_color !== 1) wrong('strengthens red units only');
    if (!(isActive ? /^(\d|\d{3,4})$/ : /^$/).test(row.skill_activate_card)) wrong(`is fired by the hand "${row.skill_activate_card}"`);
    // A shot with a full gauge takes the values of the next level.
    const needed = row.skill_level_max + (isActive ? 1 : 0);
    const levels = (effects.get(row.skill_effect_id) ?? []).map((effect) => effect.skill_level);
    if (levels.length < needed || levels.some((level, i) => level !== i + 1)) wrong(`has values for the levels ${levels}, not for 1 to ${needed}`);
    const steps = new Set((levelUps.get(row.skill_levelup_id) ?? []).map((step) => step.skill_level));
    for (let level = 1; level < row.skill_level_max; ++level) if (!steps.has(level)) wrong(`has no chance to leave level ${level}`);
  }
  for (const row of world.skilllevelup) if (!(row.skill_levelup_denominator > 0)) fault(`skilllevelup ${row.skill_levelup_id}: a chance out of ${row.skill_levelup_denominator}`);
}

function texts(world, fault) {
  const look = (rows, texts, idName, table) => {
    const known = new Set(texts.map((text) => Number(text[idName])));
    for (const row of rows) if (!known.has(row[idName])) fault(`${table}: no text for ${row[idName]}`);
    if (known.size !== texts.length) fault(`${table}: two texts for one ${idName}`);
    for (const text of texts) {
      for (const part of Object.values(text)) {
        if (typeof part !== 'string') fault(`${table} ${text[idName]}: a member is no text`);
        else if (/[[\]{}]/.test(part.replace(/\[\$[12]([-+*/](\$[12]|\d+))*\]/g, '')) || /\/0+\D/.test(part)) fault(`${table} ${text[idName]}: "${part}" has brackets that stand for no value`);
      }
    }
  };
  look(world.skill, world.skillText, 'skill_id', 'skill_text');
  look(world.item, world.itemText, 'item_id', 'item_text');
}

// How many variations each kind of voice has: of a unit in its first form, and of a grown one.
const voices = { 1: [3, 4], 2: [1, 2], 3: [3, 4], 4: [3, 3], 5: [1, 1], 6: [1, 2], 7: [1, 1], 8: [3, 4], 9: [3, 4], 10: [5, 5], 11: [1, 1] };

function unitFiles(world, fault) {
  const missing = new Set();
  const need = (file) => !world.files.has(`CharaCard/${file}`) && missing.add(file);
  for (const row of world.charactercard) {
    const [image, unit, voice] = [row.image_id, row.character_card_id, row.voice_id].map(padded);
    for (const size of ['s', row.image_id === 5 ? 'm_dammy' : 'm', 'l', 'c']) need(`chara${image}/image/image${image}_${size}.png`);
    if (!(row.voice_id > 0)) continue;
    for (const part of ['01', '02']) need(`chara${unit}/text/${unit}_${part}.txt`);
    for (const [kind, counts] of Object.entries(voices)) for (let i = 0; i < counts[row.character_evolution > 0 ? 1 : 0]; ++i) need(`chara${voice}/voice/${voice}_${kind.padStart(2, '0')}_${i}.wav`);
  }
  for (const queen of [21000, 22000, 23000, 24000, 25000]) {
    need(`chara${queen}/image/image${queen}_l.png`);
    need(`chara${queen}/voice/n${queen}_006.wav`);
  }
  for (const queen of [20001, 21000, 22000, 23000, 24000, 25000, 26000]) for (const line of [3, 4, 5]) need(`chara${queen}/voice/n${queen}_00${line}.wav`);
  for (const file of missing) fault(`CharaCard/${file} is missing`);
}

function itemPictures({ item, itemSprites }, fault) {
  for (const id of [3, 4, 5, 9, ...idsOf(item, 'item_id')]) if (!itemSprites[`item_${id}`]) fault(`item ${id}: no picture in the atlas`);
}

function quests(world, fault) {
  const units = idsOf(world.charactercard, 'character_card_id');
  const first = world.quest.main_quest_list[0];
  if (first?.quest_id !== 1 || first.quest_deliver_id !== 0 || first.section_list[0]?.quest_section_id !== 1) fault('quest: the first battle of a new player must be section 1 of area 1, with deliver id 0');
  for (const area of areasOf(world)) if (area !== first && area.quest_id <= 10000) fault(`quest ${area.quest_id}: areas up to 10000 are not shown`);
  for (const { section, place } of sectionsOf(world)) {
    const wrong = (what) => fault(`${place}: ${what}`);
    const decks = section.server.enemy_deck_list;
    if (!(section.quest_region >= 1 && section.quest_region <= 5)) wrong(`region ${section.quest_region}`);
    if (decks.length < 1 || decks.length > 5) wrong(`${decks.length} waves`);
    if (new Set(section.reward_item_list.map((reward) => `${reward.item_type} ${reward.item_id}`)).size > 12) wrong('more than 12 different rewards');
    if (section.complete_item_list.length < 1) wrong('no reward for meeting all conditions');
    for (const deck of decks) {
      const cards = deck.enemy_card_list;
      if (cards.length !== 5) wrong(`a wave of ${cards.length} opponents`);
      for (const card of cards) if (card.character_card_id > 0 && !units.has(card.character_card_id)) wrong(`there is no unit ${card.character_card_id}`);
      if (!(cards[deck.leader_id - 1]?.character_card_id > 0)) wrong('a wave without its leader');
    }
  }
}

function matches(world, fault) {
  for (const table of ['classmatch', 'cupmatch', 'rewardmatch']) {
    for (const row of world[table]) {
      const wrong = (what) => fault(`${table} ${Object.values(row)[0]}: ${what}`);
      if (!isDate(row.start_datetime) || !isDate(row.term_datetime) || row.start_datetime >= row.term_datetime) wrong('its time is none');
      if (!isRising(row.reaching_reward_list.map((reward) => reward.win_num))) wrong('the wins of its rewards do not rise');
      const bands = row.ranking_reward_list ?? [];
      if (bands.some((band, i) => band.ranking_upper !== (i === 0 ? 1 : bands[i - 1].ranking_lower + 1) || (band.ranking_lower < band.ranking_upper && !(band.ranking_lower === 0 && i === bands.length - 1)))) wrong('its places have a gap, or overlap');
    }
    if (!world[table].some((row) => row.term_datetime > '2030')) fault(`${table}: none is open`);
  }
  for (const row of world.classmatch) {
    if (!(row.class_match_id > 10000)) fault(`classmatch ${row.class_match_id}: up to 10000 no season is announced`);
    const classes = idsOf(row.terminal_reward_list, 'class_id');
    for (let id = 2; id <= 26; ++id) if (!classes.has(id)) fault(`classmatch ${row.class_match_id}: class ${id} gets nothing at the end`);
  }
  for (const row of world.cupmatch) if (![1, 2, 3, 4].includes(row.open_kind)) fault(`cupmatch ${row.cup_match_id}: there is no stage ${row.open_kind}`);
  const led = new Set(world.announcement.filter((row) => row.jump_id === '6' || row.jump_id === '16').map((row) => Number(row.jump_param)));
  for (const row of world.cupmatch) if (led.has(row.cup_match_id) && row.cup_match_deliver_id !== 1) fault(`cupmatch ${row.cup_match_id}: a banner leads to it, so its deliver id must be 1`);
}

function draws(world, fault) {
  const units = new Map(world.charactercard.map((row) => [row.character_card_id, row]));
  if (world.gacha[0]?.character_gacha_id !== 1001) fault('gacha: the first must be 1001, which new players begin with');
  if (!world.gacha.slice(1).some((row) => !String(row.character_gacha_id).startsWith('9'))) fault('gacha: only 1001 needs no ticket');
  for (const row of world.gacha) {
    const wrong = (what) => fault(`gacha ${row.character_gacha_id}: ${what}`);
    for (const shots of { 1: [1, 10], 2: [1], 3: [10] }[row.lottery_type] ?? []) {
      const costs = ['stone_', 'gold_', 'item_num_'].filter((name) => row[`cost_${name}${shots}`] > 0);
      if (costs.length !== 1) wrong(`${shots} draws have ${costs.length} prices`);
    }
    if (![1, 2, 3].includes(row.lottery_type) || (String(row.character_gacha_id).startsWith('9') && (row.lottery_type === 1 || !(row.cost_item_id_1 || row.cost_item_id_10)))) wrong(`is of type ${row.lottery_type}`);
    const pool = row.server.character_card_list;
    if (pool.length === 0) wrong('nobody can come');
    for (const { character_card_id: id, weight } of pool) if (!(weight > 0) || ![1, 2].includes(units.get(id)?.character_category)) wrong(`unit ${id} cannot come`);
  }
}

function home(world, fault) {
  const places = 7; // of a stamp card's window
  for (const book of world.stampbook) {
    const wrong = (what) => fault(`stampbook ${book.stamp_book_id}: ${what}`);
    if (![1, 2, 3, 4, 5, 9].includes(book.stamp_book_type)) wrong(`is of type ${book.stamp_book_type}`);
    if (book.stamp_book_type === 3 && book.stamp_card_list.length !== 3) wrong('needs a card for the morning, the day and the night');
    for (const card of book.stamp_card_list) {
      if (card.stamp_square_list.length < 1 || card.stamp_square_list.length > places) wrong(`a card with ${card.stamp_square_list.length} squares`);
      if (book.stamp_book_type === 4 && !/[1-9]$/.test(card.stamp_card_mount_url)) wrong('the address of its card must end in the number of its background');
    }
  }
  for (const row of world.announcement) {
    const wrong = (what) => fault(`announcement ${row.announce_message_id}: ${what}`);
    if (!(row.announce_kind >= 1 && row.announce_kind <= 21)) wrong(`is of kind ${row.announce_kind}`);
    if (![row.jump_id, row.jump_param].every((text) => /^\d+$/.test(text))) wrong('leads to something that is no number');
    if (!isDate(row.start_datetime) || !isDate(row.term_datetime)) wrong('its time is none');
  }
  const messages = world.announcement.filter((row) => ![10, 20, 21].includes(row.announce_kind));
  if (!isRising(messages.map((row) => row.announce_message_id)) || messages.some((row, i) => i > 0 && row.start_datetime < messages[i - 1].start_datetime)) fault('announcement: the numbers of messages must rise with their dates');
}

function players(world, fault) {
  const units = new Map(world.charactercard.map((row) => [row.character_card_id, row]));
  const different = (ids, place) => {
    for (const id of ids) if (!units.has(id)) fault(`${place}: there is no unit ${id}`);
    if (ids.length !== 5 || new Set(ids.map((id) => units.get(id)?.character_personal_id)).size !== 5) fault(`${place}: not five different characters`);
  };
  for (const row of world.player) {
    different(row.character_card_list, `player ${row.user_unique_name}`);
    if (!world.usertitle.some((title) => title.user_title_id === row.user_title_id)) fault(`player ${row.user_unique_name}: there is no title ${row.user_title_id}`);
  }
  for (const [region, ids] of Object.entries(world.account.first_gift.character_card_list)) {
    different(ids, `account first_gift ${region}`);
    if (ids.some((id) => units.get(id)?.character_region !== Number(region))) fault(`account first_gift ${region}: a unit of another colour`);
    const cost = ids.reduce((sum, id) => sum + (units.get(id)?.character_deck_cost ?? 0), 0);
    if (cost > world.userlevel[0].user_deck_cost) fault(`account first_gift ${region}: a new player cannot field them, they cost ${cost}`);
  }
}

function banners(world, fault) {
  const need = (sprite) => !world.bannerSprites[sprite] && fault(`${sprite}: no picture in the atlas of banners`);
  const kinds = { main_quest_list: ['bnr_main_'], event_quest_list: ['bnr_event_', 'bnr_eventquest_top_'], week_quest_list: ['bnr_daily_'] };
  for (const [list, names] of Object.entries(kinds)) for (const area of world.quest[list]) if (area.quest_id > 10000 && !area.title_image_url) for (const name of names) need(name + area.quest_id);
  for (const row of world.cupmatch) if (!row.banner_image_url) need(`bnr_cup_${row.banner_id}_${row.open_kind}`);
  for (const row of world.rewardmatch) if (!row.banner_image_url) need(`bnr_reward_${row.banner_id}`);

  // Addresses that begin with a slash lie beside the downloads.
  const served = (address, place) => address.startsWith('/') && !world.served.has(address.slice(1)) && fault(`${place}: there is no picture ${address}`);
  for (const [table, [key]] of Object.entries(keys)) {
    for (const row of world[table]) {
      for (const [part] of objectsIn(row, '')) for (const value of Object.values(part)) if (typeof value === 'string') served(value, `${table} ${row[key]}`);
    }
  }
  for (const row of world.gacha) if (/^[89]/.test(row.character_gacha_id)) served(`${row.gacha_mount_url.slice(0, -4)}_b.png`, `gacha ${row.character_gacha_id}`);
}

// The stories come with their screen.
function stories(world, fault, later) {
  const episodes = sectionsOf(world).flatMap(({ section }) => [section.prologue_episode_id, section.epilogue_episode_id, ...[1, 2, 3, 4, 5].map((wave) => section[`quest_episode_id${wave}`])]).filter((id) => id > 0);
  for (const label of ['Start', ...range(1, 6).map((number) => `Tutorial${number}`), ...episodes]) if (!world.files.has(`Adv/Csv/${label}.csv.txt`)) later(`the story Adv/Csv/${label}.csv.txt`);
}

export const rules = [uniqueKeys, rewardsExist, itemsExist, settings, units, skills, texts, unitFiles, itemPictures, quests, matches, draws, home, players, banners, stories];
