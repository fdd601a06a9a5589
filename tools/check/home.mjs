import { areasOf, idsOf, isDate, isRising, keys, objectsIn } from './tables.mjs';

const isTitle = (reward) => reward.item_type === 4;

export function home(world, fault) {
  const places = 7; // of a stamp card's window
  for (const book of world.stampbook) {
    const wrong = (what) => fault(`stampbook ${book.stamp_book_id}: ${what}`);
    if (![1, 2, 3, 4, 5, 9].includes(book.stamp_book_type)) wrong(`is of type ${book.stamp_book_type}`);
    if (book.stamp_book_type === 3 && book.stamp_card_list.length !== 3) wrong('needs a card for the morning, the day and the night');
    for (const card of book.stamp_card_list) {
      if (card.stamp_square_list.length < 1 || card.stamp_square_list.length > places)
        wrong(`a card with ${card.stamp_square_list.length} squares`);
      if (book.stamp_book_type !== 4 && card.stamp_square_list.some(isTitle)) wrong('gives a title, and again when it is full');
      if (book.stamp_book_type === 4 && !/[1-9]$/.test(card.stamp_card_mount_url))
        wrong('the address of its card must end in the number of its background');
    }
  }
  // What the banners of a kind lead to; "0" is no certain one.
  const areas = idsOf(areasOf(world), 'quest_id');
  const targets = {
    5: idsOf(world.classmatch, 'class_match_id'),
    6: idsOf(world.cupmatch, 'cup_match_id'),
    9: areas,
    10: areas,
    11: areas,
    13: idsOf(world.gacha, 'character_gacha_id'),
    203: idsOf(world.announcement, 'announce_message_id'),
  };
  for (const row of world.announcement) {
    const wrong = (what) => fault(`announcement ${row.announce_message_id}: ${what}`);
    if (!(row.announce_kind >= 1 && row.announce_kind <= 21)) wrong(`is of kind ${row.announce_kind}`);
    if (row.announce_kind === 20) wrong('is a banner that no screen shows');
    if (![row.jump_id, row.jump_param].every((text) => /^\d+$/.test(text))) wrong('leads to something that is no number');
    const known = targets[row.jump_id];
    if (known && row.jump_param !== '0' && !known.has(Number(row.jump_param))) wrong(`leads to ${row.jump_param}, which does not exist`);
    if (!isDate(row.start_datetime) || !isDate(row.term_datetime)) wrong('its time is none');
  }
  const messages = world.announcement.filter((row) => ![10, 20, 21].includes(row.announce_kind)).reverse(); // the newest stands first
  if (
    !isRising(messages.map((row) => row.announce_message_id)) ||
    messages.some((row, i) => i > 0 && row.start_datetime < messages[i - 1].start_datetime)
  )
    fault('announcement: the numbers of messages must rise with their dates');
}

// A title that a player has already brings him nothing.
export function titles(world, fault) {
  const { reward_list: first, present_list: presents } = world.account;
  const stars = areasOf(world).flatMap((area) => area.section_list.flatMap((section) => section.complete_item_list));
  const given = [...first, ...presents, ...world.achievement, ...stars].filter(isTitle).map((reward) => reward.item_id);
  for (const [i, id] of given.entries()) if (given.indexOf(id) < i) fault(`title ${id}: is given twice`);
}

export function players(world, fault) {
  const units = new Map(world.charactercard.map((row) => [row.character_card_id, row]));
  const different = (ids, place) => {
    for (const id of ids) if (!units.has(id)) fault(`${place}: there is no unit ${id}`);
    if (ids.length !== 5 || new Set(ids.map((id) => units.get(id)?.character_personal_id)).size !== 5)
      fault(`${place}: not five different characters`);
  };
  for (const row of world.player) {
    different(row.character_card_list, `player ${row.user_unique_name}`);
    if (!world.usertitle.some((title) => title.user_title_id === row.user_title_id))
      fault(`player ${row.user_unique_name}: there is no title ${row.user_title_id}`);
  }
  const long = idsOf(
    world.skill.filter((row) => row.skill_activate_card.length > 3),
    'skill_id',
  );
  const waits = (id) => [1, 2, 3, 4].some((slot) => long.has(units.get(id)?.[`skill_id${slot}`]));
  for (const [region, ids] of Object.entries(world.account.first_gift.character_card_list)) {
    different(ids, `account first_gift ${region}`);
    if (ids.some((id) => units.get(id)?.character_region !== Number(region)))
      fault(`account first_gift ${region}: a unit of another colour`);
    if (ids.some(waits)) fault(`account first_gift ${region}: a skill of four cards, which nobody has explained yet`);
    const cost = ids.reduce((sum, id) => sum + (units.get(id)?.character_deck_cost ?? 0), 0);
    if (cost > world.userlevel[0].user_deck_cost) fault(`account first_gift ${region}: a new player cannot field them, they cost ${cost}`);
    for (const { cup_match_id: cup, rule_type: rule, rule_param: highest } of world.cupmatch)
      if (rule === 1 && ids.some((id) => units.get(id)?.character_rarity > highest))
        fault(`cupmatch ${cup}: refuses the first deck of region ${region}`);
  }
}

export function banners(world, fault) {
  const need = (sprite) => !world.bannerSprites.has(sprite) && fault(`${sprite}: no picture in the atlas of banners`);
  const kinds = {
    main_quest_list: ['bnr_main_'],
    event_quest_list: ['bnr_event_', 'bnr_eventquest_top_'],
    week_quest_list: ['bnr_daily_'],
  };
  for (const [list, names] of Object.entries(kinds))
    for (const area of world.quest[list])
      if (area.quest_id > 10000 && !area.title_image_url) for (const name of names) need(name + area.quest_id);
  for (const row of world.cupmatch)
    if (!row.banner_image_url) for (const { open_kind: kind } of row.stage_list) need(`bnr_cup_${row.banner_id}_${kind}`);
  for (const row of world.rewardmatch) if (!row.banner_image_url) need(`bnr_reward_${row.banner_id}`);

  // Addresses that begin with a slash: pictures lie beside the downloads, pages below client/.
  const served = (address, place) =>
    address.startsWith('/') && !world.served.has(address.slice(1)) && fault(`${place}: there is no ${address}`);
  for (const [table, [key]] of Object.entries(keys)) {
    for (const row of world[table]) {
      for (const [part] of objectsIn(row, ''))
        for (const value of Object.values(part)) if (typeof value === 'string') served(value, `${table} ${row[key]}`);
    }
  }
  for (const row of world.gacha)
    if (/^[89]/.test(row.character_gacha_id)) served(`${row.gacha_mount_url.slice(0, -4)}_b.png`, `gacha ${row.character_gacha_id}`);
}
