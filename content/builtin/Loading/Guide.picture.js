import { personFigure } from '#look';
export default { ...personFigure('guide', 'normal'), width: 660, height: 782 }; // as it is shown
