import { faces, gate, headline, heap, offer, picture, stampCard, strip, thing } from '#look';
import { countries } from './colours.js';
import { gachaRows } from './gacha.js';
import { announcementRows } from './home.js';
import { items } from './items.js';
import { classMatchRows, cupMatchRows } from './matches.js';
import { areas, levelsOf, opponentsOf } from './quests.js';
import { unitNamed } from './rewards.js';
import { articleRows } from './shop.js';

const named = (names) => names.split(' ').map(unitNamed);
const lineOf = (what, id, table) => {
  if (!table[id]) throw new Error(`${what} ${id} has no banner: give it a line in this file`);
  return table[id];
};

const cupUnits = { 1: 'カゲマル ルネッタ', 2: 'ラオ ハヤセ', 3: 'チロ タイラン' };
const cupColours = { 1: 5, 2: 3, 3: 4 };

// Strips for the home screen and the news.
const strips = {
  album: ['図鑑、書き直しました', '墨が乾くまで、さわらないでね', 'ポルポーノ フクロク'],
  gacha_1006: ['灯環のガチャ', 'だれかが「はい」と答えてくれる', 'セラフィオン ルネッタ'],
  gacha_1002: ['炉と砂の大市', '値切りは三回まで', 'イグラード グリフェオン'],
  gacha_1003: ['氷と森の音楽会', '港の氷も、聴きほれる', 'ヴァルゼーン スイリュウ'],
  gacha_1004: ['宵闇の仮面舞踏会', '今宵の主役は、伯爵と司祭', 'ヴラディオ ルガディス'],
  gacha_8001: ['旅立ちの十人', 'はじめての旅を、にぎやかに', 'ハヤセ コンノ'],
  gacha_9002: ['金の招き札のガチャ', '立派な紙には、立派な返事', 'ヴラディオ スフィラ'],
  event_20001: ['月うさぎの夜市', 'だんごと、だんごと、だんご', 'ルネッタ タイラン', 2],
  cup_2: ['満月杯 本戦', '月が観客席から見ています', 'ラオ ハヤセ', 3],
  cup_3: ['若葉杯', 'SR以下の契約者たちの晴れ舞台', 'チロ タイラン', 4],
  ...Object.fromEntries(
    classMatchRows.flatMap(({ class_match_id: id, class_match_name: name }) => [
      [`class_${id}`, [name, 'いちばん上の椅子へ', 'ガルド グリフェオン', 5]],
      [`class_${id}_result`, [name, '最終結果が出ました', 'ガルド グリフェオン', 5]],
    ]),
  ),
  ...Object.fromEntries(
    cupMatchRows.map(({ cup_match_id: id, cup_match_name: name }) => [
      `cup_${id}_result`,
      [name, '最終結果が出ました', lineOf('the cup', id, cupUnits), cupColours[id]],
    ]),
  ),
  reward: ['女王たちの懸賞戦', '報酬、増えました', 'オルドロス ジャリール'],
  profile: ['一言を添えて', '助けられる夜があります', 'ミネルカ テンペロ'],
  maintenance: ['灯環のお掃除', '毎月第三水曜の夜更けに', 'ロウソ テレジオ'],
  letter: ['九つ目の灯から', '「もうすこしだけ、ねています」', 'セラフィオン', 2],
  missions: ['今月のミッション', '寄り道も、仕事のうち', 'ツバクロ サルマル'],
  first: ['旅のはじまりセット', 'おひとり様1回かぎり', 'ハムザ ポルカ', 1],
};

const lines = {
  1001: ['門に向かって、呼んでみよう', 'ルネッタ ハヤセ ガルド コンノ タイラン'],
  1006: ['九つの灯に名を放とう', 'セラフィオン ヴラディオ スイリュウ ヴァルゼーン イグラード'],
  1002: ['4人の出現率がアップ', 'イグラード グリフェオン バルドネ レイラント'],
  1003: ['4人の出現率がアップ', 'ヴァルゼーン スイリュウ オケアン ロクショウ'],
  1004: ['ヴラディオとルガディスの出現率がアップ', 'ヴラディオ ルガディス カロンド モルディン'],
  1005: ['ゴールドで、ご近所さんに声をかけよう', 'ポルカ チロ タイラン ペンコフ コンノ'],
  8001: ['R以上の10人を、いつもの半分の魔宝珠で', 'ハヤセ ガルド ミルカ コンノ タイラン'],
  9001: ['招き札1枚で、R以上のだれかが来ます', 'ヘルガ シーニャ コガネマル サギリ カァスケ'],
  9002: ['金の招き札1枚で、SR以上のだれかが来ます', 'スフィラ ジャリール オケアン カゲマル ミスズ'],
  9003: ['半券5枚で1回。夜市の6人が出やすい', 'ルネッタ タイラン ラオ ハヤセ ミミコ'],
};
const itemOf = (id) => items.find((item) => item.id === id);
const heapOf = ({ user_stone_charge: stones, reward_list: gifts }) => {
  const gems = [60, 240, 480, 960, 1470, 1960, 2450, 2940].filter((step) => stones >= step).map(() => ['gem']);
  const others = gifts
    .filter((gift) => gift.item_type === 2)
    .flatMap((gift) => Array(Math.min(2, gift.item_num)).fill(itemOf(gift.item_id).look));
  return gems.length > 0 && others.length > 0 ? heap([...new Set(others), ...gems], true) : heap([...gems, ...others]);
};

