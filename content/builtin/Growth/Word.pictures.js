import { down, ink, picture, words } from '#look';

// What came of it, in letters of fire; in cold ones when nothing did.
const fire = [[0, '#ffffff'], [0.45, '#ffe25a'], [1, '#ff8a1e']];
const cold = [[0, '#ffffff'], [0.5, '#d4e4ff'], [1, '#8fa2d8']];
function word(text, width, size, { steps = fire, edge = '#6a0a1c' } = {}) {
  const height = Math.round(size * 1.5);
  const slanted = (fill, stroke, part, lower = 0) => words(text, width / 2, height / 2 + size * (0.36 + lower), size, { fill, edge: stroke, edgeWidth: size * part, more: 'font-style="italic" style="stroke-opacity:1"' });
  return picture(width, height, `<defs>${down('letters', ...steps)}</defs>${slanted(ink, ink, 0.3, 0.03)}${slanted(edge, edge, 0.3)}${slanted('url(#letters)', 'none', 0)}`);
}

export default {
  Success: word('成功', 340, 132), BigSuccess: word('大成功', 470, 132), SuperSuccess: word('超成功', 470, 132),
  Evolution: word('進化', 340, 132), LevelUp: word('LEVEL UP', 240, 40),
  Up: word('UP!', 130, 50), Miss: word('そのまま', 210, 40, { steps: cold, edge: '#26305c' }),
};
