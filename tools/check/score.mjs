// Reads a score as a musician would: node tools/check/score.mjs [--made FOLDER] FILE.abc...
// Lists bars of a wrong length, notes that an instrument does not have, clashes on strong beats, and parallel octaves between
// the tune and the bass. With --made it measures the clips that the packer made of the pieces, too.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { loudnessOf, readTrack } from '../pack/player.mjs';

// The lowest and the highest note that each General MIDI instrument can play, and still sounds like itself.
// prettier-ignore
const ranges = {
  0: [28, 103], 6: [29, 89], 8: [60, 108], 9: [72, 108], 10: [60, 96], 11: [53, 89], 12: [43, 96], 13: [65, 108], 14: [53, 79], 15: [45, 91], 19: [36, 96],
  21: [48, 93], 22: [55, 93], 24: [40, 84], 25: [40, 84], 32: [26, 62], 33: [26, 62], 40: [55, 98], 41: [48, 86], 42: [36, 76], 43: [26, 60], 44: [36, 93],
  45: [36, 93], 46: [26, 101], 47: [36, 60], 48: [36, 96], 49: [36, 96], 52: [43, 81], 53: [43, 81], 56: [54, 84], 57: [40, 72], 58: [26, 60], 60: [38, 77],
  61: [40, 82], 68: [58, 90], 69: [52, 81], 70: [34, 72], 71: [50, 91], 72: [74, 102], 73: [60, 96], 74: [60, 91], 75: [60, 91], 77: [57, 88], 78: [72, 96],
  79: [60, 89], 104: [43, 79], 106: [48, 84], 107: [43, 88], 108: [57, 88], 110: [55, 93], 111: [58, 86], 116: [36, 72],
};
const names = ['C', 'C#', 'D', 'Eb', 'E', 'F', 'F#', 'G', 'Ab', 'A', 'Bb', 'B'];
const nameOf = (pitch) => names[pitch % 12] + (Math.floor(pitch / 12) - 1);

function readScore(file) {
  const folder = mkdtempSync(join(tmpdir(), 'score-'));
  try {
    const midi = join(folder, 'score.mid');
    const { stdout, error } = spawnSync('abc2midi', [file, '-o', midi], { encoding: 'utf8' });
    if (error) throw error;
    const text = readFileSync(file, 'utf8');
    const voices = [...text.matchAll(/^V:\d+ name="(.*)"/gm)].map(([, name]) => name);
    const [, beats, unit] = text.match(/^M: *(\d+)\/(\d+)/m).map(Number);
    const [bar, loop] = [(beats / unit) * 4, Number(text.match(/^%%loop +(\d+)/m)?.[1] ?? 0)];
    const said = [
      ...[...stdout.matchAll(/Error in line-char (\d+)-\d+ *: *(.*)/g)].map(([, line, what]) => `line ${line}: ${what}`),
      ...[...stdout.matchAll(/line-char (\d+)-\d+ : Track \d+ Bar \d+ has (\S+) .* has (\S+)/g)].map(
        ([, line, length, usual]) => `line ${line}: a bar of ${length} in place of ${usual}`,
      ),
    ];
    const notes = notesOf(readFileSync(midi), voices).filter(({ start }) => loop === 0 || start < loop * bar - 0.01); // the second round is like the first
    return { said, bar, beats, unit, notes };
  } finally {
    rmSync(folder, { recursive: true });
  }
}

// All but drums; times are in quarter notes.
function notesOf(midi, voices) {
  const notes = [];
  for (let at = 14, track = 0; at < midi.length; ++track) {
    const end = at + 8 + midi.readUInt32BE(at + 4);
    const open = new Map();
    let program = 0;
    for (const {
      time,
      bytes: [status, pitch, force],
    } of readTrack(midi.subarray(at + 8, end))) {
      const kind = status & 0xf0;
      if (kind === 0xc0) program = pitch;
      if (kind === 0x90 && force > 0 && (status & 15) !== 9) {
        const note = { voice: voices[track - 1] ?? `track ${track}`, order: track, program, pitch, start: time / 480, end: Infinity };
        open.set(pitch, note);
        notes.push(note);
      } else if ((kind === 0x80 || kind === 0x90) && open.has(pitch)) {
        open.get(pitch).end = time / 480;
        open.delete(pitch);
      }
    }
    at = end;
  }
  return notes;
}

