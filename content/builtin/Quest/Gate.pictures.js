import { gate } from '#look';
import { areas, opponentsOf } from '../../world/quests.js';
import { unitNamed } from '../../world/rewards.js';

const tower = areas.find((area) => area.list === 'week');

// The kinds of quests. An event has a banner of its own, which takes the place of this one.
export default {
  Main: gate('メインクエスト', '眠った灯を\nさがす旅', ['ルネッタ', 'ポルカ'].map(unitNamed), 2),
  Event: gate('イベントクエスト', 'いまは\n開催していません', ['タイラン', 'ハチミ'].map(unitNamed)),
  Daily: gate('時計塔クエスト', `進化素材集め\n${opponentsOf(tower)}`, ['ドミナク', 'スフィラ'].map(unitNamed)),
};
