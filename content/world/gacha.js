import { itemNamed } from './items.js';
import { refuse } from './refuse.js';
import { unitNamed } from './rewards.js';
import { never } from './time.js';
import { units } from './units.js';

const normal = units.filter((unit) => unit.stage === 0 && !unit.isMaterial);

// The chances of each rarity from N to UR, in parts of 1,000. The units of one rarity share them; those in the lights come three times as often.
function pool(chances, { colours = [1, 2, 3, 4, 5], lit = [], ...others } = {}) {
  refuse(others);
  const litIds = lit.map((name) => unitNamed(name).id);
  return chances.flatMap((chance, i) => {
    const members = normal.filter((unit) => unit.rarity === i + 1 && colours.includes(unit.colour));
    const shares = members.map((unit) => (litIds.includes(unit.id) ? 3 : 1));
    const all = shares.reduce((sum, share) => sum + share, 0);
    return chance === 0
      ? []
      : members.map((unit, j) => ({ character_card_id: unit.id, weight: Math.round((chance * 1000 * shares[j]) / all) }));
  });
}

const usual = [300, 430, 190, 65, 15];
const [both, onlyOne, onlyTen] = [1, 2, 3];

// Costs: { stone: 50 } for one draw, { item: '招き札', number: 3 } for one that takes several; ten cost ten times as much when nothing else is said.
function offer(id, name, type, cost, members, { ten = 10, limit = 0, ...others } = {}) {
  refuse(others);
  const costs = (shots, factor) => ({
    [`cost_stone_${shots}`]: (cost.stone ?? 0) * factor,
    [`cost_gold_${shots}`]: (cost.gold ?? 0) * factor,
    [`cost_item_id_${shots}`]: cost.item && factor ? itemNamed(cost.item) : 0,
    [`cost_item_num_${shots}`]: cost.item ? factor * (cost.number ?? 1) : 0,
  });
  return {
    character_gacha_id: id,
    gacha_name: name,
    gacha_table_url: `/client/view/gacha_${id}.html`,
    lottery_type: type,
    step_num: 0,
    gacha_mount_url: `/banner/gacha/${id}.png`,
    ...costs(1, type === onlyTen ? 0 : 1),
    ...costs(10, type === onlyOne ? 0 : ten),
    term_datetime: never,
    server: { draw_limit: limit, character_card_list: members },
  };
}

export const gachaRows = [
  offer(1001, 'はじめてのガチャ', both, { stone: 50 }, pool(usual)), // the tutorial's alone
  offer(8001, '旅立ちの十人', onlyTen, { stone: 50 }, pool([0, 600, 300, 80, 20]), { ten: 5, limit: 10 }), // stands first until it is drawn
  // Those for things are shown as soon as the player has enough of them, and before all that cost stones.
  offer(9001, '招き札のガチャ', onlyOne, { item: '招き札' }, pool([0, 700, 250, 45, 5])),
  offer(9002, '金の招き札のガチャ', onlyOne, { item: '金の招き札' }, pool([0, 0, 700, 250, 50])),
  offer(
    9003,
    '夜市の福引',
    onlyOne,
    { item: 'うさぎの半券', number: 5 },
    pool(usual, { lit: ['ルネッタ', 'タイラン', 'ラオ', 'ハヤセ', 'シーニャ', 'ミミコ'] }),
  ),
  offer(1006, '灯環のガチャ', both, { stone: 50 }, pool(usual)),
  offer(
    1002,
    '炉と砂の大市',
    both,
    { stone: 50 },
    pool(usual, { colours: [1, 3], lit: ['イグラード', 'グリフェオン', 'バルドネ', 'レイラント'] }),
  ),
  offer(
    1003,
    '氷と森の音楽会',
    both,
    { stone: 50 },
    pool(usual, { colours: [2, 4], lit: ['ヴァルゼーン', 'スイリュウ', 'オケアン', 'ロクショウ'] }),
  ),
  offer(1004, '宵闇の仮面舞踏会', both, { stone: 50 }, pool(usual, { colours: [5], lit: ['ヴラディオ', 'ルガディス'] })),
  offer(1005, '街角の呼び声', both, { gold: 500 }, pool([620, 350, 30, 0, 0])),
];
