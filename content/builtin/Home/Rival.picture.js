import { inset, picture, unitFigure } from '#look';
import { unitNamed } from '../../world/rewards.js';

// Waits in the button to the matches.
export default picture(208, 247, inset(unitFigure(unitNamed('カゲマル')), 0, 0, 208));
