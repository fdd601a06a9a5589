import { readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { zipSync } from 'fflate';
import { crcOf, digest, writeWhole } from './files.mjs';

const folder = 'host/assets';
const assetNameBasePath = 'assets/export/';
const maximumAvailableStorageSpace = 256 * 2 ** 20; // for what a player has downloaded, old versions too
const version = digest(readFileSync(new URL(import.meta.url))); // when it changes, all bundles are made anew

// A container is a file's folder, or what stands before the first "/@": "Archive/Battle/@Prefab/a.template" lies in "Battle/".
export const containerOf = (file) => {
  const path = file.replace(/^Archive\//, '/');
  const at = path.indexOf('/@');
  return path.slice(1, (at < 0 ? path.lastIndexOf('/') : at) + 1);
};

// Names in a bundle are in lower case; only scenes keep their case.
const nameInBundle = (file) => {
  const path = file.replace(/^Archive\//, '');
  return assetNameBasePath + (path.endsWith('.scene') ? path : path.toLowerCase());
};

// The containers that the scenes, templates and clips of a container name, and all that those need in turn.
function findDependencies(out, containers) {
  const direct = new Map(
    [...containers].map(([container, files]) => {
      const texts = files
        .filter((file) => /\.(scene|template|clip|controller)$/.test(file))
        .map((file) => readFileSync(join(out, file), 'utf8'));
      const named = texts.flatMap((text) => [...text.matchAll(/"\/Archive(\/[^"]+)"/g)].map(([, path]) => containerOf(path)));
      return [container, new Set(named.filter((other) => containers.has(other)))];
    }),
  );
  return (container) => {
    const found = new Set([container]);
    for (const each of found) for (const other of direct.get(each)) found.add(other);
    return [...found].slice(1).sort();
  };
}

export function planBundles(out, jobs) {
  const containers = new Map();
  const keys = new Map(jobs.flatMap((job) => job.makes.map((file) => [file, job.key])));
  for (const file of [...keys.keys()].filter((each) => each.startsWith('Archive/')).sort()) {
    const container = containerOf(file);
    if (container === '') throw new Error(`content/${file}: a downloaded file needs a folder below Archive/`);
    containers.set(container, [...(containers.get(container) ?? []), file]);
  }
  const dependenciesOf = findDependencies(out, containers);
  const takenBy = new Map();
  return [...containers].map(([container, files]) => {
    const name = container.slice(0, -1).replaceAll('/', '_').toLowerCase();
    if (takenBy.has(name))
      throw new Error(`content/Archive/${container} and content/Archive/${takenBy.get(name)} would both become ${name}.bundle`);
    takenBy.set(name, container);
    const dependencies = dependenciesOf(container);
    return {
      kind: 'bundle',
      source: `content/Archive/${container}`,
      container,
      files,
      dependencies,
      makes: [`${folder}/${name}.bundle`, `table/${name}.json`],
      key: digest(version, ...files.map((file) => `${file} ${keys.get(file)}`), ...dependencies),
      weight: files.length,
    };
  });
}

// The same files give the same bytes: one date for all, and always the same order. The row of the table comes with it.
export function zipBundle({ container, files, dependencies, makes }, { out }) {
  const isPressed = (file) => /\.(png|jpg|wav)$/.test(file);
  const entries = files.map((file) => [nameInBundle(file), [readFileSync(join(out, file)), { level: isPressed(file) ? 0 : 6 }]]);
  const bytes = zipSync(Object.fromEntries(entries), { mtime: new Date(1980, 0, 1) });
  const row = {
    fileName: basename(makes[0]),
    hash: digest(bytes),
    crc: crcOf(bytes),
    size: bytes.length,
    assetPath: `/AssetBundle/${container}`,
    dependencies: dependencies.map((other) => `/AssetBundle/${other}`),
  };
  writeWhole(join(out, makes[0]), bytes);
  writeWhole(join(out, makes[1]), JSON.stringify(row));
}

export function planTable(out, bundles) {
  const table = bundles.map(({ makes }) => JSON.parse(readFileSync(join(out, makes[1]), 'utf8')));
  const size = table.reduce((sum, bundle) => sum + bundle.size, 0);
  if (2 * size > maximumAvailableStorageSpace) throw new Error(`${folder}: an update of ${size} bytes has no room beside the old version`);
  const buildDate = digest(JSON.stringify(table)).slice(0, 8); // tells builds apart, and the same content gives the same table
  const text = JSON.stringify({ buildDate, maximumAvailableStorageSpace, assetNameBasePath, table }, null, 1);
  return { kind: 'file', bytes: text, source: 'content/Archive', makes: [`${folder}/assetbundletable.txt`], key: digest(text) };
}
