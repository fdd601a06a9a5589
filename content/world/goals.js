import { reward } from './rewards.js';
import { end, never } from './time.js';

// What is counted, and how the lists sort it.
const categories = { quests: 1, matches: 2, draws: 3, trainings: 4, logins: 5 };

const [daily, journey] = [1, 2];
const renewed = { [daily]: 'day', [journey]: 'month' };
const missions = [
  [daily, 'logins', 1, '灯環にあいさつしよう(ログインする)', '魔宝珠 10'],
  [daily, 'quests', 1, '灯のしずくを探しに出かけよう(クエストを1回クリア)', 'ゴールド 500'],
  [daily, 'quests', 3, '寄り道も仕事のうち(クエストを3回クリア)', '灯蜜の小瓶'],
  [daily, 'matches', 1, '闘技場で握手をしよう(対戦を1回)', 'ゴールド 500'],
  [daily, 'matches', 3, '顔なじみを作ろう(対戦を3回)', '技の書きつけ'],
  [daily, 'trainings', 1, '仲間と汗を流そう(強化か鍛錬を1回)', 'ゴールド 800'],
  [journey, 'quests', 5, '煙突の向こうまで(クエストを5回クリア)', '招き札'],
  [journey, 'quests', 15, '毛布を借りるまで(クエストを15回クリア)', '時計塔の鍵 2'],
  [journey, 'draws', 10, '十人と友だちになろう(ガチャを10回引く)', '魔宝珠 30'],
  [journey, 'draws', 30, '食卓が足りない!(ガチャを30回引く)', '金の招き札'],
  [journey, 'trainings', 5, '筋肉痛を分けあおう(強化か鍛錬を5回)', '技の巻物'],
  [journey, 'matches', 10, '決着はまた明日(対戦を10回)', '魔宝珠 50'],
  [journey, 'logins', 7, '七つの夜を歩こう(合計7日ログイン)', '月見だんご 7'],
];
export const missionRows = missions.map(([tab, counter, count, message, gift], i) => ({
  user_mission_id: i + 1,
  mission_type: tab,
  mission_category: categories[counter],
  mission_message: message.replace('(', '\n('),
  mission_count_max: count,
  ...reward(gift),
  transmission_term_datetime: end,
  server: { counter, renewed: renewed[tab] },
}));

const achievements = {
  quests: ['クエストを*回クリアする', [10, '魔宝珠 20'], [50, '技の巻物 2'], [100, '称号 13'], [300, '金の招き札 2'], [1000, '称号 15']],
  matches: ['ほかの術士と*回対戦する', [5, '魔宝珠 20'], [30, '技の巻物 2'], [99, '称号 23'], [300, '金の招き札 2'], [1000, '称号 24']],
  draws: ['ガチャを*回引く', [20, 'ゴールド 5000'], [100, '称号 19'], [300, '金の招き札 2'], [500, '称号 20']],
  trainings: ['強化か鍛錬を*回する', [10, 'ゴールド 3000'], [50, '秘伝の巻物'], [100, '称号 21'], [300, '称号 22']],
  logins: ['合計*日ログインする', [3, '魔宝珠 20'], [14, '灯蜜の大瓶 2'], [30, '称号 17'], [100, '称号 34'], [365, '金の招き札 5']],
};
export const achievementRows = Object.entries(achievements).flatMap(([counter, [message, ...stages]]) =>
  stages.map(([count, gift], stage) => ({
    user_achievements_id: categories[counter] * 100 + stage + 1,
    achievement_category: categories[counter],
    category_stage: stage + 1,
    achievement_message: message.replace('*', count),
    achievement_count_max: count,
    ...reward(gift),
    achievement_transmission_term: never,
    server: { counter },
  })),
);
