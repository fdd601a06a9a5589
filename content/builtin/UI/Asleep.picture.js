import { personFigure } from '#look';
export default personFigure('guide', 'sleepy');
