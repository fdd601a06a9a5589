// The presentations of draws: three for one unit, three for ten, from the greatest down. All of them keep the same time. A light
// rises from rarity to rarity, as far as those who come are worth it; it goes out, and for a breath nothing is heard; then they are there.
import { attributes, polar } from '#look';

const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const picture = (name, sprite, size, { at = [0, 0], color = '#FFFFFF', ...more } = {}) => ({ name, rect: { at, size: Array.isArray(size) ? size : [size, size] }, Image: image(sprite, { color }), ...more });
const upTo = (count, make) => Array.from({ length: count }, (_, i) => make(i));
const turning = { Animator: { clip: 'Title/Ring' } };
const cover = { anchor: 'fill' };

const rarities = ['N', 'R', 'SR', 'SSR', 'UR'];
const rarityColors = ['#E6DEFF', '#FF9450', '#7CC8FF', '#FFD034', '#FF6CE4'];
const allColors = ['#FF8FE6', '#9FD8FF', '#FFA8F0', '#A8B8FF', '#FF8A7A', '#FFDC70', '#A4F090']; // of UR
const rises = [0.55, 0.9, 1.25, 1.6]; // the light, to R, SR, SSR and UR
const [dark, back] = [1.95, 2.35]; // the breath
const gate = [0, 300]; // its place in the hall

// ---- What happens until the light goes out
const starAt = (i) => polar(gate[0], -gate[1], 235, i / 9).map((way, axis) => Math.round(axis ? -way : way));
const beginnings = {
  // The nine lights of the gate go on.
  Gate: {
    objects: upTo(9, (i) => picture(`Star${i}`, 'UI/Light/Star', 120, { at: starAt(i) })), lights: upTo(9, (i) => `Star${i}`),
    keys: Object.fromEntries(upTo(9, (i) => [`Star${i}`, { scale: [[0, 0], [0.08 + i * 0.1, 0], [0.2 + i * 0.1, 1.7, 'quadOut'], [0.34 + i * 0.1, 1], [dark - 0.1, 1], [dark, 0]], at: [[0, starAt(i)], [dark - 0.2, starAt(i)], [dark, gate, 'sineIn']] }])),
    sounds: [[0.05, 'ID_SE_049'], [1.5, 'ID_SE_046']],
  },
  // A scroll falls out of it, and wants to be opened.
  Letter: {
    objects: [{ name: 'Scroll', rect: { at: [0, 900] }, children: [picture('Glow', 'UI/Light/Glow', 760), picture('Rays', 'UI/Light/Rays', 900, turning), picture('Paper', 'Gacha/Scroll/Closed', [240, 420])] }], lights: ['Scroll/Glow', 'Scroll/Rays'],
    keys: {
      Scroll: { at: [[0, [0, 950]], [0.4, [0, -40], 'sineIn'], [0.52, [0, 40], 'quadOut'], [0.64, [0, 0]], [1.3, [0, 24]], [dark, [0, 60]]], scale: [[0, 1], [dark - 0.2, 1.1], [dark - 0.05, [1.5, 1.7], 'sineIn'], [dark, 0]] },
      'Scroll/Paper': { turn: [[0, 30], [0.4, -8], [0.55, -8], [0.6, 5], [0.68, -8], [0.9, -8], [0.95, 7], [1.03, -10], [1.25, -10], [1.3, 9], [1.38, -12], [1.6, -12], [1.65, 12], [1.73, -12], [1.81, 12], [dark, 0]] },
      'Scroll/Glow': { scale: [[0, 0.3], [0.4, 0.3], [0.6, 0.8], [dark, 1.1]] }, 'Scroll/Rays': { scale: [[0, 0], [0.5, 0], [dark, 1.1]] },
    },
    sounds: [[0.1, 'ID_SE_040'], [0.4, 'ID_SE_056'], [1.6, 'ID_SE_046']],
  },
  // A star falls, bounces, and finds the gate by itself.
  Comet: {
    objects: [
      { name: 'Comet', rect: { at: [420, 0] }, children: [{ name: 'Body', rect: { at: [0, 800] }, children: [picture('Glow', 'UI/Light/Glow', 420), picture('Star', 'UI/Light/Star', 200)] }] },
      ...[215, 108].map((x, i) => ({ name: `Splash${i}`, active: false, from: 'Effect/Sparks', rect: { at: [x, -340], size: [60, 10] } })),
    ], lights: ['Comet/Body/Glow', 'Comet/Body/Star'],
    keys: {
      Comet: { at: [[0, [300, 0]], [dark, [0, 0], 'linear']], scale: [[0, 1], [dark - 0.1, 1.2], [dark, 0]] },
      'Comet/Body': { at: [[0, [0, 850]], [0.55, [0, -330], 'sineIn'], [0.9, [0, 10], 'quadOut'], [1.25, [0, -330], 'sineIn'], [dark, gate, 'quadOut']] },
      'Comet/Body/Star': { turn: [[0, 0], [dark, 700, 'linear']] }, Splash0: { active: [[0, false], [0.55, true]] }, Splash1: { active: [[0, false], [1.25, true]] },
    },
    sounds: [[0.1, 'ID_SE_040'], [0.55, 'ID_SE_051'], [1.25, 'ID_SE_051'], [1.6, 'ID_SE_046']],
  },
};
const hall = ({ objects }) => ({
  name: 'World', rect: cover, CanvasGroup: {},
  children: [
    { from: 'Back/Night', name: 'Hall', Image: { sprite: 'Back/Gacha' } }, { name: 'Dusk', rect: cover, Image: { color: '#0B062066', takesTouches: false } },
    { name: 'Heart', rect: { at: gate }, children: [{ name: 'Beat', children: [picture('Rays', 'UI/Light/Rays', 1100, turning), picture('Glow', 'UI/Light/Glow', 760), picture('Core', 'UI/Light/Glow', 260)] }] }, ...objects,
  ],
});
const inHall = (path) => `World/${path}`;
const beginning = ({ keys, sounds }) => ({
  keys: {
    World: { scale: [[0, 1], [dark, 1.28, 'sineIn']], at: [[0, [0, 0]], [dark, [0, -184], 'sineIn']] },
    'World/Heart': { scale: [[0, 0.1], [0.5, 0.4], [1.6, 0.9], [dark - 0.08, 1.5], [dark, 0]], alpha: [[0, 0.4], [1.6, 1]] },
    ...Object.fromEntries(Object.entries(keys).map(([path, moves]) => [inHall(path), moves])),
  },
  calls: [...sounds.map(([at, id]) => [at, 'PlaySe', id]), ...rises.map((at) => [at, 'Promise']), [dark, 'HoldBreath']],
});

