import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { digest } from './files.mjs';

const soundFont = '/usr/share/sounds/sf2/TimGM6mb.sf2';
const rate = 44100;

// ---- music: ABC notation

// A piece that loops names its bars: "%%loop 16", or "%%intro 4" and "%%loop 16". Its parts are played as P:ABB (or P:BB),
// and the clips are cut where the echo of what came before is in them already: nothing is heard of the joint.
export function planMusic(name, text) {
  const bars = (directive) => Number(text.match(new RegExp(`^%%${directive} +(\\d+) *$`, 'm'))?.[1] ?? 0);
  const [intro, loop] = [bars('intro'), bars('loop')];
  const makes = intro > 0 ? [`${name}_intro.wav`, `${name}_loop.wav`] : [`${name}.wav`];
  return { kind: 'music', text, intro, loop, makes, key: digest('music', text), weight: 1e9 };
}

const secondsOfBar = (text) => {
  const [, beats, unit] = text.match(/^M: *(\d+)\/(\d+)/m) ?? [];
  const [, part, whole, tempo] = text.match(/^Q: *(\d+)\/(\d+) *= *(\d+)/m) ?? [];
  if (!beats || !tempo) throw new Error('a piece that loops needs M: (as 4/4) and Q: (as 1/4=96)');
  return ((beats / unit) * 60) / (tempo * (part / whole));
};

export function playMusic({ text, intro, loop, makes }, { out }) {
  inFolder((folder) => {
    const [abc, midi, whole, loud] = ['music.abc', 'music.mid', 'music.wav', 'loud.wav'].map((name) => join(folder, name));
    writeFileSync(abc, text);
    const wrong = run('abc2midi', [abc, '-o', midi, '-quiet']).match(/Error in line-char (\d+)-\d+ *: *(.*)/);
    if (wrong) throw new Error(`line ${wrong[1]}: ${wrong[2]}`);
    run('fluidsynth', ['-ni', '-q', '-r', String(rate), '-O', 's16', '-T', 'wav', '-F', whole, '-g', '0.5', '-o', 'synth.reverb.level=0.5', soundFont, midi]);
    run('sox', ['-R', whole, '-b', '16', loud, 'gain', '-n', '-7']);
    if (loop === 0) return run('sox', ['-R', loud, join(out, makes[0]), 'fade', 't', '0', '-0', '0.5']);

    const frames = (bars) => Math.round(bars * secondsOfBar(text) * rate);
    const joint = frames(intro > 0 ? intro + Math.min(2, loop) : loop); // by then nothing is left of the echo of what came before
    if (intro > 0) run('sox', ['-R', loud, join(out, makes[0]), 'trim', '0', `${joint}s`]);
    const raw = ['-t', 'raw', '-r', String(rate), '-e', 'signed', '-b', '16', '-c', '2'];
    run('sox', ['-R', loud, ...raw, join(folder, 'whole.raw')]);
    writeFileSync(join(folder, 'loop.raw'), cutLoop(readFileSync(join(folder, 'whole.raw')), joint, frames(loop)));
    run('sox', ['-R', ...raw, join(folder, 'loop.raw'), join(out, makes.at(-1))]);
  });
}

// The end of the clip melts into what was heard just before its start, so that it runs into itself without a click.
function cutLoop(bytes, start, length) {
  const whole = new Int16Array(bytes.buffer, bytes.byteOffset, bytes.length / 2);
  const clip = whole.slice(start * 2, (start + length) * 2);
  const melt = Math.min(4410, start) * 2;
  for (let i = 0; i < melt; ++i) {
    const at = clip.length - melt + i;
    clip[at] += (whole[start * 2 - melt + i] - clip[at]) * (i / melt);
  }
  return clip;
}

// ---- effects: sox

// Each line is a layer, "SECONDS EFFECTS...": when it begins, and what sox makes it of. The line "all EFFECTS..." works on the mix.
export function planEffect(name, text) {
  const lines = text.split('\n').map((line, i) => ({ number: i + 1, words: line.replace(/#.*/, '').trim().split(/\s+/) })).filter(({ words }) => words[0] !== '');
  const all = lines.filter(({ words }) => words[0] === 'all').flatMap(({ words }) => words.slice(1));
  const layers = lines.filter(({ words }) => words[0] !== 'all');
  for (const { number, words } of layers) if (!(Number(words[0]) >= 0)) throw new Error(`line ${number}: a layer begins with its time in seconds, or with "all"`);
  if (layers.length === 0) throw new Error('no layer');
  return { kind: 'effect', layers, all, makes: [`${name}.wav`], key: digest('effect', JSON.stringify([layers, all])), weight: 1e6 };
}

export function makeEffect({ layers, all, makes }, { out }) {
  inFolder((folder) => {
    const files = layers.map(({ number, words: [time, ...effects] }) => {
      const file = join(folder, `${number}.wav`);
      run('sox', ['-R', '-n', '-r', String(rate), '-c', '1', '-b', '32', file, ...effects, 'pad', time], `line ${number}: `);
      return file;
    });
    run('sox', ['-R', ...(files.length > 1 ? ['-m'] : []), ...files, '-c', '1', '-b', '16', join(out, makes[0]), ...all]);
  });
}

// ---- tools

function inFolder(work) {
  const folder = mkdtempSync(join(tmpdir(), 'ninefold-'));
  try {
    work(folder);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

function run(program, words, where = '') {
  const { error, status, stdout, stderr } = spawnSync(program, words, { encoding: 'utf8' });
  if (error?.code === 'ENOENT') throw new Error(`${program} is not installed`);
  if (status !== 0) throw new Error(`${where}${program}: ${stderr.trim().split('\n')[0] || `ended with ${status}`}`);
  return stdout + stderr;
}
