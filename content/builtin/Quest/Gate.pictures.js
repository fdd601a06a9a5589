import { gate } from '#look';
import { unitNamed } from '../../world/rewards.js';

// The kinds of quests. An event has a banner of its own, which takes the place of this one.
export default {
  Main: gate('メインクエスト', '眠った灯を\nさがす旅', ['ルネッタ', 'ポルカ'].map(unitNamed), 2),
  Event: gate('イベントクエスト', 'いまは\n開催していません', ['タイラン', 'ハチミ'].map(unitNamed)),
  Daily: gate('曜日クエスト', '進化素材集め\n相手はLv.15から', ['ドミナク', 'スフィラ'].map(unitNamed)),
};
