import { cardPlaces } from '../look/battle.js';
import { attributes, colours } from '../look/palette.js';

// What stands in a battle many times over: the pieces of a circle, the places for cards, and the lines that lead there.
const two = (no) => String(no).padStart(2, '0');
const upTo = (count, make) => Array.from({ length: count }, (_, i) => make(i + 1));
const image = (sprite, more) => ({ sprite, takesTouches: false, ...more });
const columns = [-280, -140, 0, 140, 280];
const circleAt = -144; // the player's circles, from the middle of the screen
const hand = [-170, 0, 170];

// ---- Four pieces, which code fills, and what becomes of them as cards arrive.
const piece = (no) => ({
  name: `McParts${two(no)}`, active: false, rect: { at: cardPlaces[3][no - 1] ?? [0, 0], size: [50, 50] },
  children: [
    { name: `McParts${two(no)}`, rect: { anchor: 'fill' }, Image: image(null),
      children: [{ name: 'Effect_lare1', rect: { size: [72, 72] }, Image: image(null, { color: '#FFFFFF00' }) }, { name: 'Effect_lare2', rect: { size: [96, 96] }, Image: image(null, { color: '#FFFFFF00' }) }] },
    { name: 'McParts_num', rect: { anchor: 'fill' }, Image: image(null) },
    { name: 'OverLayer_slill', active: false, rect: { anchor: 'lower right', pivot: [0.5, 0.5], at: [-5, 7], size: [26, 26] }, children: [{ name: 'McParts_skill', rect: { anchor: 'fill' }, Image: image(null) }] },
  ],
});
const landed = 0.12; // the card has flown here
const arrives = { scale: [[0, 1.8], [landed, 1.8], [0.2, 0.9, 'sineIn'], [0.27, 1]], alpha: [[0, 0], [landed, 0], [0.16, 1]] };
// `count` pieces lie in a circle for `room` of them; the last one has just come, or those before it move.
function pieces(count, room, { moves = false, isNew = !moves, ends = false } = {}) {
  const keys = upTo(4, (no) => {
    const name = `McParts${two(no)}`;
    if (no > count) return [[name, { active: [[0, false]] }]];
    const to = cardPlaces[room][no - 1];
    const from = moves && no < count ? cardPlaces[3][no - 1] : to;
    const comes = isNew && no === count;
    const goes = ends ? { scale: [[0, 1], [0.3, 1], [0.45, 0.3, 'sineIn']], alpha: [[0, 1], [0.3, 1], [0.45, 0]], at: [[0, to], [0.3, to], [0.45, [0, 0], 'sineIn']] } : { scale: [[0, 1]], alpha: [[0, 1]], at: moves ? [[0, from], [0.15, to]] : [[0, to]] };
    return [
      [name, { active: [[0, true]], ...goes, ...(comes && !ends ? arrives : {}) }],
      ...(!comes ? [1, 2].map((no) => [`${name}/${name}/Effect_lare${no}`, { alpha: [[0, 0]] }]) : [[`${name}/${name}/Effect_lare1`, { alpha: [[0, 0], [0.19, 0], [0.2, 1], [0.45, 0]], scale: [[0, 0.7], [0.2, 0.7], [0.45, 1.7, 'quadOut']] }], [`${name}/${name}/Effect_lare2`, { alpha: [[0, 0], [0.17, 0], [0.2, 1], [0.45, 0]] }]]),
    ];
  });
  return { keys: Object.fromEntries(keys.flat()) };
}
const pieceStates = {
  Start: pieces(0, 3), McParts1: pieces(1, 3), McParts2: pieces(2, 3), McParts3: pieces(3, 3, { ends: true }), McParts2_right: pieces(2, 3), McParts3_right: pieces(3, 3, { ends: true }),
  McParts2_to04_bottom: pieces(2, 4, { moves: true }), McParts3_to04: pieces(3, 4, { moves: true, isNew: true }), McParts3_bottom_right: pieces(3, 4), McParts3_to04_right: pieces(3, 4, { moves: true, isNew: true }),
  McParts4: pieces(4, 4), McParts4_right: pieces(4, 4), McParts4_complete: pieces(4, 4, { ends: true }),
};

