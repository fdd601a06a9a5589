import { ink, picture, rays, scatter, soft, surface, tips } from '#look';
import { bolt, burst, circlePlaces, cutShape, fieryWords, odds, wall } from '../../look/battle.js';
import { across, colours, down } from '../../look/palette.js';
import { box, circle, polygon } from '../../look/parts.js';

const light = '#ffe27a';
const sword = '<path d="M92 6 L94 26 L44 76 L26 58 L76 8Z" fill="#eaf0ff"/><path d="M16 50 L52 86" stroke-width="24"/><path d="M16 50 L52 86" stroke="#ffcf4a" stroke-width="10"/><path d="M26 74 L10 92" stroke-width="22"/>';
// Flames around something round, which stays free.
const flames = (size, hole, turn) => {
  const c = size / 2;
  return picture(size, size, `<mask id="ring"><rect width="${size}" height="${size}" fill="#fff"/>${circle(c, c, hole, 'fill="#000"')}</mask><g mask="url(#ring)">${soft(c, c, c - 1, c - 1, '#ff7a2c', 1)}
<g transform="rotate(${turn} ${c} ${c})">${tips(c, c, c - 5, 22, 0.86, 'fill="#ffb13c" stroke="#ff6a2c" stroke-width="3" stroke-linejoin="round"')}</g></g>`);
};
// A line of light that points upwards; its middle is as long as it has to be.
const way = picture(64, 128, `<defs>${down('way', [0, '#fff3b0'], [1, light, 0])}</defs><g fill="none" stroke-linecap="round" stroke-linejoin="round"><path d="M32 24 V120" stroke="#ffb13c" stroke-width="30" opacity=".5" filter="url(#blur-5)"/>
<rect x="26" y="26" width="12" height="94" fill="url(#way)" stroke="none"/><path d="M9 40 L32 12 L55 40" stroke="#7a3410" stroke-opacity=".5" stroke-width="19"/><path d="M9 40 L32 12 L55 40" stroke="#fff3b0" stroke-width="13"/></g>`, [0, 24, 0, 56]);
const inColours = (name, draw) => Object.fromEntries(colours.map((colour, i) => [`${name}${i + 1}`, draw(colour)]));

// The light in a slanting band that sweeps across the screen: rays, and lines of speed.
const slant = (by) => cutShape.map(([x, y]) => [x * 840 + (x ? 9 : -9), (1 - y) * 786 + (y > 0.5 ? by : -by)]);
const next = scatter(21);
const speed = Array.from({ length: 46 }, () => {
  const [x, y, w, h] = [next() * 1200 - 60, 20 + next() * 586, 80 + next() * 300, 2 + next() * 6];
  return `<path d="M${x.toFixed(0)} ${y.toFixed(0)} h${w.toFixed(0)} l${(-w * 0.1).toFixed(0)} ${h.toFixed(1)}Z" fill="#fff" opacity="${(0.15 + next() * 0.45).toFixed(2)}"/>`;
}).join('');
const cutLight = picture(840, 786, `<defs>${across('dusk', [0, '#0a0420', 0.55], [0.45, '#0a0420', 0], [0.8, '#ffffff', 0.12], [1, '#ffffff', 0.24])}</defs><clipPath id="in">${polygon(slant(0), '')}</clipPath>
<g clip-path="url(#in)"><rect width="840" height="786" fill="url(#dusk)"/>${rays(420, 340, 900, 26, 0.35)}<g transform="rotate(-10.2 420 393) translate(-230 80)">${speed}</g>${soft(420, 340, 380, 380, '#ffffff', 0.4)}</g>
${polygon(slant(3), 'fill="none" stroke="#fff" stroke-width="6"')}`);
const arrow = (way) => picture(132, 140, `<defs>${down('rise', ...[[0, '#ffffff', 1], [0.4, '#e4f4ff', 0.9], [1, '#bcdcff', 0.35]].map(([at, ...tone]) => [way > 0 ? at : 1 - at, ...tone]).sort(([a], [b]) => a - b))}</defs>
<path d="M66 5 L127 70 H94 V134 H38 V70 H5Z" fill="url(#rise)" stroke="#fff" stroke-width="7" stroke-linejoin="round" ${way < 0 ? 'transform="translate(0 140) scale(1 -1)"' : ''}/>`);

const arc = (sweep) => picture(104, 104, `<path d="M52 14 A38 38 0 0 ${sweep} 52 90" fill="none" stroke="#46cf6c" stroke-width="5"/>`);

const clock = (size, rim) => picture(size, size, circle(size / 2, size / 2, size / 2 - rim, `fill="${ink}" fill-opacity=".9" stroke="url(#gold)" stroke-width="${rim}"`));

