import { classRows } from './progress.js';
import { rewards, reward } from './rewards.js';
import { end, start } from './time.js';

const reach = (table) => Object.entries(table).map(([wins, gift]) => ({ win_num: Number(wins), ...reward(gift) }));
const bands = (...rows) =>
  rows.map(([first, last, ...gifts]) => ({ ranking_upper: first, ranking_lower: last, item_list: rewards(...gifts) }));

// What a season's end brings in each class: the higher, the more.
const terminal = classRows.map(({ class_id, class_name }, i) => ({
  class_id,
  class_name,
  item_list: rewards(`ゴールド ${(26 - i) * 1000}`, `魔宝珠 ${10 + (5 - Math.ceil(i / 5)) * 30}`),
}));

const season = (id, name, from, to) => ({
  class_match_id: id,
  class_match_name: name,
  banner_image_url: '',
  banner_id: 1,
  start_datetime: from,
  term_datetime: to,
  rule_url: `/client/view/class_${id}.html`,
  result_banner_image_url: `/banner/result/class_${id}.png`,
  reaching_reward_list: reach({
    1: 'ゴールド 1000',
    3: '灯蜜の小瓶',
    5: '招き札',
    10: '魔宝珠 50',
    12: '称号 33',
    20: '技の巻物 2',
    30: '称号 9',
    50: '金の招き札',
  }),
  ranking_reward_list: bands([1, 1, '称号 30', '金の招き札 5'], [2, 10, '金の招き札 3'], [11, 100, '金の招き札'], [101, 0, '招き札 3']),
  terminal_reward_list: terminal,
});
// They come again and again: no name may count them.
export const classMatchRows = [
  season(10001, '雪の灯環戦', start, '2019-03-31 23:59:59'),
  season(10002, '花の灯環戦', '2019-04-01 00:00:00', '2019-05-21 23:59:59'),
  season(10003, '雨の灯環戦', '2019-05-22 00:00:00', end),
];

// A cup goes through six stages: it is prepared, has its qualifier, a pause, its finals, then somebody counts, and the results hang out for a while.
// Finals that end with the four weeks have no time for that.
// prettier-ignore
const stages = [[4, 1], [1, 0], [4, 2], [2, 0], [4, 3], [3, 0]];
const finals = 3;

const [free, highestRarity] = [0, 1]; // what a cup asks of a deck
const cup = (id, name, from, ends, title, rule, ruleText, parameter, limit) => ({
  cup_match_id: id,
  cup_match_deliver_id: 1,
  cup_match_name: name,
  banner_image_url: '',
  banner_id: id,
  start_datetime: `${from} 00:00:00`,
  term_datetime: `${ends[finals]}:59`,
  stage_list: ends.map((time, i) => ({ open_kind: stages[i][0], open_param: stages[i][1], term_datetime: `${time}:59` })),
  limit_battle_num: limit,
  rule_type: rule,
  rule_range: 0,
  rule_param: parameter,
  rule_url: `/client/view/cup_${id}.html`,
  rule_text: ruleText,
  result_banner_image_url: `/banner/result/cup_${id}.png`,
  reaching_reward_list: reach({ 1: '灯蜜の小瓶', 3: 'ゴールド 3000', 7: '魔宝珠 50', 15: '技の巻物 2' }),
  ranking_reward_list: bands([1, 1, `称号 ${title}`, '魔宝珠 500'], [2, 3, '魔宝珠 300'], [4, 10, '魔宝珠 150'], [11, 0, 'ゴールド 5000']),
});
// prettier-ignore
export const cupMatchRows = [
  cup(1, '新月杯', '2019-04-20', ['2019-04-20 11:59', '2019-04-27 23:59', '2019-04-28 11:59', '2019-05-17 23:59', '2019-05-18 11:59', '2019-05-28 23:59'],
    31, free, '月のない夜の、明かりを消した大会。\nデッキに決まりはありません。', 0, 0),
  cup(2, '満月杯', '2019-03-19', ['2019-03-19 11:59', '2019-03-31 23:59', '2019-04-01 11:59', '2019-05-24 23:59', '2019-05-25 11:59', '2019-05-28 23:59'],
    32, free, '月が観客席から見ています。\nデッキに決まりはありません。1日10戦まで。', 0, 10),
  cup(3, '若葉杯', '2019-04-05', ['2019-04-05 11:59', '2019-05-14 23:59', '2019-05-15 11:59', '2019-05-28 23:59'],
    25, highestRarity, 'まだ名もない英雄たちの大会。\nSR以下の契約者だけで戦います。1日5戦まで。', 3, 5),
];

export const rewardMatchRows = [
  {
    reward_match_id: 1,
    reward_match_name: '女王たちの懸賞戦',
    banner_image_url: '',
    banner_id: 1,
    start_datetime: start,
    term_datetime: end,
    reaching_reward_list: reach({
      1: 'ゴールド 2000',
      2: '灯蜜の小瓶 2',
      4: '招き札 2',
      7: '技の巻物 2',
      10: '魔宝珠 100',
      15: '時計塔の鍵 3',
      20: '金の招き札',
      30: '称号 8',
      40: '称号 10',
    }),
  },
];