// ---- One unit, seen from near: first its shadow before the light, then itself, then what it is worth
const stage = {
  name: 'Stage', active: false, rect: cover,
  GachaCutInChara: { _charaImage: 'Figure/Picture', _nameText: 'Name', _rarityIcon: 'Rarity', _raritySprites: rarities.map((rarity) => `Gacha/Word/${rarity}`), _evolRaritySprites: ['N', 'R', 'SRPlus', 'SSRPlus', 'URPlus'].map((mark) => `Gacha/Word/${mark}`), _newIcon: 'New/Mark', _lights: ['Shine'], _attributeLight: 'Colour', _attributeColors: Object.values(attributes).map(([, middle]) => middle.toUpperCase()) },
  children: [
    { from: 'Back/Night', name: 'Hall', Image: { sprite: 'Back/Gacha' } }, picture('Colour', 'UI/Light/Glow', [2000, 2300], { at: [0, 120] }), picture('Rays', 'UI/Light/Rays', 2100, { at: [0, 140], color: '#FFFFFF99', ...turning }),
    picture('Light', 'UI/Light/Glow', [860, 980], { at: [0, 140], color: '#FFFFFFC8' }), picture('Ring', 'Gacha/Ring', 800, { at: [0, 140], ...turning }),
    ...['#FFF3D6', '#FFC0DC'].map((tone, i) => ({ name: `Scraps${i}`, active: false, from: 'Effect/Sparks', rect: { at: [0, 160], size: [320, 320] }, ParticleSystem: { picture: 'Gacha/Scroll/Scrap', burst: 26, life: [1.2, 2.8], speed: [260, 980], pull: [0, -460], size: [16, 46], sizes: [1, 1, 0.7], colors: [tone, tone, `${tone}00`], adds: false } })),
    { name: 'Figure', rect: { at: [0, 82], size: [840, 996] }, children: [{ name: 'Picture', rect: cover, Image: image(null, { face: 0.35 }) }] },
    { name: 'Glitter', active: false, from: 'Effect/Rising', rect: { at: [0, -100], size: [760, 900] }, ParticleSystem: { picture: 'UI/Light/Star', rate: 16, burst: 16, life: [0.6, 1.5], speed: [10, 50], size: [24, 84], sizes: [0, 1, 0], colors: ['#FFFFFF', '#FFFFFF'] } },
    { from: 'Back/VeilLow', rect: { size: [0, 400] } }, picture('Shine', 'UI/Light/Glow', [900, 420], { at: [0, -410] }), picture('Rarity', null, [640, 330], { at: [0, -406] }),
    { name: 'Name', from: 'Text/Value', rect: { at: [0, -574], size: [680, 64] }, Text: { size: 44, smallest: 28, edge: 0.125, wrap: false } },
    { name: 'New', active: false, rect: { at: [250, -260], size: [84, 48], scale: 1.7 }, children: [{ name: 'Mark', from: 'Icon/New', rect: { anchor: 'center', at: [0, 0] } }] },
  ],
};
const appearance = (at) => {
  const [seen, word, end] = [at + 0.4, at + 0.72, at + 3.5]; // which leaves time to look, and to read the name
  return {
    length: end,
    keys: {
      Stage: { active: [[0, false], [at, true]], at: [[0, [0, 0]], [word + 0.1, [0, 0]], [word + 0.13, [8, -10]], [word + 0.17, [-7, 7]], [word + 0.21, [0, 0]]] },
      'Stage/Figure': { scale: [[0, 0.86], [at, 0.86], [seen, 0.94], [seen + 0.01, 1.16], [seen + 0.22, 1, 'quadOut'], [end, 1.02]] }, 'Stage/Figure/Picture': { color: [[0, '#05030F'], [seen, '#05030F'], [seen + 0.01, '#FFFFFF']] },
      'Stage/Scraps0': { active: [[0, false], [seen, true]] }, 'Stage/Scraps1': { active: [[0, false], [seen, true]] }, 'Stage/Glitter': { active: [[0, false], [seen, true]] }, 'Stage/Shine': { alpha: [[0, 0], [word + 0.1, 0], [word + 0.14, 0.95], [word + 0.7, 0.5]] },
      'Stage/Rarity': { scale: [[0, 3], [word, 3], [word + 0.12, 0.92, 'sineIn'], [word + 0.2, 1.05], [word + 0.28, 1]], alpha: [[0, 0], [word, 0], [word + 0.08, 1]] }, 'Stage/Name': { alpha: [[0, 0], [word + 0.25, 0], [word + 0.4, 1]] }, 'Stage/New': { active: [[0, false], [word + 0.35, true]], scale: [[0, 3], [word + 0.35, 3], [word + 0.45, 1.7, 'sineIn']] },
    },
    flash: [[at - 0.01, 0], [at, 0.7], [at + 0.2, 0], [seen - 0.01, 0], [seen, 1], [seen + 0.45, 0]],
    calls: [[at, 'PlaySe', 'ID_SE_057'], [seen, 'Breathe'], [seen, 'PlaySe', 'ID_SE_047'], [seen + 0.25, 'Reveal'], [word + 0.1, 'PlaySe', 'ID_SE_042']],
  };
};

