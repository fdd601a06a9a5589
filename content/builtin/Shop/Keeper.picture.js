import { personFigure } from '#look';
export default personFigure('keeper', 'smile');
