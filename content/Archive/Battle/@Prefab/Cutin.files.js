// The opening shows the units beside the leader in windows along a side's edge, one after the other. `Cutin3` has three.
import { windowShapes } from '../../../look/battle.js';

const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const height = 186;
const text = (no) => ({ name: `Text_passive${no}`, active: false, from: 'Text/Value', rect: { anchor: 'fill bottom', size: [0, 28] }, Text: { size: 22, smallest: 20, wrap: false } });
const inside = (corners) => corners.map(([x, y]) => [x + (x < 0.5 ? 0.02 : -0.02), y]); // within the window's edge

function windows(count, isEnemy) {
  const window = (_, i) => {
    const place = i === 0 ? 'First' : i === 3 ? 'Last' : 'Middle';
    const corners = inside(windowShapes[place]);
    return {
      name: `CutinMask${i + 1}`, active: false, rect: { anchor: [i / 4, 0, (i + 1) / 4, 1], margins: [-13, -8, -13, -8] },
      children: [
        ...[1, 2, 3, 4, 5].map((colour) => ({ name: `Colour${colour}`, active: false, rect: { anchor: 'fill' }, Image: image(`Battle/Window/${place}${colour}`) })),
        { name: 'CharaImage', rect: { anchor: 'fill' }, CutOut: { corners, across: 0.74, middle: [0.5, 0.585], face: 0.5, takesTouches: false } },
        { name: 'Veil', rect: { anchor: 'fill' }, CutOut: image('Battle/Field/WindowVeil', { corners }) },
        { name: 'Texts', rect: { anchor: 'fill', margins: [14, 0, 22, 20] }, VerticalLayout: { align: [0.5, 0] }, children: [1, 2, 3, 4].map(text) },
      ],
    };
  };
  return { name: 'Cutin', rect: { anchor: isEnemy ? 'fill top' : 'fill bottom', size: [0, height] }, Animator: { clip: `Battle/Windows${count}` }, children: Array.from({ length: count }, window) };
}
export default {
  ...Object.fromEntries([1, 2, 3, 4].flatMap((count) => [[`Cutin${count}.template`, windows(count, false)], [`Cutin${count}_enemy.template`, windows(count, true)]])),
  'Cutin_skill.template': { from: 'Battle/SkillCutin' }, 'Cutin_skill_enemy.template': {
    from: 'Battle/SkillCutin', Animator: { clip: 'Battle/SkillCutinFoe' },
    children: [{ name: 'Camera_cutin', children: ['B4', 'E6', '9A'].map((alpha, i) => ({ name: `Way${i + 1}`, Image: { color: `#FF8A6B${alpha}` } })) }],
  },
};