// ---- Ten: lights in the colours of their rarities fly to their places, and open one after the other. When the best one is to be
// seen from near, it stays closed. At last all others grow dark, it beats, and comes out of its place.
const rows = [3, 4, 3];
const places = rows.flatMap((count, row) => upTo(count, (i) => [(i - (count - 1) / 2) * 168, 230 - row * 230]));
const card = (i, [sprite, size]) => ({
  name: `${i}`, rect: { at: places[i], size: [148, 148], scale: 0 }, GachaCutInChara: { _unitIcon: 'Face/Icon', _newIcon: 'Face/New', _lights: ['Light', 'Closed/Light'], _open: ['Orb', 'Face'], _closed: 'Closed' },
  children: [
    picture('Light', 'UI/Light/Glow', 300), { name: 'Closed', active: false, rect: { size: [0, 0] }, children: [picture('Light', 'UI/Light/Glow', 260), picture('Orb', sprite, size)] }, picture('Orb', sprite, size),
    { name: 'Face', rect: { anchor: 'fill', scale: 0 }, children: [{ name: 'Icon', from: 'Unit/Still', rect: { scale: 1.194 } }, { name: 'New', from: 'Icon/New', rect: { anchor: 'center', at: [35, 68] } }] },
  ],
});
const arrival = (from, isOne) => {
  const leaves = (i) => back - 0.05 + i * 0.04;
  const opens = (i) => back + 0.85 + i * 0.14;
  const beats = [opens(9) + 0.4, opens(9) + 0.8];
  const comes = beats[1] + 0.3;
  const end = isOne ? comes + 0.5 : opens(9) + 1.1;
  const fades = isOne ? { alpha: [[0, 1], [beats[0], 1], [beats[0] + 0.12, 0.35], [comes, 0.35], [end - 0.15, 0]] } : {};
  const moves = (i) => [
    [`Cards/${i}`, { at: [[0, from(i)], [leaves(i), from(i)], [leaves(i) + 0.3, places[i], 'quadOut']], scale: [[0, 0], [leaves(i), 0], [leaves(i) + 0.3, 1]] }], [`Cards/${i}/Orb`, { turn: [[0, 0], [opens(i), 360, 'linear']], alpha: [[0, 1], [opens(i), 1], [opens(i) + 0.1, 0]] }],
    [`Cards/${i}/Light`, { scale: [[0, 0.6], [opens(i) - 0.06, 0.6], [opens(i) + 0.06, 1.3, 'quadOut'], [opens(i) + 0.35, 0.74]], ...fades }], [`Cards/${i}/Face`, { scale: [[0, 0], [opens(i), 0], [opens(i) + 0.1, 1.2, 'quadOut'], [opens(i) + 0.18, 1]], ...fades }],
    ...(isOne ? [[`Cards/${i}/Closed`, {
      scale: [[0, 1], ...[[opens(i), 1.45], [beats[0], 1.7], [beats[1], 2.1]].flatMap(([at, size]) => [[at, 1], [at + 0.07, size, 'quadOut'], [at + 0.3, 1]]), [end, 7, 'sineIn']],
      at: [[0, [0, 0]], [comes, [0, 0]], [end, [-places[i][0], 140 - places[i][1]], 'sineIn']], turn: [[0, 0], [opens(i), 360, 'linear'], [comes, 360], [end, 540, 'sineIn']],
    }]] : []),
  ];
  return {
    end, allOpen: opens(10), keys: Object.fromEntries(upTo(10, moves).flat()), dark: isOne ? [[beats[0], 0.5], [beats[0] + 0.12, 0.85]] : [],
    calls: [[back, 'Breathe'], [back, 'PlaySe', 'ID_SE_040'], ...upTo(10, (i) => [opens(i), 'Open']), ...(isOne ? [[beats[0], 'HoldBreath'], ...beats.map((at) => [at, 'PlaySe', 'ID_SE_051']), [comes - 0.3, 'PlaySe', 'ID_SE_046']] : [])],
  };
};

