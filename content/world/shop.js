import { refuse } from './refuse.js';
import { rewards } from './rewards.js';
import { never, start } from './time.js';

const [stones, goods] = [1, 2];

// What the store sells for money. `bought` are stones that were paid for; everything else comes as a gift with them.
function article(id, type, product, yen, name, outline, text, { bought = 0, gifts = [], limit = 0, onSale = 1, ...others } = {}) {
  refuse(others);
  if (limit > 0 !== outline.includes('*'))
    throw new Error(`article ${id}: a "*" in its line stands for how often it is sold to each player`);
  return {
    charge_article_id: id,
    charge_article_type: type,
    charge_article_name: name,
    charge_article_explanation: text,
    charge_article_outline_explanation: outline.replace('*', limit),
    charge_article_image_url: `/banner/article/${id}.png`,
    charge_article_base_image_url: '',
    charge_article_item_id: `gloamrift.${product}`,
    portal_point: yen,
    deliver_flag: onSale,
    start_datetime: start,
    term_datetime: never,
    purchase_num_limit: limit,
    server: { user_stone_charge: bought, reward_list: rewards(...gifts) },
  };
}

export const articleRows = [
  article(1, stones, 'stones60', 120, '魔宝珠 60個', 'ポケットに入る分だけ', '灯環からこぼれた光が固まった魔宝珠60個です。', {
    bought: 60,
  }),
  article(2, stones, 'stones260', 480, '魔宝珠 260個', 'かばんがほんのり光る', '魔宝珠240個と、おまけの20個です。', {
    bought: 240,
    gifts: ['魔宝珠 20'],
  }),
  article(3, stones, 'stones560', 960, '魔宝珠 560個', '十人に会いに行ける', '魔宝珠480個と、おまけの80個です。', {
    bought: 480,
    gifts: ['魔宝珠 80'],
  }),
  article(4, stones, 'stones1800', 2940, '魔宝珠 1,800個', '夜道で読書ができる明るさ', '魔宝珠1,470個と、おまけの330個です。', {
    bought: 1470,
    gifts: ['魔宝珠 330'],
  }),
  article(5, stones, 'stones3800', 5880, '魔宝珠 3,800個', '近所の街灯が休めるほど', '魔宝珠2,940個と、おまけの860個です。', {
    bought: 2940,
    gifts: ['魔宝珠 860'],
  }),
  article(
    11,
    stones,
    'first',
    120,
    '旅のはじまりセット',
    'おひとり様*回かぎり',
    '魔宝珠60個と、旅に役立つ招き札3枚、灯蜜の小瓶5本のセットです。',
    { bought: 60, gifts: ['招き札 3', '灯蜜の小瓶 5'], limit: 1 },
  ),
  article(21, goods, 'oil', 240, '灯守の夜食かご', 'もうひと仕事したい夜に', '灯蜜の小瓶5本と、灯蜜の大瓶2本が入っています。', {
    gifts: ['灯蜜の小瓶 5', '灯蜜の大瓶 2'],
  }),
  article(
    22,
    goods,
    'lesson',
    480,
    '師匠の本棚、下の段',
    'おひとり様*回まで',
    '技の書きつけ10枚、技の巻物3本、秘伝の巻物1本が入っています。どれも、読みかけです。',
    { gifts: ['技の書きつけ 10', '技の巻物 3', '秘伝の巻物 1'], limit: 5 },
  ),
  article(23, goods, 'newyear', 960, '年越しの福袋', '販売は終了しました', '金の招き札2枚と、灯蜜の大瓶5本の福袋です。', {
    gifts: ['金の招き札 2', '灯蜜の大瓶 5'],
    onSale: 0,
  }),
];
