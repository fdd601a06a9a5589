import { around, attributes, circle, colours, icon, ink, picture, polar, rays } from '#look';
import { items } from '../../../world/items.js';

const size = 112;

// A symbol in its light. The rarer an item, the more shines around it.
function draw(symbol, colour, tier) {
  const [light, middle] = attributes[colours[colour - 1]];
  const sparks = Array.from({ length: (tier - 1) * 3 }, (_, i) => {
    const [x, y] = polar(56, 54, 44 + (i % 2) * 5, i / ((tier - 1) * 3) + 0.08);
    return `${circle(x, y, 9, 'fill="url(#spark)"')}${circle(x, y, 2, 'fill="#fff"')}`;
  });
  return picture(size, size, `<defs>${around('glow', [0, light, 0.75], [0.55, middle, 0.35], [1, middle, 0])}</defs>
${circle(56, 54, 54, 'fill="url(#glow)"')}${tier > 1 ? rays(56, 54, 54, 12, 0.12 * tier) : ''}
${icon(symbol, 14, 14, 84, ink, 'opacity=".55" filter="url(#blur-2)"')}${icon(symbol, 14, 11, 84, tier > 2 ? 'url(#gold-down)' : `url(#front-${colours[colour - 1]})`)}${sparks.join('')}`);
}

// 3, 4, 5 and 9 stand for gold, titles, stamp cards and stones.
export default {
  item_3: draw('two-coins', 3, 2), item_4: draw('laurels', 4, 2), item_5: draw('wax-seal', 1, 1), item_9: draw('cut-diamond', 2, 2),
  ...Object.fromEntries(items.map(({ id, symbol, colour, tier }) => [`item_${id}`, draw(symbol, colour, tier)])),
};
