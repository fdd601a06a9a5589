import { queenFigure } from '#look';
export default queenFigure(1, 'smile');
