// A circle glows while the next card could complete it: none, one number, one colour, a run or a skill's hand, and both.
const tones = ['#FFFFFF00', '#8FD6FF', '#FFE27A', '#B2F59A', '#FFB13C', '#FF8AD6'];
const glow = (color) => ({ loop: true, keys: { Ring: { color: [[0, color]], scale: [[0, 1]], alpha: [[0, 0.5], [0.5, 1], [1, 0.5]] } } });
export default Object.fromEntries(tones.map((color, kind) => [`Effect_reach0${kind}.clip`, glow(color)]));