function faultsOf({ said, bar, beats, unit, notes }) {
  const barOf = (time) => Math.floor(time / bar + 1e-3) + 1;
  const placeOf = (time) => `bar ${barOf(time)}, beat ${Math.round((((time - (barOf(time) - 1) * bar) * unit) / 4) * 100) / 100 + 1}`;

  const outside = new Map();
  for (const { program, pitch, voice, start } of notes) {
    const [low, high] = ranges[program] ?? [0, 127];
    const what = `${voice} ${nameOf(pitch)}`;
    if (pitch < low || pitch > high) outside.set(what, (outside.get(what) ?? new Set()).add(barOf(start)));
  }
  const faults = [...said, ...[...outside].map(([what, bars]) => `out of range: ${what} in bar ${[...bars].join(', ')}`)];

  const end = Math.max(...notes.map(({ start }) => start));
  const step = beats % 2 === 0 ? bar / 2 : bar;
  let last;
  for (let time = 0; time <= end; time += step) {
    const heard = notes.filter((note) => note.start < time + 0.12 && note.end > time + 0.35);
    const clashes = heard.flatMap((a) =>
      heard
        .filter((b) => isClash(a, b))
        .map((b) => `clash: ${placeOf(time)}: ${a.voice} ${nameOf(a.pitch)} and ${b.voice} ${nameOf(b.pitch)}`),
    );
    faults.push(...new Set(clashes));
    const outer = outerVoices(heard);
    if (last && outer && areParallel(last, outer))
      faults.push(`parallel octaves: ${placeOf(time)}: ${outer.tune.voice} ${nameOf(outer.tune.pitch)} over ${outer.bass.voice}`);
    last = outer;
  }
  return faults;
}

// A semitone above, also some octaves higher.
const isClash = (a, b) => a.order !== b.order && b.pitch > a.pitch && b.pitch - a.pitch <= 30 && (b.pitch - a.pitch) % 12 === 1;

// The first voice has the tune.
function outerVoices(heard) {
  if (heard.length < 2) return undefined;
  const bass = heard.reduce((a, b) => (b.pitch < a.pitch ? b : a));
  const first = Math.min(...heard.map(({ order }) => order));
  const [tune] = heard.filter(({ order, pitch }) => order === first && pitch > bass.pitch).sort((a, b) => b.pitch - a.pitch);
  return tune && { tune, bass };
}
const areParallel = (a, b) =>
  a.tune.voice === b.tune.voice &&
  a.bass.voice === b.bass.voice &&
  a.tune.pitch !== b.tune.pitch &&
  [a, b].every(({ tune, bass }) => (tune.pitch - bass.pitch) % 12 === 0);

function measure(file) {
  const { stdout: bytes, error } = spawnSync('sox', [file, '-t', 'raw', '-e', 'signed', '-b', '16', '-'], { maxBuffer: 2 ** 30 });
  if (error) throw error;
  const samples = new Int16Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
  const power = { left: 0, right: 0, low: 0, middle: 0, high: 0 };
  let [peak, low, body] = [0, 0, 0];
  for (let i = 0; i + 1 < samples.length; i += 2) {
    const [left, right] = [samples[i] / 32768, samples[i + 1] / 32768];
    const both = (left + right) / 2;
    peak = Math.max(peak, Math.abs(left), Math.abs(right));
    low += (both - low) * 0.0212; // below 150 Hz
    body += (both - body) * 0.35; // below 3 kHz
    power.left += left * left;
    power.right += right * right;
    power.low += low * low;
    power.middle += (body - low) ** 2;
    power.high += (both - body) ** 2;
  }
  const decibels = (a, b = 1) => (10 * Math.log10(a / b)).toFixed(1);
  const eighth = Math.floor(samples.length / 32) * 4;
  const course = Array.from({ length: 8 }, (_, i) => Math.round(loudnessOf(samples.subarray(i * eighth, (i + 1) * eighth))));
  return [
    `${(samples.length / 88200).toFixed(0)} s`,
    `${loudnessOf(samples).toFixed(1)} LUFS (${course.join(' ')})`,
    `peak ${decibels(peak * peak)} dB`,
    `low/middle ${decibels(power.low, power.middle)}`,
    `high/middle ${decibels(power.high, power.middle)}`,
    `left/right ${decibels(power.left, power.right)} dB`,
    `step at the joint ${Math.abs(samples[0] - samples.at(-2))}`,
  ].join(', ');
}

const words = process.argv.slice(2);
const made = words[0] === '--made' ? words.splice(0, 2)[1] : null;
for (const file of words) {
  const name = basename(file, '.abc');
  const faults = faultsOf(readScore(file));
  if (faults.length > 0) process.exitCode = 1;
  console.log(`${name}: ${faults.length === 0 ? 'nothing to mend' : ''}`);
  for (const fault of faults) console.log(`  ${fault}`);
  if (made && existsSync(join(made, `${name}.wav`))) console.log(`  ${measure(join(made, `${name}.wav`))}`);
}
