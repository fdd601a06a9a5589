import { attributes } from '../../../../look/palette.js';

// What a skill does, in the colour of the circle that has fired it. The words fill the place where they stand.
const words = ['HP回復', 'HP吸収', 'ATKアップ', '追加ダメージ', '反撃', '2連撃', 'ATKダウン', 'ダメージ軽減', 'ダメージ制限', '追加ダメージ軽減', 'カード率アップ',
  '特殊カードアップ', 'カード率ダウン', '特殊カードダウン', '特殊カード無効', 'スキル封じ', '場封じ', '魔法陣の色変え', 'SPチャージ', '回復封じ', '壁返し'];
const tones = [['#ffe25a', '', '#7a3410'], ...Object.values(attributes)];
const inColour = (text) => ([light, , dark], i) => ({ name: `Colour${i}`, active: false, from: 'Battle/Words', Text: { text, shade: light.toUpperCase(), edgeColor: `${dark.toUpperCase()}FF` } });

const landing = (text) => (/アップ|回復$|チャージ/.test(text) ? 'WordsOfMore' : /ダウン|軽減/.test(text) ? 'WordsOfLess' : 'WordsLand');

const effect = (text) => ({
  name: 'Skill_typography', rect: { anchor: 'fill' }, AnimeEvent: {}, Animator: { controller: `Battle/${landing(text)}` },
  children: [{ name: 'Arrow', rect: { anchor: 'fill' } }, { name: 'Body', rect: { anchor: 'fill' }, CanvasGroup: {}, children: tones.map(inColour(text)) }],
});
export default { 'Skill_arrow.template': { from: 'Battle/WordArrows' }, ...Object.fromEntries(words.map((text, i) => [`Skill_typography${String(i + 1).padStart(2, '0')}.template`, effect(text)])) };
