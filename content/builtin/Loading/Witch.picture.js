import { unitFigure } from '#look';
import { units } from '../../world/units.js';

export default unitFigure(units.find(({ name, stage }) => name === 'ルネッタ' && stage));
