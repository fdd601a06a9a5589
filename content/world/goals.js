import { reward } from './rewards.js';
import { end, never } from './time.js';

// What is counted, and how the lists sort it.
const categories = { quests: 1, matches: 2, draws: 3, trainings: 4, logins: 5, promotions: 6 };

const [daily, journey] = [1, 2];
const renewed = { [daily]: 'day', [journey]: 'month' };
// The first number is the goal's own. What players have taken is known by it, so a new goal gets a new one.
const missions = [
  [1, daily, 'logins', 1, '灯環にあいさつしよう(ログインする)', '魔宝珠 10'],
  [2, daily, 'quests', 1, '灯のしずくを探しに出かけよう(クエストを1回クリア)', 'ゴールド 500'],
  [3, daily, 'quests', 3, '寄り道も仕事のうち(クエストを3回クリア)', '灯蜜の小瓶'],
  [4, daily, 'matches', 1, '闘技場で握手をしよう(対戦を1回)', 'ゴールド 500'],
  [5, daily, 'matches', 3, '顔なじみを作ろう(対戦を3回)', '技の書きつけ'],
  [6, daily, 'trainings', 1, '仲間と汗を流そう(強化か鍛錬を1回)', 'ゴールド 800'],
  [7, journey, 'quests', 5, '煙突の向こうまで(クエストを5回クリア)', '招き札'],
  [8, journey, 'quests', 15, '毛布を借りるまで(クエストを15回クリア)', '時計塔の鍵 2'],
  [9, journey, 'draws', 10, '十人と友だちになろう(ガチャを10回引く)', '魔宝珠 30'],
  [10, journey, 'draws', 30, '食卓が足りない!(ガチャを30回引く)', '金の招き札'],
  [11, journey, 'trainings', 5, '筋肉痛を分けあおう(強化か鍛錬を5回)', '技の巻物'],
  [12, journey, 'matches', 10, '決着はまた明日(対戦を10回)', '魔宝珠 50'],
  [13, journey, 'logins', 7, '七つの夜を歩こう(合計7日ログイン)', '月見だんご 7'],
];
export const missionRows = missions.map(([id, tab, counter, count, message, gift]) => ({
  user_mission_id: id,
  mission_type: tab,
  mission_category: categories[counter],
  mission_message: message.replace('(', '\n('),
  mission_count_max: count,
  ...reward(gift),
  transmission_term_datetime: end,
  server: { counter, renewed: renewed[tab] },
}));

// prettier-ignore
const achievements = {
  quests: ['クエストを*回クリアする', [101, 10, '魔宝珠 20'], [102, 50, '技の巻物 2'], [103, 100, '称号 13'], [104, 300, '金の招き札 2'], [105, 1000, '称号 15']],
  matches: ['ほかの術士と*回対戦する', [201, 5, '魔宝珠 20'], [202, 30, '技の巻物 2'], [203, 99, '称号 23'], [204, 300, '金の招き札 2'], [205, 1000, '称号 24']],
  draws: ['ガチャを*回引く', [301, 20, 'ゴールド 5000'], [302, 100, '称号 19'], [303, 300, '金の招き札 2'], [304, 500, '称号 20']],
  trainings: ['強化か鍛錬を*回する', [401, 10, 'ゴールド 3000'], [402, 50, '秘伝の巻物'], [403, 100, '称号 21'], [404, 300, '称号 22']],
  logins: ['合計*日ログインする', [501, 3, '魔宝珠 20'], [502, 14, '灯蜜の大瓶 2'], [503, 30, '称号 17'], [504, 100, '称号 34'], [505, 365, '金の招き札 5']],
  promotions: ['昇格戦を*回勝ちぬく', [601, 1, '称号 26'], [602, 2, '称号 27'], [603, 3, '称号 28'], [604, 4, '称号 29']],
};
export const achievementRows = Object.entries(achievements).flatMap(([counter, [message, ...stages]]) =>
  stages.map(([id, count, gift], stage) => ({
    user_achievements_id: id,
    achievement_category: categories[counter],
    category_stage: stage + 1,
    achievement_message: message.replace('*', count),
    achievement_count_max: count,
    ...reward(gift),
    achievement_transmission_term: never,
    server: { counter },
  })),
);