// ---- All of it together
function presentation(name, start, { from, isOne = !from, held = ['UI/Light/Star', 110] }) {
  const begin = beginning(start);
  const ten = from && arrival(from, isOne);
  const one = isOne && appearance(ten ? ten.end : back);
  const length = one ? one.length : ten.end;
  const lights = ['Heart/Beat/Rays', 'Heart/Beat/Glow', ...start.lights].map(inHall);
  const dimmed = ten ? [[back - 0.1, 1], [back + 0.2, 0.5], ...ten.dark] : [];
  const behind = one ? { active: [[0, true], [ten ? ten.end : back, false]] } : {}; // nobody sees it any more
  const clip = {
    length,
    keys: {
      ...begin.keys, World: { ...begin.keys.World, ...behind }, ...ten?.keys, ...one?.keys, Dark: { ...behind, alpha: [[0, 1], [0.25, 0], [dark - 0.03, 0], [dark + 0.05, 1], ...dimmed] },
      Point: { alpha: [[0, 0], [dark, 0], [dark + 0.06, 1], [back - 0.02, 1], [back, 0]], scale: [[0, 1.4], [dark, 1.4], [back, 0.4]] },
      Flash: { alpha: [[0, 0], [dark - 0.06, 0], [dark - 0.02, 0.5], [dark + 0.05, 0], ...(one ? one.flash : [])] }, ...(one && ten ? { Cards: { active: [[0, true], [ten.end, false]] } } : {}),
    },
    calls: [...begin.calls, ...(ten ? ten.calls : []), ...(one ? one.calls : [])],
  };
  const template = {
    name: 'Presentation', rect: cover, Animator: { clip: `Gacha/${name}` },
    GachaCutIn: { _timeline: '.', _lights: [...lights, 'Point'], _heart: 'World/Heart/Beat', _rarityColors: rarityColors, _allColors: allColors, ...(ten ? { _charaContainers: upTo(10, (i) => `Cards/${i}`), _allOpen: ten.allOpen } : {}), ...(one ? { _best: 'Stage' } : {}) },
    children: [
      { name: 'Night', rect: cover, Image: { color: '#0B0620' } }, hall(start), { name: 'Dark', rect: cover, Image: { color: '#070312', takesTouches: false } }, picture('Point', 'UI/Light/Star', 150, { at: [0, 140] }),
      ...(ten ? [{ name: 'Cards', rect: cover, CanvasGroup: {}, children: upTo(10, (i) => card(i, held)) }] : []), ...(one ? [stage] : []), { name: 'Flash', rect: cover, Image: { color: '#FFFFFF00', takesTouches: false } }, { name: 'Touch', rect: cover, TouchArea: {} },
    ],
  };
  return { [`${name}.clip`]: clip, [`${name}.template`]: template };
}

export default {
  ...presentation('Gate', beginnings.Gate, {}), ...presentation('Letter', beginnings.Letter, {}), ...presentation('Comet', beginnings.Comet, {}),
  ...presentation('TenGate', beginnings.Gate, { from: () => [0, 140], isOne: true }), ...presentation('TenLetters', beginnings.Letter, { from: (i) => [places[i][0], 900], isOne: true, held: ['Gacha/Scroll/Closed', [84, 147]] }), ...presentation('TenComets', beginnings.Comet, { from: (i) => [places[i][0] * 2.5, -900] }),
};
