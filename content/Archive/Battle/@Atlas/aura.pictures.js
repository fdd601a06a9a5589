import { aura } from '../../../look/battle.js';

export default { aura_atkup: aura('#ffb13c'), aura_atkdown: aura('#4a8cff'), aura_atkup_down: aura('#ffb13c', '#4a8cff') };
