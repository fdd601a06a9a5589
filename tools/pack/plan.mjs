import { spawnSync } from 'node:child_process';
import { copyFileSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { digest, listFiles, placed } from './files.mjs';
import { planAtlas, planPicture } from './pictures.mjs';
import { planEffect, planMusic } from './sounds.mjs';

// What each recipe ending makes; every other file is taken as it is. `name` is the path without the ending.
const recipes = [
  ['.picture.js', async (name, load) => [planPicture(name, await load())]],
  ['.pictures.js', async (name, load) => Object.entries(await load()).map(([part, picture]) => planPicture(`${name}/${part}`, picture))],
  ['.atlas.js', async (name, load) => [planAtlas(name, await load())]],
  ['.sounds.js', async (name, load) => Object.entries(await load()).map(([part, text]) => planEffect(`${name}/${part}`, text))],
  ['.files.js', async (name, load) => Object.entries(await load()).map(([part, data]) => planText(`${name}/${part}`, data))],
  ['.abc', async (name, _, text) => [planMusic(name, text())]],
  ['.sox', async (name, _, text) => [planEffect(name, text())]],
];

// All files below builtin/, Archive/, host/ and server/ as jobs. Other folders (the look, the world) are only read by recipes.
export async function planFiles(content, sources) {
  const here = fileURLToPath(new URL('.', import.meta.url));
  const packer = digest(...listFiles(here).map((file) => readFileSync(join(here, file)))); // when it changes, everything is made anew
  const jobs = [];
  const errors = [];
  const makers = new Map();
  for (const source of sources.filter((file) => /^(builtin|Archive|host|server)[./]/.test(file))) {
    const file = join(content, source);
    const text = () => readFileSync(file, 'utf8');
    const load = async () => (await import(pathToFileURL(file))).default;
    const [ending, plan] = recipes.find(([end]) => source.endsWith(end)) ?? [];
    try {
      const planned = plan ? await plan(source.slice(0, -ending.length), load, text) : [{ kind: 'copy', makes: [source], key: digest(readFileSync(file)) }];
      for (const job of planned) {
        for (const made of job.makes) {
          if (makers.has(made)) throw new Error(`${made} is made by ${makers.get(made)} already`);
          makers.set(made, source);
        }
        jobs.push({ ...job, source: `content/${source}`, key: digest(packer, job.key) });
      }
    } catch (error) {
      errors.push(placed(placeOf(error, content, source, sources), error.message));
    }
  }
  return { jobs, errors };
}

// Where an error comes from, as "content/builtin/UI/Button.pictures.js:12": the recipe's own line when the trace has one.
function placeOf(error, content, source, sources) {
  const places = error instanceof SyntaxError
    ? [source, ...sources.filter((file) => /^(look|world)\/.*js$/.test(file))].flatMap((file) => findPlaces(checkSyntax(join(content, file)), content))
    : findPlaces(error.stack, pathToFileURL(content).href).map(decodeURI);
  const place = places.find((each) => each.startsWith(`${source}:`)) ?? places[0] ?? source;
  return `content/${place}`;
}

const findPlaces = (trace, content) => trace.split(`${content}/`).slice(1).map((rest) => rest.match(/^[^:\n]+:\d+/)?.[0]).filter(Boolean);
const checkSyntax = (file) => spawnSync(process.execPath, ['--check', file], { encoding: 'utf8' }).stderr; // the import's own error has no line

const planText = (file, data) => {
  const text = typeof data === 'string' ? data : JSON.stringify(data);
  return { kind: 'text', text, makes: [file], key: digest(text) };
};
export const writeText = ({ text, makes }, { out }) => writeFileSync(join(out, makes[0]), text);

export const copyFile = (job, { content, out }) => copyFileSync(join(content, job.makes[0]), join(out, job.makes[0]));
