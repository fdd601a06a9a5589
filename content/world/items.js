import { colourNames, colours } from './colours.js';

// Every item: its number, its name, what it looks like (a thing of look/things.js with its colours), and what the game tells of it.
// prettier-ignore
const shards = [
  ['火の粉のかけら', '炉の結晶', 'ヴォルヴェルグの宝輪', 'くしゃみをした竜のまわりでよく拾える。まだあたたかい。', '千年燃えた炉の底に残る、炎の芯。', '女王デライラが火の灯に立てた誓いの輪。'],
  ['霜のかけら', '凍てつく結晶', 'メルクーチェの宝輪', '窓に咲いた霜の花を、そっとはがしたもの。', '吹雪の中心で、一粒だけ静かに育つ。', '女王レギーナが氷の灯に立てた誓いの輪。'],
  ['砂金のかけら', '陽炎の結晶', 'アルゾラムの宝輪', '砂漠の風が、隊商の靴底に忘れていったもの。', '真昼の砂丘で、手をのばした者だけが持ち帰れる。', '女王アーティファが砂の灯に立てた誓いの輪。'],
  ['若葉のかけら', '木もれ日の結晶', 'クラルの宝輪', '踏まれても折れなかった、小さな葉のかけら。', '森のいちばん奥で、光がかたまったもの。', '女王コウギョクが森の灯に立てた誓いの輪。'],
  ['宵闇のかけら', '鐘の音の結晶', 'プルトーラの宝輪', '夕暮れどき、影の端からこぼれ落ちる。', '最後の鐘の響きを、瓶の中で冷やしたもの。', '女王エイレーネーが夜の灯に立てた誓いの輪。'],
];
const shardItems = shards.flatMap((row, i) =>
  [0, 1, 2].map((size) => ({
    id: 301 + i * 10 + size,
    name: row[size],
    look: [['shard', 'cluster', 'ring'][size], colours[i]],
    text: `${row[size + 3]}\n${colourNames[i]}属性の契約者の進化に使う。`,
  })),
);

const goods = [
  [101, '灯蜜の小瓶', ['vial'], '街灯の蜂が集めた蜜。ひと口で、もうひと仕事できる気分になる。\n最大APの半分を回復する。'],
  [102, '灯蜜の大瓶', ['bottle', '#ffd95a'], '灯守が夜勤明けに飲む、とっておき。\n最大APと同じ量を回復する。'],
  [201, '技の書きつけ', ['scroll'], '食堂の注文票の裏に書かれた、達人の走り書き。\n鍛錬に使うと、スキルが上がりやすい。'],
  [
    202,
    '技の巻物',
    ['scroll', '#d8435a'],
    '前半は技、後半は師匠の自慢話。前半だけでも十分ためになる。\n鍛錬に使うと、スキルがよく上がる。',
  ],
  [
    203,
    '秘伝の巻物',
    ['scroll', '#8a5ae0'],
    '最後の頁に「あとは気合い」とだけある。だが、それが効く。\n鍛錬に使うと、スキルがとてもよく上がる。',
  ],
  [390, '九つ目の灯のしずく', ['drop'], '消えた灯が、最後にこぼした光。どの色でもあり、どの色でもない。\nURの契約者の進化に使う。'],
  [401, '招き札', ['ticket'], '灯環に名を書いて放つ札。だれかが「はい」と答えてくれる。\n「招き札のガチャ」で1枚使う。'],
  [402, '金の招き札', ['ticket', '#ffcf4a'], '金の縁どりの札。名のある者ほど、筆跡の立派な招待に弱い。\n「金の招き札のガチャ」で1枚使う。'],
  [
    501,
    '時計塔の鍵',
    ['key'],
    '五つの刻をめぐった先の扉を開く、古い鍵。一度回すと、役目を終えて眠る。\n「五色の時計塔」の奥の間に入るときに使う。',
  ],
  [601, '月見だんご', ['dango'], '月うさぎの手作り。一つだけ、ほんとうに月の味がする。\n「月うさぎの夜市」の大食い大会の参加費になる。'],
  [602, 'うさぎの半券', ['ticket', '#9be07a'], '夜市の的当てで使った半券。裏に「またきてね」と書いてある。\n「夜市の福引」で5枚使う。'],
].map(([id, name, look, text]) => ({ id, name, look, text }));

export const items = [...goods, ...shardItems].sort((a, b) => a.id - b.id);

const byName = new Map(items.map((item) => [item.name, item.id]));
export function itemNamed(name) {
  if (!byName.has(name)) throw new Error(`there is no item "${name}"`);
  return byName.get(name);
}

export const itemRows = items.map(({ id, name }) => ({ item_id: id, item_name: name, item_image_url: '' }));
// What has no number among the items: gold, titles, stamp cards and stones.
const others = [
  { id: 3, text: '五つの国のどこでも通じる金貨。値切るのは三回まで。\n契約者の強化などに使う。' },
  { id: 4, text: '名前の上にかかげる肩書き。名乗るだけで、少し背がのびる。\nプロフィールで付けかえられる。' },
  { id: 5, text: '来るたびに印がひとつ。最後のます目には、いいことがある。\nログインボーナスでたまる。' },
  { id: 9, text: '灯環からこぼれた光が固まった珠。のぞくと、だれかの声がする。\nガチャやAPの回復、所持枠の拡張に使う。' },
];
export const itemTexts = [...others, ...items].map(({ id, text }) => ({
  item_id: String(id),
  item_description: text.replaceAll('\n', '\\n'),
}));

// What a unit needs to grow, by its colour and rarity: the number of small, middle and large shards, and of drops.
const needs = { 2: [5, 0, 0, 0], 3: [8, 3, 0, 0], 4: [10, 6, 1, 0], 5: [15, 10, 3, 1] };
export const evolutionRows = shards.flatMap((_, i) =>
  Object.entries(needs).map(([rarity, numbers]) => {
    const used = numbers.map((number, size) => [size < 3 ? 301 + i * 10 + size : 390, number]).filter(([, number]) => number > 0);
    const slots = Array.from({ length: 5 }, (_, slot) => used[slot] ?? [0, 0]);
    return {
      evolution_item_id: (i + 1) * 10 + Number(rarity),
      ...Object.assign({}, ...slots.map(([id, number], slot) => ({ [`item_id${slot + 1}`]: id, [`item_num${slot + 1}`]: number }))),
    };
  }),
);
