import { gate } from '#look';
import { unitNamed } from '../../world/rewards.js';

// The kinds of quests that are always there; the one of an event has its own banner.
export default {
  Main: gate('メインクエスト', '眠った灯を\nさがす旅', ['ルネッタ', 'ポルカ'].map(unitNamed), 2),
  Daily: gate('曜日クエスト', '進化の材料を\n集めよう', ['ドミナク', 'スフィラ'].map(unitNamed)),
};
