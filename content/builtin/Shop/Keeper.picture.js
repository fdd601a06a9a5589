import { personFigure } from '#look';
export default { ...personFigure('keeper', 'smile'), width: 780, height: 924 }; // as it is shown
