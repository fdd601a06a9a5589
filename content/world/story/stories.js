import { readdirSync, readFileSync } from 'node:fs';
import { cast } from './cast.js';
import { checkScene } from './rules.js';
import { readScenes } from './script.js';
import { takes, voiceLine } from './voices.js';

const folder = new URL('.', import.meta.url);

function readAll() {
  const faults = [];
  const scenes = new Map();
  for (const file of readdirSync(folder)
    .filter((name) => name.endsWith('.txt'))
    .sort()) {
    const fault = (line, what) => faults.push(`content/world/story/${file}:${line}: ${what}`);
    for (const scene of readScenes(readFileSync(new URL(file, folder), 'utf8'), fault)) {
      if (scenes.has(scene.label)) fault(scene.line, `a second scene ${scene.label}`);
      scenes.set(scene.label, scene);
      checkScene(scene, fault);
    }
  }
  if (faults.length > 0) throw new Error(faults.join('\n'));
  return [...scenes.values()];
}
const scenes = readAll();
export const labels = new Set(scenes.map(({ label }) => label));

// ---- what the game reads: each step names its files. A path that begins with "/" is whole, others count from /Archive/Adv/.
const figures = new Map(); // by their files: who it is, and in which moods he is seen
const voices = new Map(); // with their recipes

function figure({ who, mood }) {
  const one = cast.get(who);
  if (!figures.has(one.figure)) figures.set(one.figure, { ...one, moods: new Set() });
  if (mood === 'normal') return `${one.figure}.png`;
  figures.get(one.figure).moods.add(mood);
  return `${one.figure}_${mood}.png`;
}

let said = 0;
function voice({ who, mood, words }) {
  if (!/[^…。、!?「」\s]/.test(words.join('').replace(/\(.*?\)/g, ''))) return ''; // silence, and what is only done
  const [speaker, tone, take] = [cast.get(who).voice, mood === 'voice' ? 'normal' : mood, (said++ % takes) + 1];
  const file = `Voice/${speaker}/${tone}${take}`;
  voices.set(file, voiceLine(speaker, tone, take));
  return `${file}.wav`;
}

const steps = {
  place: ({ name }) => ({ file: `Place/${name}.png` }),
  music: ({ name }) => ({ file: name === 'off' ? '' : `/Archive/Sound/BGM/bgm_${name}/bgm_${name}.wav` }),
  sound: ({ name }) => ({ file: `/Archive/Sound/se/${name}.wav` }),
  wait: ({ seconds }) => ({ seconds }),
  shake: () => ({}),
  stand: (step) => ({ who: step.who, spot: step.spot, mood: step.mood, file: figure(step) }),
  out: ({ who }) => ({ who }),
  look: (step) => ({ who: step.who, mood: step.mood, file: figure(step) }),
  say: (step) => ({
    who: step.who,
    ...(step.mood === 'voice' ? {} : { mood: step.mood, file: figure(step) }),
    voice: voice(step),
    words: step.words.join('\n'),
  }),
  choice: ({ answers }) => ({ answers: answers.map((answer) => ({ words: answer.words, steps: answer.steps.map(told) })) }),
};
const told = (step) => ({ kind: step.kind, ...steps[step.kind](step) });
const stories = scenes.map(({ label, title, steps: all }) => ({ label, title, steps: all.map(told) }));

const lights = { red: '#FFB070', blue: '#8FD8FF', yellow: '#FFE58A', green: '#B2F59A', purple: '#E0B0FF' };
const people = [...cast.values()].map(({ name, colour }) => ({ name, color: lights[colour], plate: `/Archive/Story/Name/${colour}.png` }));
export const book = { start: 'Start', people, stories };

// What is downloaded for a story, as the game's lists of assets are written.
const isBuiltIn = (file) => file.startsWith('/Archive/Sound/se/');
const filesOf = (all) =>
  all.flatMap(({ file, voice: spoken, answers = [] }) => [file, spoken, ...answers.flatMap((answer) => filesOf(answer.steps))]);
const listOf = (story) => {
  const files = [...new Set(filesOf(story.steps))].filter((file) => file && !isBuiltIn(file));
  return `ID,path\n,/Archive/Adv/\n${files.map((file) => `${file},${file}\n`).join('')}`;
};
export const lists = Object.fromEntries(stories.map((story) => [story.label, listOf(story)]));
export { figures, voices };
