import { idsOf, areasOf, sectionsOf, objectsIn, keys } from './tables.mjs';

export function uniqueKeys(world, fault) {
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
  for (const area of areasOf(world)) look(area.section_list, ['quest_section_id'], `quest ${area.quest_id} section`);
}

// All rewards, each with the row that gives it and the way to it from there.
function* rewardsIn(world) {
  const rows = Object.entries(keys).flatMap(([table, [key]]) => world[table].map((row) => [row, `${table} ${row[key]}`]));
  const sections = sectionsOf(world).map(({ section, place }) => [section, place]);
  for (const [value, giver] of [...rows, ...sections, [world.account, 'account']]) {
    for (const [row, place] of objectsIn(value, giver)) {
      for (const name of ['item', 'first_reward_item'])
        if (`${name}_type` in row) yield { type: row[`${name}_type`], id: row[`${name}_id`], number: row[`${name}_num`], giver, place };
    }
  }
}

export function rewardsExist(world, fault) {
  const known = {
    1: idsOf(world.charactercard, 'character_card_id'),
    2: idsOf(world.item, 'item_id'),
    3: new Set([0]),
    4: idsOf(world.usertitle, 'user_title_id'),
    9: new Set([0]),
  };
  const given = [...rewardsIn(world)];
  for (const { type, id, number, place } of given) {
    if (!known[type]) fault(`${place}: there is no reward of type ${type}`);
    else if (!known[type].has(id)) fault(`${place}: a reward of type ${type} names ${id}, which does not exist`);
    if (!(number >= 1)) fault(`${place}: a reward of ${number}`);
  }
  for (const title of known[4])
    if (!given.some(({ type, id }) => type === 4 && id === title)) fault(`usertitle ${title}: nothing gives it`);
}

export function itemsExist(world, fault) {
  const items = idsOf(world.item, 'item_id');
  const look = (id, place) => id && !items.has(id) && fault(`${place}: there is no item ${id}`);
  for (const row of world.item) if (!(row.item_id > 9)) fault(`item ${row.item_id}: numbers up to 9 are taken`);
  const given = [...rewardsIn(world)].filter((reward) => reward.type === 2);
  const lookAtCost = (id, place) => {
    look(id, place);
    if (items.has(id) && !given.some((reward) => reward.id === id && reward.giver !== place))
      fault(`${place}: takes item ${id}, which nothing else gives`);
  };
  for (const row of world.evolutionitem)
    for (let i = 1; i <= 5; ++i) lookAtCost(row[`item_id${i}`], `evolutionitem ${row.evolution_item_id}`);
  for (const row of world.gacha) for (const shots of [1, 10]) lookAtCost(row[`cost_item_id_${shots}`], `gacha ${row.character_gacha_id}`);
  for (const { section, place } of sectionsOf(world)) {
    lookAtCost(section.item_id, place);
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

// ./play repeats four weeks, which three files know.
export function calendar({ calendar: { end, rule, days } }, fault) {
  if (rule !== end) fault(`localserver/rules.json: the round ends at ${rule}, and the world at ${end}`);
  if (days[0] !== `${end} 0` || !days[1].startsWith('2019-05-01 00:00:00 ')) fault(`localserver/day: no round ends at ${end}`);
}

// Nothing may end after the four weeks: the calendar begins anew before that day comes. The year 2037 stands for no end.
export function terms(world, fault) {
  const look = (value, place) => {
    for (const [row, where] of objectsIn(value, place))
      for (const [name, date] of Object.entries(row))
        if (name.includes('term') && date > world.calendar.end && date < '2037') fault(`${where}: ends after the four weeks`);
  };
  for (const [table, [key]] of Object.entries(keys)) for (const row of world[table]) look(row, `${table} ${row[key]}`);
  for (const area of areasOf(world)) look(area, `quest ${area.quest_id}`);
}

export function settings({ setting, userlevel, classsetting }, fault) {
  if (!(setting.ap_recovery_amount >= 1)) fault('setting ap_recovery_amount: below 1');
  if (!/^\d+,\d+$/.test(setting.charge_extend_character)) fault('setting charge_extend_character: not "price,limit"');
  for (const [i, row] of userlevel.entries()) {
    if (row.user_level !== i + 1) fault(`userlevel ${row.user_level}: ${i + 1} is expected`);
    if (row.user_experience <= 0 && i + 1 < userlevel.length) fault(`userlevel ${row.user_level}: needs no experience`);
    for (const name of ['user_ap_max', 'user_deck_cost', 'user_char_card_max', 'user_friend_max'])
      if (i > 0 && row[name] < userlevel[i - 1][name]) fault(`userlevel ${row.user_level}: ${name} falls`);
  }
  if (classsetting.length !== 26 || classsetting.some((row, i) => row.class_id !== i + 1)) fault('classsetting: not the classes 1 to 26');
  for (const row of classsetting)
    if (row.class_id > 1 && (row.class_id - 2) % 5 > 0 && !(row.class_point > 0)) fault(`classsetting ${row.class_id}: needs no points`);
}
