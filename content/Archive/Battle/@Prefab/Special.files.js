// A special card acts: its sign and its name, to the right of the hand.
const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const cards = { _bom: ['Bomb', '爆弾'], '': ['Poison', '毒'], _wall: ['Wall', '壁'], _trap: ['Trap', '罠'], _powerup: ['Up', '強化', 'Raises'], _powerdown: ['Down', '弱化', 'Lowers'], _holylight: ['Release', '解除'] };
const sides = { User: { at: [402.7, 12], scale: 1.333, color: '#7FD6FF' }, Enemy: { at: [483.2, 64.8], scale: 1.6, color: '#FF8A6B' } }; // one above the other

const cutIn = ([sign, name, acts = 'Acts'], { at, scale, color }) => ({
  name: 'Special', rect: { at, size: [108, 92], scale }, AnimeEvent: {}, Animator: { clip: `Battle/Special${acts}` },
  children: [
    { name: 'Body', rect: { anchor: 'fill' }, CanvasGroup: {}, Image: image('UI/Panel/Flat'),
      children: [
        { name: 'Edge', rect: { anchor: 'fill' }, Image: image('UI/Panel/RoundLine', { color }) },
        { name: 'Sign', rect: { at: [0, 15], size: [58, 58] }, Image: image(`Battle/Mark/${sign}`) },
        { name: 'Name', from: 'Text/Heading', rect: { at: [0, -27], size: [104, 40] }, Text: { text: name, size: 28, wrap: false } },
      ] },
  ],
});
export default Object.fromEntries(Object.entries(sides).flatMap(([side, place]) => Object.entries(cards).map(([card, look]) => [`${side}_Specialcard${card}.template`, cutIn(look, place)])));
