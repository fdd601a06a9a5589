import { inset, picture, unitFigure } from '#look';
import { unitNamed } from '../../world/rewards.js';

// Leans out of the button to the quests.
export default picture(208, 247, inset(unitFigure(unitNamed('ポルカ')), 0, 0, 208));
