import { fieryWords } from '../../../look/battle.js';

// What a completed circle is called.
const named = { attack_3card: '同数', attack_flash: '同色', attack_straight: '連番', attack_straightflash: '同色連番', attack_special: 'スキル' };
export default Object.fromEntries(Object.entries(named).map(([name, word]) => [name, fieryWords(word, 240, 84, word.length > 3 ? 46 : 54)]));