const paper = (turn) => picture(24, 24, box(3, 7, 18, 10, 2, `fill="#fff" transform="rotate(${turn} 12 12)"`));

export default {
  Places3: circlePlaces(3), Places4: circlePlaces(4), Wall: wall(),
  ...inColours('Burst', burst), ...inColours('Bolt', bolt), Flames1: flames(166, 64, 0), Flames2: flames(166, 64, 5.5), Flames3: flames(166, 64, 11), Line: way,
  ...Object.fromEntries(['All', 'Bomb', 'Poison', 'Wall', 'Trap', 'Up', 'Down'].flatMap((name) => [[`Odds${name}`, odds(name, '#b9a6ff')], [`FoeOdds${name}`, odds(name, '#ff5a5a')]])),
  Target: picture(160, 160, `${circle(80, 80, 70, 'fill="none" stroke="#ffd23c" stroke-width="14" filter="url(#blur-5)"')}${circle(80, 80, 69, 'fill="none" stroke="#fffbe0" stroke-width="7"')}`),
  Sword: picture(34, 34, `<g transform="translate(2 2) scale(.3)" stroke="#1a0c34" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">${sword}</g>`),
  Rise: picture(18, 16, '<path d="M9 2 L16 14 H2Z" fill="#9dffb4" stroke="#0a0618" stroke-width="2.5" stroke-linejoin="round"/>'),
  Fall: picture(18, 16, '<path d="M9 14 L2 2 H16Z" fill="#8fc6ff" stroke="#0a0618" stroke-width="2.5" stroke-linejoin="round"/>'),
  Clock: clock(104, 6), LargeClock: clock(300, 13),
  ArcRight: arc(1), ArcLeft: arc(0),
  Halo: picture(176, 176, `<filter id="glow" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="7"/></filter>${circle(88, 88, 67, 'fill="none" stroke="#ffe6b0" stroke-width="11" filter="url(#glow)"')}`),
  Held: picture(144, 193, box(2, 2, 140, 189, 17, 'fill="#fff0c0" fill-opacity=".3" stroke="#fff3c0" stroke-width="4"')),
  Plate: picture(40, 34, box(1, 1, 38, 32, 8, `fill="${ink}" fill-opacity=".8" stroke="#a895ea" stroke-opacity=".7" stroke-width="2"`), 12),
  Empty: picture(124, 148, box(3, 3, 118, 142, 16, `fill="${ink}" fill-opacity=".35" stroke="#a895ea" stroke-opacity=".5" stroke-width="3" stroke-dasharray="14 9"`)),
  // The band of a chain: as high as the room between what lies before the opponent's circles and the hand.
  Chain: picture(720, 88, '<defs><linearGradient id="band"><stop offset="0" stop-color="#4a0824" stop-opacity=".97"/><stop offset=".5" stop-color="#a01c34" stop-opacity=".95"/><stop offset="1" stop-color="#f0742c" stop-opacity=".92"/></linearGradient></defs><path d="M0 10 L720 0 V78 L0 88Z" fill="url(#band)"/><path d="M0 10 L720 0 M0 88 L720 78" stroke="#ffe9a8" stroke-width="4"/>'),
  CutLight: cutLight, ArrowUp: arrow(1), ArrowDown: arrow(-1),
  Win: fieryWords('WIN', 640, 320, 250, { light: 'dawn' }), Lose: fieryWords('LOSE', 640, 320, 216, { light: 'cold' }), Draw: fieryWords('DRAW', 640, 320, 200, { light: 'cold' }), TimeUp: fieryWords('TIME UP', 640, 200, 124, { light: 'dawn' }),
  NamePlate: surface(80, 76, `${box(0, 0, 80, 76, 37, 'fill="url(#glass)" opacity=".9"')}${box(1, 1, 78, 74, 37, 'fill="none" stroke="#ffe9a8" stroke-opacity=".55" stroke-width="2"')}`, [38, 4, 38, 4]),
  LeaderSkill: picture(48, 60, box(1.5, 1.5, 45, 57, 16, `fill="${ink}" fill-opacity=".82" stroke="#ffe9a8" stroke-width="3"`), 20),
  WindowVeil: picture(16, 64, `<defs>${down('veil', [0, ink, 0], [0.45, ink, 0], [1, ink, 0.92])}</defs><rect width="16" height="64" fill="url(#veil)"/>`),
  Paper1: paper(20), Paper2: paper(70), Paper3: paper(130),
  // The two halves of an opening meet in a slanting line of light.
  Split: picture(760, 260, '<path d="M0 200 L760 52" stroke="#ffd98a" stroke-width="44" filter="url(#blur-12)" opacity=".9"/><path d="M0 211 L760 58 L0 189Z M760 41 L0 194 L760 63Z" fill="#fff"/>'),
};
