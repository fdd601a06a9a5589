import { gate } from '#look';
import { unitNamed } from '../../world/rewards.js';

// The kinds of quests. An event has a banner of its own, which takes the place of this one.
export default {
  Main: gate('メインクエスト', '眠った灯を\nさがす旅', ['ルネッタ', 'ポルカ'].map(unitNamed), 2),
  Event: gate('イベントクエスト', 'いまは\n開かれていません', ['タイラン', 'ハチミ'].map(unitNamed)),
  Daily: gate('曜日クエスト', 'Lv.15から\n進化素材集め', ['ドミナク', 'スフィラ'].map(unitNamed)),
};
