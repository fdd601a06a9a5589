import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { digest, listFiles, placed } from './files.mjs';
import { planPicture } from './pictures.mjs';
import { planEffect, planMusic } from './sounds.mjs';
import { isPacked, Sources } from './sources.mjs';

// What each recipe ending makes; every other file is taken as it is. `name` is the path without the ending.
const recipes = [
  ['.picture.js', async (name, load) => [planPicture(name, await load())]],
  ['.pictures.js', async (name, load) => Object.entries(await load()).map(([part, picture]) => planPicture(`${name}/${part}`, picture))],
  ['.atlas.js', async (name, load) => planAtlas(name, Object.entries(await load()))],
  ['.sounds.js', async (name, load) => Object.entries(await load()).map(([part, text]) => planEffect(`${name}/${part}`, text))],
  ['.files.js', async (name, load) => Object.entries(await load()).map(([part, data]) => planText(`${name}/${part}`, data))],
  ['.abc', async (name, _, read) => [planMusic(name, read().toString())]],
  ['.sox', async (name, _, read) => [planEffect(name, read().toString())]],
];
const planText = (file, data) => {
  const text = typeof data === 'string' ? data : JSON.stringify(data);
  return { kind: 'file', bytes: text, makes: [file], key: digest(text) };
};
const planAtlas = (name, pictures) => [
  planText(`${name}.atlas`, { sprites: pictures.map(([part]) => part) }), ...pictures.map(([part, picture]) => planPicture(`${name}.${part.toLowerCase()}`, picture)),
];
const planCopy = (file, bytes) => ({ kind: 'file', bytes, makes: [file], key: digest(bytes) });

// A change to one of these makes everything of its kind anew.
const makers = {
  picture: ['draw.mjs', 'package-lock.json'],
  music: ['sounds.mjs', 'player.mjs'], effect: ['sounds.mjs'], file: [],
};

// All files below builtin/, Archive/, host/ and server/ as jobs. Other folders (the look, the world) are only read by recipes.
// `last` has the jobs of the last run by their sources. A source that is as it was then is not read again; `isMade` tells
// whether what a job makes is there.
export async function planFiles(content, files, last, isMade) {
  const here = fileURLToPath(new URL('.', import.meta.url));
  const packer = Object.fromEntries(listFiles(here).map((file) => [file, digest(readFileSync(join(here, file)))]));
  const versions = Object.fromEntries(Object.entries(makers).map(([kind, parts]) => [kind, digest(...parts.map((part) => packer[part]))]));
  const sources = new Sources(content, files);
  const planned = {};
  const errors = [];
  const takenBy = new Map();
  for (const source of files.filter(isPacked)) {
    const file = join(content, source);
    const [ending, plan] = recipes.find(([end]) => source.endsWith(end)) ?? [];
    const stamp = digest(JSON.stringify(packer), sources.stampOf(source));
    try {
      const known = last[source]?.stamp === stamp && last[source].jobs.every(isMade) ? last[source].jobs : null;
      const read = () => readFileSync(file);
      const load = async () => (await import(pathToFileURL(file))).default;
      const jobs = known ?? (plan ? await plan(source.slice(0, -ending.length), load, read) : [planCopy(source, read())])
        .map((job) => ({ ...job, source: `content/${source}`, key: digest(versions[job.kind], job.key) }));
      for (const made of jobs.flatMap((job) => job.makes)) {
        if (takenBy.has(made)) throw new Error(`${made} is made by ${takenBy.get(made)} already`);
        takenBy.set(made, source);
      }
      planned[source] = { stamp, jobs };
    } catch (error) {
      errors.push(placed(placeOf(error, content, source, files), error.message));
    }
  }
  return { planned, errors };
}

// Where an error comes from, as "content/builtin/UI/Button.pictures.js:12": the recipe's own line when the trace has one.
function placeOf(error, content, source, files) {
  const places = error instanceof SyntaxError
    ? [source, ...files.filter((file) => !isPacked(file) && /js$/.test(file))].flatMap((file) => findPlaces(checkSyntax(join(content, file)), content))
    : findPlaces(error.stack, pathToFileURL(content).href).map(decodeURI);
  const place = places.find((each) => each.startsWith(`${source}:`)) ?? places[0] ?? source;
  return `content/${place}`;
}

const findPlaces = (trace, content) => trace.split(`${content}/`).slice(1).map((rest) => rest.match(/^[^:\n]+:\d+/)?.[0]).filter(Boolean);
const checkSyntax = (file) => spawnSync(process.execPath, ['--check', file], { encoding: 'utf8' }).stderr; // the import's own error has no line
