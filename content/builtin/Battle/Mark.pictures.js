import { mark, marks } from '../../look/battle.js';

// Special cards, and what lies on a unit or a side.
export default Object.fromEntries(marks.map((name) => [name, mark(name)]));
