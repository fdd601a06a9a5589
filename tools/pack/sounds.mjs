import { spawnSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { digest, writeWhole } from './files.mjs';
import { gainFor, playLikePeople } from './player.mjs';

const soundFont = '/usr/share/sounds/sf3/MuseScore_General_Lite.sf3';
const rate = 44100;
const loudness = -18; // of all music, in LUFS
const longest = 60; // seconds of a layer: one without an end would fill the disk

// ---- music: ABC notation

// The clips are Ogg Vorbis, a tenth of the size, though the game asks for them as .wav: the engine looks into the file.
// A piece that loops names its bars: "%%loop 16", or "%%intro 4" and "%%loop 16". Its parts are played as P:ABB (or P:BB),
// and the clips are cut where the echo of what came before is in them already: nothing is heard of the joint.
export function planMusic(name, text) {
  const bars = (directive) => Number(text.match(new RegExp(`^%%${directive} +(\\d+) *$`, 'm'))?.[1] ?? 0);
  const [intro, loop] = [bars('intro'), bars('loop')];
  const makes = intro > 0 ? [`${name}_intro.wav`, `${name}_loop.wav`] : [`${name}.wav`];
  return { kind: 'music', text, intro, loop, makes, key: digest('music', soundFont, String(loudness), text), weight: 10000 };
}

// How long a bar is, in seconds and in quarter notes.
const barOf = (text) => {
  const [, beats, unit] = text.match(/^M: *(\d+)\/(\d+)/m) ?? [];
  const [, part, whole, tempo] = text.match(/^Q: *(\d+)\/(\d+) *= *(\d+)/m) ?? [];
  if (!beats || !tempo) throw new Error('a piece that loops needs M: (as 4/4) and Q: (as 1/4=96)');
  return { seconds: ((beats / unit) * 60) / (tempo * (part / whole)), quarters: (beats / unit) * 4 };
};

export function playMusic({ text, intro, loop, makes }, { out }) {
  inFolder((folder) => {
    const [abc, midi, raw] = ['music.abc', 'music.mid', 'clip.raw'].map((name) => join(folder, name));
    writeFileSync(abc, text);
    const wrong = String(run('abc2midi', [abc, '-o', midi, '-quiet'])).match(/Error in line-char (\d+)-\d+ *: *(.*)/);
    if (wrong) throw new Error(`line ${wrong[1]}: ${wrong[2]}`);
    const bar = loop > 0 ? barOf(text) : { seconds: 0, quarters: 0 };
    writeFileSync(
      midi,
      playLikePeople(readFileSync(midi), { bar: bar.quarters || 4, intro: intro * bar.quarters, loop: loop * bar.quarters }),
    );
    const reverb = { 'room-size': 0.72, damp: 0.35, width: 0.9, level: 0.65 };
    const settings = Object.entries(reverb).flatMap(([name, value]) => ['-o', `synth.reverb.${name}=${value}`]);
    settings.push('-o', 'synth.dynamic-sample-loading=1'); // only the instruments that play: a third of the work
    // Not through a pipe: it writes some hundred bytes at a time, and would wake this process for each.
    run('fluidsynth', ['-ni', '-q', '-r', String(rate), '-O', 'float', '-T', 'raw', '-F', raw, '-g', '0.3', ...settings, soundFont, midi]);
    const bytes = readFileSync(raw);
    const music = new Float32Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
    const frames = (bars) => Math.round(bars * bar.seconds * rate);
    const joint = frames(intro > 0 ? intro + Math.min(2, loop) : loop); // by then nothing is left of the echo of what came before
    const clips = loop === 0 ? [music] : [...(intro > 0 ? [music.subarray(0, joint * 2)] : []), cutLoop(music, joint, frames(loop))];
    const gain = gainFor(clips, loudness);
    const end = loop === 0 ? ['fade', 't', '0', '-0', '0.5'] : [];
    for (const [i, clip] of clips.entries()) {
      writeFileSync(
        raw,
        clip.map((value) => value * gain),
      );
      const form = ['-t', 'raw', '-r', String(rate), '-e', 'float', '-b', '32', '-c', '2'];
      writeWhole(join(out, makes[i]), run('sox', ['-R', ...form, raw, '-t', 'ogg', '-C', '4', '-', ...end]));
    }
  });
}

// The end of the clip melts into what was heard just before its start, so that it runs into itself without a click.
function cutLoop(whole, start, length) {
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
function readEffect(make, text, name = '') {
  const lines = text
    .split('\n')
    .map((line, i) => ({ place: `${name}line ${i + 1}`, words: line.replace(/#.*/, '').trim().split(/\s+/) }))
    .filter(({ words }) => words[0] !== '');
  const all = lines.filter(({ words }) => words[0] === 'all').flatMap(({ words }) => words.slice(1));
  const layers = lines.filter(({ words }) => words[0] !== 'all');
  for (const { place, words } of layers)
    if (!(Number(words[0]) >= 0)) throw new Error(`${place}: a layer begins with its time in seconds, or with "all"`);
  if (layers.length === 0) throw new Error('no layer');
  return { make, layers, all };
}

// sox takes longer to start than to play, so that it makes up to `count` at once.
function planJobs(effects, count) {
  const jobs = [];
  for (let i = 0; i < effects.length; i += count) {
    const some = effects.slice(i, i + count);
    const makes = some.map(({ make }) => make);
    jobs.push({ kind: 'effect', effects: some, makes, key: digest('effect', JSON.stringify(some)), weight: 80 + 20 * some.length });
  }
  return jobs;
}

export const planEffect = (name, text) => planJobs([readEffect(`${name}.wav`, text)], 1)[0];

export function planEffects(name, texts) {
  const effects = Object.entries(texts).map(([part, text]) => readEffect(`${name}/${part}.wav`, text, `${part}, `));
  const mayEndEarly = ({ all }) => all.some((word) => /^(trim|fade|silence|vad)$/.test(word)); // the next would begin with the rest
  return [
    ...planJobs(
      effects.filter((effect) => !mayEndEarly(effect)),
      16,
    ),
    ...planJobs(effects.filter(mayEndEarly), 1),
  ];
}

export function makeEffects({ effects }, { out }) {
  inFolder((folder) => {
    const layers = effects.flatMap((effect) => effect.layers);
    // Chance begins anew in each process: a layer of noise sounds as it should only in one of its own.
    const isRandom = layers.some(({ words }) => /noise|pluck/.test(words));
    const played = (isRandom ? layers.map((layer) => [layer]) : [layers]).flatMap((some) => playLayers(some, folder));
    const mixes = effects.map((effect) => mix(played.splice(0, effect.layers.length)));
    const mixed = join(folder, 'mixes.raw');
    writeFileSync(mixed, Buffer.concat(mixes.map((samples) => new Uint8Array(samples.buffer))));
    const isDownload = effects[0].make.startsWith('Archive/'); // those are small, what ships with the client is quick to read
    const form = isDownload ? ['-t', 'ogg', '-C', '4'] : ['-t', 'wav', '-b', '16'];
    const files = runSox(
      ['-t', 'raw', '-r', String(rate), '-e', 'signed', '-b', '32', '-c', '1', mixed, ...form],
      effects.map((effect, i) => ['trim', '0', `${mixes[i].length}s`, ...effect.all]),
      folder,
    );
    for (const [i, file] of files.entries()) {
      const sound = readFileSync(file);
      if (!isWhole(sound)) throw new Error(`no room in ${tmpdir()}`);
      writeWhole(join(out, effects[i].make), sound);
    }
  });
}

// The samples of each layer, from its beginning in the effect.
function playLayers(layers, folder) {
  const [{ place }] = layers;
  const chains = layers.map(({ words: [time, ...words] }) => [...words, 'pad', time, 'trim', '0', String(longest)]);
  try {
    const files = runSox(['-n', '-r', String(rate), '-c', '1', '-b', '32', '-t', 'sox'], chains, folder, `${place}: `);
    return files.map((file, i) => {
      const bytes = readFileSync(file);
      const length = bytes.readUInt32LE(8); // comes last: on a full disk it stays 0
      if (length === 0 || length >= longest * rate) throw new Error(`${layers[i].place}: it has no end, or no room in ${tmpdir()}`);
      return new Int32Array(Uint8Array.from(bytes.subarray(4 + bytes.readUInt32LE(4))).buffer);
    });
  } catch (error) {
    if (layers.length > 1) for (const layer of layers) playLayers([layer], folder); // finds out which line is wrong
    throw error;
  }
}

// Each layer has the same share, so that together they are never too loud.
function mix(layers) {
  const samples = new Int32Array(Math.max(...layers.map(({ length }) => length)));
  for (const layer of layers) for (let i = 0; i < layer.length; ++i) samples[i] += Math.trunc(layer[i] / layers.length);
  return samples;
}

// Each chain of effects goes on where the one before it has ended, into a file of its own.
function runSox(words, chains, folder, where) {
  const into = mkdtempSync(join(folder, 'sox-'));
  run(
    'sox',
    ['-R', ...words, join(into, 'part.sox'), ...chains.flatMap((chain, i) => (i > 0 ? [':', 'newfile', ':', ...chain] : chain))],
    where,
  );
  return readdirSync(into)
    .sort()
    .map((file) => join(into, file));
}

// On a full disk, sox leaves half a file and ends as if all had gone well.
function isWhole(sound) {
  if (sound.toString('latin1', 0, 4) === 'RIFF') return sound.length === sound.readUInt32LE(4) + 8;
  const page = sound.lastIndexOf('OggS'); // the last one says that it is
  const sizes = sound.subarray(page + 27, page + 27 + sound[page + 26]);
  return (sound[page + 5] & 4) !== 0 && sound.length === sizes.reduce((sum, size) => sum + size, page + 27 + sizes.length);
}

// ---- tools

function inFolder(work) {
  const folder = mkdtempSync(join(tmpdir(), 'gloamrift-'));
  try {
    work(folder);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

// Music comes through a pipe: on a full disk, sox leaves half a file and ends as if all had gone well.
function run(program, words, where = '') {
  const { error, status, stdout, stderr } = spawnSync(program, words, { maxBuffer: 2 ** 30 });
  if (error?.code === 'ENOENT') throw new Error(`${program} is not installed`);
  const fault = String(stderr).match(/^.*(FAIL|error).*$/m)?.[0]; // some say no more than this
  if (status !== 0 || fault) throw new Error(`${where}${program}: ${fault ?? `ended with ${status}`}`);
  return stdout;
}
