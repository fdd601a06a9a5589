import { keeper, queenThroats, say, voices } from '../voices.js';

const speakers = {
  ...voices,
  ...Object.fromEntries(queenThroats.map((throat, i) => [`queen${i + 1}`, throat])),
  keeper,
  spark: { pitch: 500, wave: 'trapezium', pace: 0.75 },
  light: { pitch: 380, wave: 'triangle', pace: 1.25 },
  rabbit: { pitch: 640, wave: 'trapezium', pace: 0.6 },
  chimney: { pitch: 70, wave: 'triangle', pace: 2.2 },
  echo: { pitch: 130, wave: 'triangle', pace: 1.7 },
};

// A few sounds for each mood, as in world/voices.js, and twice: nobody says everything in the same way.
const lines = {
  normal: ['o0 a2 e0 o1 a-1', 'a0 e1 o2 a0 u-1'],
  smile: ['a2 e4 a3 o5', 'o2 a5 i4 a2'],
  laugh: ['a5 a7 a5 a9 a7', 'e7 a4 e7 a4 e9'],
  angry: ['a3 o-1 a4 a0', 'o2 a5 a0 o-2'],
  sad: ['o0 u-2 o-4-', 'u0 e-1 u-4-'],
  surprised: ['e2 a9', 'o5 i11'],
  shy: ['u0 o1 u0 i2', 'o1 u0 i2 u-1'],
  sleepy: ['u-2 o-4-', 'o-3 u-5-'],
};

export const takes = 2; // of each mood
export const voiceLine = (speaker, mood, take) => say(speakers[speaker], lines[mood][take - 1]);
