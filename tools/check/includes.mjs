// The compiler finds what is precompiled without being told where it stands. So this lists files that name one of those classes, but
// include its header neither by themselves nor through others: node tools/check/includes.mjs
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { listFiles } from '../pack/files.mjs';

const root = fileURLToPath(new URL('../../', import.meta.url));
const includes = /^#include "(.+)"/gm;
const texts = new Map(
  listFiles(`${root}src/`)
    .filter((name) => /\.(h|cpp)$/.test(name))
    .map((name) => [name, readFileSync(`${root}src/${name}`, 'utf8')]),
);

function reach(file, reached = new Set()) {
  if (texts.has(file) && !reached.has(file)) {
    reached.add(file);
    for (const [, include] of texts.get(file).matchAll(includes)) reach(include, reached);
  }
  return reached;
}

const [, listed] = readFileSync(`${root}CMakeLists.txt`, 'utf8').match(/set\(usual_headers ([^)]+)\)/);
const precompiled = new Set([...listed.matchAll(/<(\w+\/.+?\.h)>/g)].flatMap(([, header]) => [...reach(header)]));

for (const [file, text] of texts) {
  const reached = reach(file);
  const all = [...reached].map((name) => texts.get(name)).join('\n');
  const code = text.replace(/\/\/.*|"(?:[^"\\\n]|\\.)*"/g, '');
  for (const header of precompiled) {
    const name = basename(header, '.h');
    const isUsed = new RegExp(`(?<![\\w.>:])(Kesh::)?${name}(::|[<(]|>\\(|[&*]? \\w)`).test(code);
    if (!isUsed || reached.has(header) || new RegExp(`\\b(class|struct|using) ${name}\\b|[\\w>](?<!return)[&*]? ${name}\\(`).test(all))
      continue;
    console.error(`src/${file} names ${name} without including ${header}`);
    process.exitCode = 1;
  }
}
