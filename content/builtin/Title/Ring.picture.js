import { ninefold, picture } from '#look';

export default picture(860, 860, ninefold(430, 430, 318, { line: 3 }));
