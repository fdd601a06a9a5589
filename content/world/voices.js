// Nobody here speaks a language that we know, but each has a voice: a pitch, a tone, and how fast it is.
const throats = {
  man: { pitch: 150, wave: 'sawtooth', pace: 1 },
  woman: { pitch: 270, wave: 'sawtooth', pace: 1 },
  boy: { pitch: 290, wave: 'trapezium', pace: 0.85 },
  girl: { pitch: 350, wave: 'trapezium', pace: 0.8 },
  elder: { pitch: 125, wave: 'trapezium', pace: 1.35 },
  beast: { pitch: 95, wave: 'sawtooth', pace: 0.9 },
  spirit: { pitch: 560, wave: 'triangle', pace: 1.1 },
  giant: { pitch: 62, wave: 'sawtooth', pace: 1.6 },
};

// Many characters share a throat. So each speaks at one of five pitches, a whole tone apart: `man0` is the deepest man.
export const pitches = [-4, -2, 0, 2, 4];
const shared = Object.entries(throats).flatMap(([name, throat], i) =>
  pitches.map((semitones, step) => [name + step, { ...throat, id: 101 + i + 10 * step, pitch: throat.pitch * 2 ** (semitones / 12) }]),
);
export const voices = { ...Object.fromEntries(shared), shadow: { id: 109, pitch: 140, wave: 'triangle', pace: 1.3 } };

export const queenThroats = [
  ['sawtooth', 250],
  ['trapezium', 225],
  ['sawtooth', 285],
  ['trapezium', 305],
  ['triangle', 265],
].map(([wave, pitch]) => ({ wave, pitch, pace: 1.1 }));

const vowels = { a: [800, 1250], i: [320, 2300], u: [340, 820], e: [500, 1900], o: [460, 880] };

// What is said, as vowels with their steps in semitones from the voice's pitch; a long one has "-". One line for each variation.
const lines = {
  1: ['a0 o4', 'o0 i5 a3', 'e2 o0', 'a0 a4 i7'], // at home
  2: ['o0 a5 a7-', 'a0 e3 o7-'], // leads into battle
  3: ['a5', 'e3 a7', 'o7', 'i4 a9'], // strikes
  4: ['u3', 'e5', 'o2 u-1'], // is hit
  5: ['a2- o5'], // is healed
  6: ['o0 a4 e7 a12-', 'a2 o5 i9 a12-'], // fires a skill
  7: ['a7 a7-'], // joins the others
  8: ['a0 a4 a7 a12-', 'i4 a7 o4 a9-', 'o0 e7 a7-', 'a5 a5 a12-'], // wins
  9: ['o3 u1 o-2-', 'e2- u-3-', 'a0 o-3 u-5-', 'u2 o0 u-4-'], // loses
  10: ['o0 a2', 'a0 i4 a2', 'a2 e5 o4 a0', 'o0 a4 a7 e5', 'a0 o4 e7 a9 a12-'], // grows fond of the player
  11: ['u0- o4- a7- a12- a16-'], // becomes somebody greater
};
const queenLines = { 3: 'a0 e4 o2 a5-', 4: 'a4 a7 i9 a12-', 5: 'o2 a0 u-2 a0-', 6: 'a0 a4 e7 o9 a12-' }; // opening, victory, defeat, a new rank

export function say({ pitch, wave, pace }, line) {
  let at = 0;
  const layers = line.split(' ').map((sound) => {
    const [, vowel, step, long] = sound.match(/^([aiueo])(-?\d+)(-?)$/);
    const length = (long ? 0.3 : 0.13) * pace;
    const tone = pitch * 2 ** (Number(step) / 12);
    const start = at.toFixed(3);
    at += length * 0.86;
    const [low, high] = vowels[vowel];
    const glide = `${(tone * 0.97).toFixed(1)}/${(tone * 1.03).toFixed(1)}`;
    const fade = `fade h 0.012 ${length.toFixed(3)} ${(length * 0.45).toFixed(3)}`;
    return `${start} synth ${length.toFixed(3)} ${wave} ${glide} gain -24 equalizer ${low} 2q 20 equalizer ${high} 3q 16 ${fade}`;
  });
  return [...layers, 'all highpass 90 lowpass 5000 pad 0 0.15 reverb 12 40 60 gain -n -9 rate 16000'].join('\n');
}

const two = (number) => String(number).padStart(2, '0');

const unitVoices = Object.values(voices).flatMap((voice) =>
  Object.entries(lines).flatMap(([kind, variations]) =>
    variations.map((line, i) => [`chara00${voice.id}/voice/00${voice.id}_${two(kind)}_${i}`, say(voice, line)]),
  ),
);

// 20001 speaks for a player without a country yet, 26000 for none of the five.
const queenVoices = [20001, 21000, 22000, 23000, 24000, 25000, 26000].flatMap((id) =>
  Object.entries(queenLines).map(([number, line]) => [
    `chara${id}/voice/n${id}_${number.padStart(3, '0')}`,
    say(queenThroats[(Math.floor(id / 1000) + 4) % 5], line),
  ]),
);

// The queens greet whoever looks at their countries. The keeper of the shop is an old friend of the road.
export const keeper = { ...throats.elder, pitch: 190, pace: 1 };
export const placeVoices = Object.fromEntries([
  ...queenThroats.map((throat, i) => [`country_${i + 1}`, say(throat, 'o0 a4 e2 o5 a7-')]),
  ...Object.entries({
    '15_1': 'i0 a4 a2 e5-',
    '15_2': 'a2 i5 o4 a7-',
    '16_2': 'a0 a2 i4 o2-',
    '17_2': 'o4 e2 a0 o-1-',
    '18_2': 'a0 i4 a5 o7 a4-',
  }).map(([number, line]) => [`shop/shop_${number}`, say(keeper, line)]),
  ['ConfigSampleVoice', say(throats.woman, 'a0 i4 u2 e5 o7-')],
]);

export const voiceFiles = Object.fromEntries([...unitVoices, ...queenVoices]);