// ---- What would go on with the player's circle: up to four numbers, and a colour. After the first card there is room for
// three numbers below it, later they stand where the next card will lie.
const [, , third] = cardPlaces[3];
const [, , , fourth] = cardPlaces[4];
const hints = {
  '3Hint01': { row: (count) => upTo(count, (no) => [(no - (count + 1) / 2) * 30.5, -16]), size: 41, colourAt: [0, -45], colourSize: 18.5, tone: 0 },
  '3Hint02': { row: () => upTo(4, () => third), size: 45, colourAt: [third[0], third[1] + 2.5], colourSize: 42, tone: 1 },
  '4Hint03': { row: (count) => upTo(count, (no) => [fourth[0] + (count > 1 ? (no % 2 ? -10 : 10) : 0), fourth[1] + (count > 2 ? (no > 2 ? -11 : 11) : 0)]), size: 45, colourAt: [fourth[0], fourth[1] + 2.5], colourSize: 42, tone: 1 },
};
const hint = ([name, { row, size, colourAt, colourSize, tone }]) => ({
  name, rect: { size: [132, 132] }, Animator: { controller: 'Battle/Hint' },
  children: [
    { name: 'NextHint', rect: { size: [132, 132] }, CanvasGroup: {},
      children: [
        { name: 'Next_color', rect: { at: colourAt, size: [colourSize, colourSize] }, children: colours.map((colour, i) => ({ name: `${i + 1}`, active: false, rect: { anchor: 'fill' }, Image: image(`UI/Sign/Plain${colour[0].toUpperCase()}${colour.slice(1)}`, { color: attributes[colour][tone].toUpperCase() }) })) },
        ...upTo(4, (count) => ({ name: `Next_${count}`, active: false, rect: { size: [0, 0] }, children: row(count).slice(0, count).map((at, i) => ({ name: `Next_num${i + 1}`, rect: { at, size: Array(2).fill(count > 1 && row !== hints['3Hint01'].row ? size * 0.66 : size) }, Image: image(null) })) })),
      ] },
    ...upTo(3, (no) => ({ name: `Light${no}`, active: false, rect: { at: [(no - 2) * 44, 58 - Math.abs(no - 2) * 18], size: [44, 44] }, Image: image('UI/Light/Star', { color: '#FFE9A8' }) })),
  ],
});
// As many lights twinkle as there are ways to go on.
const twinkles = (count) => ({ keys: {
  NextHint: { alpha: [[0, 0], [0.1, 0], [0.25, 1]], scale: [[0, 0.8], [0.1, 0.8], [0.25, 1, 'quadOut']] },
  ...Object.fromEntries(upTo(3, (no) => [`Light${no}`, no > count ? { active: [[0, false]] } : { active: [[0, true], [0.5 + no * 0.07, false]], scale: [[0, 0], [no * 0.07, 0], [0.15 + no * 0.07, 1, 'quadOut'], [0.5 + no * 0.07, 0]], turn: [[0, 0], [0.5 + no * 0.07, 90]] }])),
} });

// ---- The player's places for cards: what marks them, and the card that flies there.
const slot = (no) => ({
  name: `CardSetBase${no}`, rect: { at: [columns[no - 1], circleAt], size: [140, 140] }, Animator: { enabled: false, controller: 'Battle/Slot' },
  children: [
    { name: 'AttackChance', active: false, rect: { size: [166, 166] }, Image: image('Battle/Field/Flames1'), Animator: { clip: 'Battle/Flames' } },
    { name: 'Flash', rect: { size: [200, 200] }, Image: image('UI/Light/Glow', { color: '#FFF4D000' }) },
    { name: 'Guide_effect', active: false, rect: { size: [140, 140] },
      children: [
        { name: 'Circle_effect', active: false, rect: { size: [230, 230] }, Image: image('UI/Light/Glow', { color: '#FFE27AB0' }) },
        { name: 'Arrow_effect', rect: { size: [150, 150] }, Image: image('UI/Light/Ring', { color: '#FFE27A90' }), Animator: { clip: 'Battle/Target' } },
      ] },
    { name: 'CardList', active: false, rect: { size: [144, 193] }, Image: image(null), TweenPlayer: { kind: 'move', to: [0, 0, 0], seconds: 0.15, playsByItself: false } },
  ],
});

// ---- From each hand card to each place, and around it. A way below the line's end, as its turned rectangle counts.
const along = ([right, up], [x, y]) => [(right * y - up * x) / Math.hypot(x, y), (right * x + up * y) / Math.hypot(x, y)];
function line(from, no) {
  const [x, y] = [columns[no - 1] - hand[from - 1], circleAt + 66 - 40];
  return {
    name: `guide${no}`, active: false, rect: { at: [hand[from - 1], 40], pivot: [0.5, 0], size: [64, Math.hypot(x, y)], turn: (-Math.atan2(x, y) * 180) / Math.PI }, Image: image('Battle/Field/Line'),
    children: [{ name: 'Target', rect: { anchor: 'top', pivot: [0.5, 0.5], at: along([0, -66], [x, y]), size: [160, 160] }, Image: image('Battle/Field/Target') }],
  };
}

// ---- The windows of an opening open one after the other.
const opens = (no) => {
  const time = 0.5 + no * 0.15;
  return [`CutinMask${no}`, { active: [[0, false], [time, true]], scale: [[0, [0, 1]], [time, [0, 1]], [time + 0.15, 1, 'quadOut']] }];
};

// ---- A special card's sign slides in, and is heard.
const sign = (sound) => ({
  keys: { Body: { at: [[0, [130, 0]], [0.15, [0, 0], 'quadOut'], [1.6, [0, 0]], [1.8, [130, 0], 'sineIn']], alpha: [[0, 0], [0.12, 1], [1.65, 1], [1.8, 0]] }, 'Body/Sign': { scale: [[0, 1], [0.15, 1], [0.25, 1.3, 'quadOut'], [0.4, 1]] } },
  calls: [[0, 'Event', sound]],
});

