import { fieryWords } from '../../look/battle.js';

// What came of it.
const word = (text, width, size, light = 'fire') => {
  const edge = light === 'cold' ? '#26305c' : '#6a0a1c';
  return fieryWords(text, width, Math.round(size * 1.5), size, { light, edge, outline: edge });
};

export default {
  Success: word('成功', 340, 132), BigSuccess: word('大成功', 470, 132), SuperSuccess: word('超成功', 470, 132), Evolution: word('進化', 340, 132),
  Level: word('LEVEL', 150, 40), Up: word('UP!', 130, 50), Miss: word('そのまま', 210, 40, 'cold'),
};
