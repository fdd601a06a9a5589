import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { zipSync } from 'fflate';
import { crcOf, digest } from './files.mjs';

const folder = 'host/assets';
export const tableFile = `${folder}/assetbundletable.txt`;
const assetNameBasePath = 'assets/export/';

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
  const direct = new Map([...containers].map(([container, files]) => {
    const texts = files.filter((file) => /\.(scene|template|clip|controller)$/.test(file)).map((file) => readFileSync(join(out, file), 'utf8'));
    const named = texts.flatMap((text) => [...text.matchAll(/"\/Archive(\/[^"]+)"/g)].map(([, path]) => containerOf(path)));
    return [container, new Set(named.filter((other) => containers.has(other)))];
  }));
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
    const fileName = `${container.slice(0, -1).replaceAll('/', '_').toLowerCase()}.bundle`;
    if (takenBy.has(fileName)) throw new Error(`content/Archive/${container} and content/Archive/${takenBy.get(fileName)} would both become ${fileName}`);
    takenBy.set(fileName, container);
    return {
      kind: 'bundle', source: `content/Archive/${container}`, container, files, fileName, dependencies: dependenciesOf(container),
      makes: [`${folder}/${fileName}`], key: digest(...files.map((file) => `${file} ${keys.get(file)}`)), weight: files.length,
    };
  });
}

// The same files give the same bytes: one date for all, and always the same order.
export function zipBundle({ files, makes }, { out }) {
  const entries = files.map((file) => [nameInBundle(file), [readFileSync(join(out, file)), { level: /\.(png|jpg|wav)$/.test(file) ? 0 : 6 }]]);
  writeFileSync(join(out, makes[0]), zipSync(Object.fromEntries(entries), { mtime: new Date(1980, 0, 1) }));
}

export function writeTable(out, bundles) {
  const table = bundles.map(({ container, fileName, dependencies }) => {
    const bytes = readFileSync(join(out, folder, fileName));
    return {
      fileName, hash: digest(bytes), crc: crcOf(bytes), size: bytes.length, assetPath: `/AssetBundle/${container}`,
      dependencies: dependencies.map((other) => `/AssetBundle/${other}`),
    };
  });
  const buildDate = digest(JSON.stringify(table)).slice(0, 8); // tells builds apart, and the same content gives the same table
  const data = { buildDate, maximumAvailableStorageSpace: -1, assetNameBasePath, table };
  mkdirSync(join(out, folder), { recursive: true });
  writeFileSync(join(out, tableFile), JSON.stringify(data, null, 1));
}
