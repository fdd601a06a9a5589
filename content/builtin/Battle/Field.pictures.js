import { ink, picture, rays, scatter, soft, surface, tips } from '#look';
import { burst, circlePlaces, fieryWords, wall } from '../../look/battle.js';
import { across, down } from '../../look/palette.js';
import { box, circle } from '../../look/parts.js';

const light = '#ffe27a';
const sword = '<path d="M92 6 L94 26 L44 76 L26 58 L76 8Z" fill="#eaf0ff"/><path d="M16 50 L52 86" stroke-width="24"/><path d="M16 50 L52 86" stroke="#ffcf4a" stroke-width="10"/><path d="M26 74 L10 92" stroke-width="22"/>';
// Flames around something round, which stays free.
const flames = (size, hole) => {
  const c = size / 2;
  return picture(size, size, `<mask id="ring"><rect width="${size}" height="${size}" fill="#fff"/>${circle(c, c, hole, 'fill="#000"')}</mask><g mask="url(#ring)">${soft(c, c, c - 1, c - 1, '#ff7a2c', 1)}
${tips(c, c, c - 5, 22, 0.86, 'fill="#ffb13c" stroke="#ff6a2c" stroke-width="3" stroke-linejoin="round"')}</g>`);
};
// A line of light that points upwards; its middle is as long as it has to be.
const way = picture(64, 128, `<defs>${down('way', [0, '#fff3b0'], [1, light, 0])}</defs><g fill="none" stroke-linecap="round" stroke-linejoin="round"><path d="M32 24 V120" stroke="#ffb13c" stroke-width="30" opacity=".5" filter="url(#blur-5)"/>
<rect x="26" y="26" width="12" height="94" fill="url(#way)" stroke="none"/><path d="M9 40 L32 12 L55 40" stroke="#7a3410" stroke-opacity=".5" stroke-width="19"/><path d="M9 40 L32 12 L55 40" stroke="#fff3b0" stroke-width="13"/></g>`, [0, 24, 0, 56]);
const beam = picture(120, 600, `<path d="M60 600 L8 60 Q60 -20 112 60Z" fill="#2467c9" opacity=".55" filter="url(#blur-5)"/><path d="M60 600 L28 50 Q60 0 92 50Z" fill="#7fd6ff" opacity=".85"/><path d="M60 600 L46 46 Q60 24 74 46Z" fill="#fff"/>`);

// The light in a band that sweeps across the screen: rays, and lines of speed.
const next = scatter(21);
const speed = Array.from({ length: 46 }, () => {
  const [x, y, w, h] = [next() * 1200 - 60, 20 + next() * 586, 80 + next() * 300, 2 + next() * 6];
  return `<path d="M${x.toFixed(0)} ${y.toFixed(0)} h${w.toFixed(0)} l${(-w * 0.1).toFixed(0)} ${h.toFixed(1)}Z" fill="#fff" opacity="${(0.15 + next() * 0.45).toFixed(2)}"/>`;
}).join('');
const cutLight = picture(1300, 626, `<defs>${across('dusk', [0, '#0a0420', 0], [0.2, '#0a0420', 0.5], [0.5, '#0a0420', 0], [0.8, '#ffffff', 0.4], [1, '#ffffff', 0])}</defs><rect width="1300" height="626" fill="url(#dusk)"/>
${rays(650, 330, 640, 26, 0.45)}${speed}${soft(650, 330, 380, 330, '#ffffff', 0.5)}`);
const arrow = (way) => picture(132, 140, `<defs>${down('rise', ...[[0, '#ffffff', 1], [0.4, '#e4f4ff', 0.9], [1, '#bcdcff', 0.35]].map(([at, ...tone]) => [way > 0 ? at : 1 - at, ...tone]).sort(([a], [b]) => a - b))}</defs>
<path d="M66 5 L127 70 H94 V134 H38 V70 H5Z" fill="url(#rise)" stroke="#fff" stroke-width="7" stroke-linejoin="round" ${way < 0 ? 'transform="translate(0 140) scale(1 -1)"' : ''}/>`);

const arc = (sweep) => picture(104, 104, `<path d="M52 14 A38 38 0 0 ${sweep} 52 90" fill="none" stroke="#46cf6c" stroke-width="5"/>`);

export default {
  Places3: circlePlaces(3), Places4: circlePlaces(4), Wall: wall(),
  Burst: burst('blue'), BurstRed: burst('red'), Beam: beam, Flames: flames(166, 64), Line: way,
  Target: picture(160, 160, `${circle(80, 80, 70, 'fill="none" stroke="#ffd23c" stroke-width="14" filter="url(#blur-5)"')}${circle(80, 80, 69, 'fill="none" stroke="#fffbe0" stroke-width="7"')}`),
  Sword: picture(34, 34, `<g transform="translate(2 2) scale(.3)" stroke="#1a0c34" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">${sword}</g>`),
  Rise: picture(18, 16, '<path d="M9 2 L16 14 H2Z" fill="#9dffb4" stroke="#0a0618" stroke-width="2.5" stroke-linejoin="round"/>'),
  Fall: picture(18, 16, '<path d="M9 14 L2 2 H16Z" fill="#8fc6ff" stroke="#0a0618" stroke-width="2.5" stroke-linejoin="round"/>'),
  Clock: picture(104, 104, circle(52, 52, 46, `fill="${ink}" fill-opacity=".9" stroke="url(#gold)" stroke-width="6"`)),
  ArcRight: arc(1), ArcLeft: arc(0),
  Plate: picture(40, 34, box(1, 1, 38, 32, 8, `fill="${ink}" fill-opacity=".8" stroke="#a895ea" stroke-opacity=".7" stroke-width="2"`), 12),
  Empty: picture(124, 148, box(3, 3, 118, 142, 16, `fill="${ink}" fill-opacity=".35" stroke="#a895ea" stroke-opacity=".5" stroke-width="3" stroke-dasharray="14 9"`)),
  // The band of a chain, and of a skill that is fired.
  Chain: picture(720, 110, '<defs><linearGradient id="band"><stop offset="0" stop-color="#4a0824" stop-opacity=".97"/><stop offset=".5" stop-color="#a01c34" stop-opacity=".95"/><stop offset="1" stop-color="#f0742c" stop-opacity=".92"/></linearGradient></defs><path d="M0 18 L720 0 V92 L0 110Z" fill="url(#band)"/><path d="M0 18 L720 0 M0 110 L720 92" stroke="#ffe9a8" stroke-width="4"/>'),
  CutLight: cutLight, ArrowUp: arrow(1), ArrowDown: arrow(-1),
  Win: fieryWords('WIN', 640, 320, 250), Lose: fieryWords('LOSE', 640, 320, 216, { isCold: true }), Draw: fieryWords('DRAW', 640, 320, 200, { isCold: true }),
  // The two halves of an opening meet in a slanting line of light.
  Above: surface(720, 760, `<defs>${down('half', [0, '#3a1640'], [1, '#a02a4a'])}</defs><path d="M0 0 H720 V620 L0 760Z" fill="url(#half)"/>`, [0, 150, 0, 0]),
  Below: surface(720, 760, `<defs>${down('half', [0, '#2a5cb8'], [1, '#15103c'])}</defs><path d="M0 140 L720 0 V760 H0Z" fill="url(#half)"/>`, [0, 0, 0, 150]),
  Split: picture(760, 260, '<path d="M0 200 L760 52" stroke="#ffd98a" stroke-width="44" filter="url(#blur-12)" opacity=".9"/><path d="M0 211 L760 58 L0 189Z M760 41 L0 194 L760 63Z" fill="#fff"/>'),
};
