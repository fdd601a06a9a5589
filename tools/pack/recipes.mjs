import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { digest, placed } from './files.mjs';
import { planPicture } from './pictures.mjs';
import { planEffect, planEffects, planMusic } from './sounds.mjs';

const planFile = (file, bytes) => ({ kind: 'file', bytes, makes: [file], key: digest(bytes) });
const planData = (file, data) => planFile(file, typeof data === 'string' ? data : JSON.stringify(data, whole));

// What a misspelt name gives is no value at all, and JSON would leave it out.
function whole(name, value) {
  if (value !== undefined && !Number.isNaN(value)) return value;
  throw new Error(`"${name}" has no value in ${JSON.stringify(this).slice(0, 80)}`);
}

// What each recipe ending makes of what its module exports; `name` is the path without the ending. Where there are many pictures,
// some are functions that draw them, and several processes take a share of them.
const modules = {
  '.picture.js': planPicture,
  '.pictures.js': (name, pictures, { index, count }) => {
    const entries = Object.entries(pictures);
    const [first, end] = [index, index + 1].map((at) => Math.round((at * entries.length) / count));
    return entries
      .slice(first, end)
      .flatMap(([part, picture]) => planPicture(`${name}/${part}`, typeof picture === 'function' ? picture() : picture));
  },
  '.atlas.js': (name, pictures) => [
    planData(`${name}.atlas`, { sprites: Object.keys(pictures) }),
    ...Object.entries(pictures).flatMap(([part, picture]) => planPicture(`${name}.${part.toLowerCase()}`, picture)),
  ],
  '.sounds.js': planEffects,
  '.files.js': (name, files) => Object.entries(files).map(([part, data]) => planData(`${name}/${part}`, data)),
};
const texts = { '.abc': planMusic, '.sox': planEffect };
const endingIn = (kinds, source) => Object.keys(kinds).find((ending) => source.endsWith(ending));

export const isModule = (source) => endingIn(modules, source) !== undefined;

// The jobs that make something of a source. An error names its place.
export async function planSource(content, source, share) {
  const file = join(content, source);
  try {
    const ending = endingIn(modules, source);
    if (ending) return modules[ending](source.slice(0, -ending.length), (await import(pathToFileURL(file))).default, share);
    const textEnding = endingIn(texts, source);
    if (textEnding) return [texts[textEnding](source.slice(0, -textEnding.length), readFileSync(file, 'utf8'))];
    return [planFile(source, readFileSync(file))];
  } catch (error) {
    const isPlaced = error.message.startsWith('content/'); // a text file's reader has named the place
    throw new Error(isPlaced ? error.message : placed(placeOf(error, content, source), error.message));
  }
}

// Where an error comes from, as "content/builtin/UI/Button.pictures.js:12": the recipe's own line when the trace has one. Else
// what a function refuses was written where the calls began, and any other error is where it happened.
function placeOf(error, content, source) {
  const trace = error instanceof SyntaxError ? traceOf(join(content, source)) : error.stack;
  const places = [...findPlaces(trace, pathToFileURL(content).href).map(decodeURI), ...findPlaces(trace, content)];
  const place = places.find((each) => each.startsWith(`${source}:`)) ?? places.at(error.constructor === Error ? -1 : 0) ?? source;
  return `content/${place}`;
}

const findPlaces = (trace, content) =>
  trace
    .split(`${content}/`)
    .slice(1)
    .map((rest) => rest.match(/^[^:\n]+:\d+/)?.[0])
    .filter(Boolean);
const traceOf = (file) => spawnSync(process.execPath, [file], { encoding: 'utf8' }).stderr; // the import's own error has no line
