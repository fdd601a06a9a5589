import { queenFigure } from '#look';
export default { ...queenFigure(1, 'smile'), width: 720, height: 853 }; // as it is shown
