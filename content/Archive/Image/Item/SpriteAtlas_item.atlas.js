import { picture, thing } from '#look';
import { items } from '../../../world/items.js';

const size = 112;
const draw = (name, ...colours) => picture(size, size, thing(name, size / 2, size / 2, size - 4, ...colours));

// 3, 4, 5 and 9 stand for gold, titles, stamp cards and stones.
export default {
  item_3: draw('coin'), item_4: draw('medal'), item_5: draw('letter'), item_9: draw('gem'), ...Object.fromEntries(items.map(({ id, look }) => [`item_${id}`, draw(...look)])),
};
