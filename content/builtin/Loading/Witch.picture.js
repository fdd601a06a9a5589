import { unitFigure } from '#look';
import { units } from '../../world/units.js';

const figure = unitFigure(units.find(({ name, stage }) => name === 'ルネッタ' && stage));
export default { ...figure, width: 736, height: 872 }; // as it is shown
