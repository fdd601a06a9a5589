import { itemNamed } from './items.js';

// What is the same for the whole game, and how a player and their class grow.
const byItem = (values) => JSON.stringify(Object.fromEntries(Object.entries(values).map(([name, value]) => [itemNamed(name), value])));

export const setting = {
  ap_recovery_amount: 180,
  user_battle_cost: 3,
  user_battle_point_base: 100,
  charge_ap_recovery: 50,
  charge_extend_character: '50,300',
  item_cure_ap_list: byItem({ 灯蜜の小瓶: 500, 灯蜜の大瓶: 1000 }), // per mille of all AP
  item_skill_levelup_list: byItem({ 技の書きつけ: [160, 80], 技の巻物: [360, 180], 秘伝の巻物: [900, 450] }), // the first one, and each further one
  composition_cost_base: 10,
  assist_hp_rate: 100,
  assist_atk_rate: 100,
  combination_skill_flag: 1,
  stone_purchase_flag: 1,
  stone_free_use_priority: 1,
};

const lastLevel = 120;
export const levelRows = Array.from({ length: lastLevel }, (_, i) => i + 1).map((level) => ({
  user_level: level,
  user_experience: level < lastLevel ? Math.round(20 + level * 10 + level * level * 0.6) : 0,
  user_ap_max: 30 + Math.floor(level / 2),
  user_deck_cost: 40 + Math.floor(level / 2),
  user_char_card_max: 100 + level,
  user_friend_max: 20 + Math.floor(level / 4),
}));

// Rank 1 is the highest and has no groups. In the others a player climbs from C to S, and then fights for the next rank.
const ranks = ['プラチナ', 'ゴールド', 'シルバー', 'ブロンズ', 'リーフ'];
const groups = ['昇格戦', 'Sクラス', 'Aクラス', 'Bクラス', 'Cクラス'];
export const classRows = [
  { class_id: 1, is_classup: 0, class_name: 'レジェンドランク', class_point: 0 },
  ...ranks.flatMap((rank, i) =>
    groups.map((group, j) => ({
      class_id: 2 + i * 5 + j,
      is_classup: j === 0 ? 1 : 0,
      class_name: `${rank}ランク ${group}`,
      class_point: j === 0 ? 0 : (5 - j) * 100,
    })),
  ),
];

export const titleRows = [
  [1, '灯拾いの見習い', '空から落ちた灯のしずくを拾う人。まだ手袋が大きい。'],
  [2, '眠そうな術士', '夜更かしの証。この国では、ずっと夜だけれど。'],
  [3, '火の国の客人', 'ヴォルヴェルグの炉ばたに、専用の椅子ができた。'],
  [4, '氷の国の客人', 'メルクーチェの毛布を、返さなくてよいと言われた。'],
  [5, '砂の国の客人', 'アルゾラムの市場で、定価で買わせてもらえるようになった。'],
  [6, '森の国の客人', 'クラルの窓口で、整理券がいらなくなった。'],
  [7, '夜の国の客人', 'プルトーラの礼拝堂に、自分のカップがある。'],
  [8, '三枚そろえの名手', '指が勝手に、となりの数字を探す。'],
  [9, '連鎖の鐘つき', 'つないだ一撃は、鐘の音のように続く。'],
  [10, '四枚目の誘惑', '三枚でやめておけばよかった、と何度言ったことか。'],
  [11, '九枚目を待つ者', 'そのカードは、急がない。'],
  [12, '影と握手した人', '影の手は、思ったよりあたたかかった。'],
  [13, '煙突の恩人', '毎年、煙突あてに感謝状が届く。'],
  [14, '休暇願の証人', '百年遅れの判子に、立ち会った。'],
  [15, '灯の代理人', 'もう少しだけ眠る灯のかわりに、街を照らす約束をした。'],
  [16, 'だんご審査員', '八十種類を食べ、どれも一位にした。'],
  [17, 'うさぎの常連', '夜市の屋台で「いつもの」が通じる。'],
  [18, '時計塔の油さし', '刻が一つ増えたら、それはあなたのせい。'],
  [19, '札束ならぬ札の束', '招き札を十枚束ねて、うちわにした。'],
  [20, '図鑑の墨だらけ', '出会った契約者を書きとめすぎて、袖が黒い。'],
  [21, '育て上手', '弟子が先に出世しても、うれしそうな人。'],
  [22, '巻物の虫', '「あとは気合い」の頁だけ、擦り切れている。'],
  [23, '負けず嫌い', '九十九敗までは、数に入らない。'],
  [24, '闘技場の人気者', '勝っても負けても、拍手が大きい。'],
  [25, 'リーフの若芽', '若葉杯で、だれよりも高く伸びた。'],
  [26, 'ブロンズの盾', '守りきった一戦が、いちばんの自慢。'],
  [27, 'シルバーの風', '相手が並べ終わる前に、吹き抜ける。'],
  [28, 'ゴールドの采配', '手札を見ずに勝った、といううわさがある。'],
  [29, 'プラチナの静寂', '対戦相手は、まず深呼吸をする。'],
  [30, 'レジェンドの灯', 'いちばん上の椅子は、少し寒い。毛布を忘れずに。'],
  [31, '新月杯の覇者', '月のない夜に、いちばん明るかった。'],
  [32, '満月杯の覇者', '月が、観客席に見えた。'],
  [33, '灯環戦の生き証人', 'ひとつの季節に、十二勝。昔話のはじまり。'],
  [34, '早起き', '夜明けのない国で、早起きを名のる勇気。'],
  [35, '月見の友', '同じ月を、同じだんごで見た。'],
].map(([id, name, explanation]) => ({ user_title_id: id, user_title_name: name, user_title_explanation: explanation }));
