import { castWords, down, ink, picture, words } from '#look';

// The ranks from the highest down, each in light, middle and dark.
const ranks = [
  ['レジェンド', '#ffd1f3', '#b06bff', '#4a1c86'], ['プラチナ', '#f2fbff', '#8fc4d8', '#24566e'], ['ゴールド', '#fff0a8', '#e0a02c', '#6e4408'],
  ['シルバー', '#ffffff', '#a9bde8', '#3c4c7c'], ['ブロンズ', '#ffe0c0', '#d88a52', '#6a3216'], ['リーフ', '#e2ffc8', '#5cbc70', '#1a5a34'],
];

function name([text, light, middle, dark]) {
  const letters = (fill, edge, part, lower = 0) => words(text, 230, 95 + lower, 82, { fill, edge, edgeWidth: part * 82, more: 'style="stroke-opacity:1"' });
  return picture(460, 130, `<defs>${down('face', [0, '#fff'], [0.5, light], [0.54, middle], [1, light])}</defs>${letters('#12062c', '#12062c', 0.36, 4)}${letters('#fff', '#fff', 0.26)}${letters(dark, dark, 0.18)}${letters('url(#face)', 'none', 0)}`);
}

const crest = ([, light, middle]) => picture(60, 64, `<path d="M3 3 H57 V34 Q57 50 30 61 Q3 50 3 34Z" fill="${middle}" stroke="${ink}" stroke-width="5" stroke-linejoin="round"/><path d="M13 13 H30 V50 Q13 43 13 32Z" fill="${light}"/>`);

const ribbon = picture(262, 62, '<path d="M6 6 H256 L240 31 L256 56 H6Z" fill="url(#orange)" stroke="url(#gold)" stroke-width="4" stroke-linejoin="round"/>');

export default {
  Ribbon: ribbon,
  ...Object.fromEntries(ranks.flatMap((rank, i) => [[`Name${i + 1}`, name(rank)], [`Crest${i + 1}`, crest(rank)]])),
  Final: picture(720, 130, castWords('結果発表', 360, 96, 92)),
  RankUp: picture(640, 180, castWords('RANK UP', 320, 132, 128)), ClassUp: picture(620, 160, castWords('CLASS UP', 310, 116, 104)),
};
