import { polar } from '../look/parts.js';

// The ring of the search for an opponent. It goes out from the top around, as long as the search lasts.
const [seconds, radius, lights, arcs] = [30, 252, 9, 36];
const upTo = (count, make) => Array.from({ length: count }, (_, i) => make(i));
const around = (turns, size, more, isTurned = false) => {
  const [x, y] = polar(0, 0, radius, turns);
  return { rect: { at: [Math.round(x), Math.round(-y)], size: [size[0], size[1]], turn: isTurned ? -turns * 360 : 0 }, Image: { takesTouches: false, ...more } };
};
const goesOut = (from, to) => ({ alpha: [[0, 1], [Math.max(from, 0.01), 1], [to, 0]] });

export default {
  'Search.template': {
    name: 'Search', rect: { size: [560, 560] }, Image: { sprite: 'Match/Search/Track', takesTouches: false }, Animator: { clip: 'Match/Search' },
    children: [
      ...upTo(arcs, (i) => ({ name: `Arc${i}`, ...around((i + 0.5) / arcs, [50, 60], { sprite: 'Match/Search/Arc' }, true) })),
      { name: 'Head', rect: { size: [0, 0] }, children: [{ name: 'Star', rect: { at: [0, radius], size: [120, 120] }, Image: { sprite: 'UI/Light/Twinkle', takesTouches: false } }] },
      ...upTo(lights, (i) => ({ name: `Out${i}`, ...around(i / lights, [72, 72], { sprite: 'Match/Search/Out' }) })),
      ...upTo(lights, (i) => ({ name: `Light${i}`, ...around(i / lights, [180, 180], { sprite: `Match/Search/Light${(i % 5) + 1}` }) })),
    ],
  },
  'Search.clip': {
    length: seconds,
    keys: {
      ...Object.fromEntries(upTo(arcs, (i) => [`Arc${i}`, goesOut((i * seconds) / arcs, ((i + 1) * seconds) / arcs)])),
      ...Object.fromEntries(upTo(lights, (i) => [`Light${i}`, goesOut((i * seconds) / lights, (i * seconds) / lights + 0.4)])),
      Head: { turn: [[0, 0], [seconds, -360, 'linear']] },
    },
  },
};