// ---- The odds of the opponent's special cards have an edge in another colour.
const oddsSigns = { All: 'All', Bomb: 'Bomb', Poison: 'Poison', Wall: 'Wall', Trap: 'Trap', ATKup: 'Up', ATKdown: 'Down' };
const foeOdds = ['Up', 'Down'].flatMap((way) => Object.entries(oddsSigns).map(([card, name]) => ({ name: `Odds${way}_${card}`, Image: { sprite: `Battle/Field/FoeOdds${name}` } })));

// ---- A skill's words land, shake once, and are gone after a second. The arrows beside them rise for the player and fall for
// the opponent. Where that would be the opposite of what the words say, they are turned over.
const lands = (turned) => ({
  states: {
    Idle: null, // until the arrows are there
    Skill_typography: {
      keys: {
        Body: { alpha: [[0, 0], [0.06, 0], [0.1, 1]], scale: [[0, 1.7], [0.06, 1.7], [0.2, 0.96, 'sineIn'], [0.28, 1], [1.05, 1], [1.2, [1.2, 0], 'sineIn']], turn: [[0, 0], [0.2, 0], [0.24, 2.5], [0.29, -2], [0.34, 0]] },
        ...(turned && { [`Arrow/Skill_arrow/${turned}`]: { scale: [[0, [1, -1]]] } }),
      },
      calls: [[0.06, 'Event', 'ID_SE_036']],
    },
  },
});

// ---- What has decided a battle: a hit, where it fell, or the clock. The result follows when it has been seen.
const seen = 0.9;
const dims = { Dark: { alpha: [[0, 0.66]] }, Flash: { alpha: [[0, 0.6], [0.16, 0, 'quadOut']] } };
const falls = (at, light) => ({
  keys: {
    ...dims, Clock: { active: [[0, false]] }, Hit: { active: [[0, true]], at: [[0, at]] },
    'Hit/Digits': { scale: [[0, 1.5], [0.1, 0.92, 'quadOut'], [0.17, 1], [seen, 1.08, 'linear']], turn: [[0, -7], [0.1, 3], [0.17, 0]] },
    'Hit/Rays': { color: [[0, light]], scale: [[0, 0.3], [0.16, 1, 'quadOut'], [seen, 1.15, 'linear']], turn: [[0, 0], [seen, 16, 'linear']] },
    'Hit/Glow': { color: [[0, light]], scale: [[0, 0.4], [0.12, 1.2, 'quadOut'], [seen, 1]] },
  },
  calls: [[0, 'Event', 'ID_SE_014']],
});
const timeUp = {
  keys: { ...dims, Hit: { active: [[0, false]] }, Clock: { active: [[0, true]], scale: [[0, 1.5], [0.1, 0.92, 'quadOut'], [0.17, 1], [seen, 1.05, 'linear']] } },
  calls: [[0, 'Event', 'ID_SE_042']],
};

export default {
  'Decision.controller': { states: { Idle: null, EnemyFalls: falls([0, 390], '#FFD27A90'), UserFalls: falls([0, -266], '#FF7A6A90'), TimeUp: timeUp } },
  'FoeOdds.template': { from: 'Battle/Odds', children: foeOdds },
  'WordsLand.controller': lands(), 'WordsOfMore.controller': lands('Skill_arrow_low'), 'WordsOfLess.controller': lands('Skill_arrow_high'),
  'SpecialActs.clip': sign('ID_SE_021'), 'SpecialRaises.clip': sign('ID_SE_015'), 'SpecialLowers.clip': sign('ID_SE_016'),
  ...Object.fromEntries(upTo(4, (count) => [`Windows${count}.clip`, { keys: Object.fromEntries(upTo(count, opens)) }])),
  'Pieces.template': { name: 'McParts', rect: { size: [132, 132] }, Animator: { controller: 'Battle/Pieces' }, children: upTo(4, piece) },
  'Pieces.controller': { states: pieceStates },
  'Hints.template': { name: 'Hints', rect: { size: [132, 132] }, children: Object.entries(hints).map(hint) },
  'Hint.controller': { states: { Start: { keys: Object.fromEntries(upTo(3, (no) => [`Light${no}`, { active: [[0, false]] }])) }, ...Object.fromEntries(upTo(3, (count) => [`Hint_0${count}`, twinkles(count)])) } },
  'Slots.template': { name: 'CardSet', rect: { anchor: 'fill' }, children: upTo(5, slot) },
  'Guides.template': { name: 'UICardGuide', rect: { anchor: 'fill' }, children: upTo(3, (card) => ({ name: `CardGuide${card}`, active: false, rect: { anchor: 'fill' }, children: upTo(5, (no) => line(card, no)) })) },
};
