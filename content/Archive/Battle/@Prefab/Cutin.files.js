// The opening shows the units beside the leader in windows along a side's edge, one after the other. `Cutin3` has three.
const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const height = 186;
const text = (no) => ({ name: `Text_passive${no}`, active: false, from: 'Text/Value', rect: { anchor: 'fill bottom', size: [0, 28] }, Text: { size: 22, smallest: 20, wrap: false } });

function windows(count, isEnemy) {
  const width = 720 / count;
  const mask = (no) => ({
    name: `CutinMask${no}`, active: false, rect: { anchor: 'left', at: [(no - 1) * width, 0], size: [width, height] }, Mask: {}, Image: image('UI/Panel/Round', { color: isEnemy ? '#5A1838' : '#1C2C6C' }),
    children: [
      { name: 'CharaImage', rect: { at: [0, -4], size: [290, 344] }, Image: image(null) },
      { name: 'Veil', rect: { anchor: 'fill bottom', size: [0, 110] }, Image: image('UI/Panel/VeilLow') },
      { name: 'Texts', rect: { anchor: 'fill', margins: [8, 0, 8, 8] }, VerticalLayout: { align: [0.5, 0] }, children: [1, 2, 3, 4].map(text) },
      { name: 'Frame', rect: { anchor: 'fill' }, Image: image('UI/Panel/RoundLine', { color: isEnemy ? '#FFB3A0' : '#8FD6FF' }) },
    ],
  });
  const masks = Array.from({ length: count }, (_, i) => mask(i + 1));
  return { name: 'Cutin', rect: { anchor: isEnemy ? 'top' : 'bottom', size: [720, height] }, Animator: { clip: `Battle/Windows${count}` }, children: masks };
}
export default {
  ...Object.fromEntries([1, 2, 3, 4].flatMap((count) => [[`Cutin${count}.template`, windows(count, false)], [`Cutin${count}_enemy.template`, windows(count, true)]])),
  'Cutin_skill.template': { from: 'Battle/SkillCutin' }, 'Cutin_skill_enemy.template': {
    from: 'Battle/SkillCutin', Animator: { clip: 'Battle/SkillCutinFoe' },
    children: [{ name: 'Camera_cutin', children: [1, 2, 3].map((no) => ({ name: `Way${no}`, Image: { sprite: 'Battle/Field/ArrowDown' } })) }],
  },
};