const symbol = (...look) => picture(64, 64, thing(look[0], 32, 32, 64, ...look.slice(1))); // of what a draw costs

// Served beside the downloads, below /banner/.
export const bannerPictures = Object.fromEntries([
  ...Object.entries(strips).map(([name, [title, line, units, colour]]) => [`strip/${name}`, strip(title, line, named(units), colour)]),
  ...announcementRows
    .map((row) => row.banner_image_url.match(/faces\/(.*)\.png/)?.[1])
    .filter(Boolean)
    .map((name) => [`faces/${name}`, faces(named(strips[name][2]), strips[name][3])]),
  ...gachaRows.map(({ character_gacha_id: id, gacha_name: name }) => {
    const [line, units] = lineOf('the draw', id, lines);
    return [`gacha/${id}`, offer(name, line, named(units))];
  }),
  ...gachaRows
    .filter((row) => row.character_gacha_id > 8000)
    .map((row) => [`gacha/${row.character_gacha_id}_b`, symbol(...(itemOf(row.cost_item_id_1)?.look ?? ['gem']))]),
  ...articleRows.map((row) => [`article/${row.charge_article_id}`, heapOf(row.server)]),
  ...classMatchRows.map((row) => [`result/class_${row.class_match_id}`, headline(row.class_match_name)]),
  ...cupMatchRows.map((row) => [`result/cup_${row.cup_match_id}`, headline(row.cup_match_name)]),
  ['stamp/5', stampCard('月うさぎの夜市', '今夜のだんごは、ゆでたてです', named('ルネッタ タイラン'), 2)],
]);

// The sprites of areas and matches, which come with the downloads.
const mainAreas = areas.filter((area) => area.list === 'main' && area.id > 1);
const leadersOf = (area) => [...new Set([area.sections.at(-1), area.sections[0]].map((section) => section.waves[0][0]))];
const areaStrip = (area, line) => strip(area.name, line, leadersOf(area));
const stages = { 1: '前哨戦', 2: '本戦', 3: '結果発表', 4: '' }; // whether it is prepared or counted stands beside it
const cupTop = (line) => gate('カップ戦', line, named('ラオ ハヤセ'), 3);

export const questBanners = {
  ...Object.fromEntries(
    mainAreas.map((area, i) => [`bnr_main_${area.id}`, areaStrip(area, i < 5 ? `第${i + 1}章 ${countries[i]}` : '最終章 灯環')]),
  ),
  ...Object.fromEntries(
    areas
      .filter((area) => area.list === 'event')
      .flatMap((area) => [
        [`bnr_event_${area.id}`, areaStrip(area, `相手はLv.${levelsOf(area).join('、')}`)],
        [`bnr_eventquest_top_${area.id}`, gate(area.name, `イベントクエスト\n${opponentsOf(area)}`, leadersOf(area))],
      ]),
  ),
  ...Object.fromEntries(
    areas
      .filter((area) => area.list === 'week')
      .map((area) => [`bnr_daily_${area.id}`, areaStrip(area, `進化素材集め ${opponentsOf(area)}`)]),
  ),
  ...Object.fromEntries(
    cupMatchRows.flatMap(({ banner_id: id, cup_match_name: name }) =>
      Object.entries(stages).map(([stage, line]) => [`bnr_cup_${id}_${stage}`, strip(name, line, named(cupUnits[id]), cupColours[id])]),
    ),
  ),
  bnr_cup_top_1: cupTop('前哨戦 開催中'),
  bnr_cup_top_2: cupTop('本戦 開催中'),
  bnr_cup_top_3: cupTop('結果発表'),
  bnr_cup_top_41: cupTop('前哨戦の準備中です'),
  bnr_cup_top_42: cupTop('本戦の準備中です'),
  bnr_cup_top_43: cupTop('順位を\n集計しています'),
  bnr_nocup: gate('カップ戦', 'いまは\n開催していません', named('モルジョフ'), 2),
  bnr_norank: gate('ランク戦', 'いまは\n開催していません', named('ロウソ'), 5),
  bnr_rank_top: gate('ランク戦', 'いちばん上の椅子を\n目ざして', named('グリフェオン ガルド'), 5),
  bnr_rank_low: strip('', '', named('ガルド グリフェオン'), 5),
  bnr_reward_top: gate('報酬戦', '勝つほど\nもらえる', named('オルドロス ジャリール')),
  bnr_reward_1: strip('女王たちの懸賞戦', '見栄っぱりな報酬がずらり', named('オルドロス ジャリール')),
};
