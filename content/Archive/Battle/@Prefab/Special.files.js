// A special card acts: a band with its sign and its name, in the middle of the field.
const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const cards = { _bom: ['Bomb', '爆弾'], '': ['Poison', '毒'], _wall: ['Wall', '壁'], _trap: ['Trap', '罠'], _powerup: ['Up', '強化'], _powerdown: ['Down', '弱化'], _holylight: ['Release', '解除'] };
const sides = { User: { at: [0, 309], scale: 1.33, color: '#2467C9D0' }, Enemy: { at: [0, 271], scale: 1.6, color: '#A01C34D0' } }; // both meet in one place

const cutIn = ([sign, name], { at, scale, color }) => ({
  name: 'Special', rect: { at, size: [460, 96], scale }, Animator: { clip: 'Battle/SpecialActs' },
  children: [
    { name: 'Body', rect: { anchor: 'fill' }, CanvasGroup: {}, Image: image('UI/Panel/Band', { color }),
      children: [
        { name: 'Sign', rect: { at: [-74, 0], size: [88, 88] }, Image: image(`Battle/Mark/${sign}`) },
        { name: 'Name', from: 'Text/Heading', rect: { at: [54, 0], size: [160, 80] }, Text: { text: name, size: 54, wrap: false } },
      ] },
  ],
});
export default Object.fromEntries(Object.entries(sides).flatMap(([side, place]) => Object.entries(cards).map(([card, look]) => [`${side}_Specialcard${card}.template`, cutIn(look, place)])));
