import { colours } from '../../../look/palette.js';

// What flies to the other side, and what it does there, in the colour of who attacks. An attack needs its arrow: without
// one it deals nothing. It hits 0.3 seconds after it has left.
const inColours = (picture) => colours.map((_, i) => ({ name: `Colour${i + 1}`, active: false, rect: { anchor: 'fill' }, Image: { sprite: `Battle/Field/${picture}${i + 1}`, takesTouches: false } }));
const arrow = (name, controller, size) => ({
  name, rect: { size: [0, 0] }, Animator: { controller },
  children: [{ name: 'Bolt', rect: { pivot: [0.5, 0], size }, children: inColours('Bolt') }],
});
const hit = (size, sparks, speed) => ({
  name: 'Hit', rect: { size: [0, 0] }, Animator: { clip: 'Battle/HitLands' },
  children: [
    { name: 'Wave', rect: { size: [size * 0.8, size * 0.8] }, Image: { sprite: 'UI/Light/Ring', color: '#FFE9C0', takesTouches: false } },
    { name: 'Burst', rect: { size: [size, size] }, children: inColours('Burst') },
    { name: 'Sparks', active: false, from: 'Effect/Sparks', rect: { size: [80, 80] }, ParticleSystem: { burst: sparks, speed: [speed / 3, speed], colors: ['#FFFFFF', '#FFF0C8', '#FFC45A00'] } },
    { name: 'Stars', active: false, from: 'Effect/Sparks', rect: { size: [120, 120] }, ParticleSystem: { picture: 'UI/Light/Star', burst: 9, speed: [speed / 2, speed * 1.2], pull: [0, 0], life: [0.25, 0.5], size: [40, 96], sizes: [0.3, 1, 0], colors: ['#FFFFFF', '#FFFFFF', '#FFFFFF00'] } },
  ],
});

export default {
  'lightarrow.template': arrow('lightarrow', 'Battle/Arrow', [110, 520]), 'lightarrow_collabo.template': arrow('lightarrow_collabo', 'Battle/ArrowOfAll', [220, 760]),
  'effect_Bom01.template': hit(440, 24, 700), 'effect_Bom_collabo.template': hit(700, 50, 1000),
};
