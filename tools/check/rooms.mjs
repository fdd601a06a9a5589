// Each room of the code knows only those above it in its guide's table: node tools/check/rooms.mjs
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { listFiles } from '../pack/files.mjs';

const root = fileURLToPath(new URL('../../', import.meta.url));

// The line of each folder in the first table of a guide that lists folders; some lines have several.
function linesOf(guide) {
  const table = readFileSync(root + guide, 'utf8')
    .split('| folder |')[1]
    .split('\n\n')[0];
  const folders = table.split('\n').map((row) => row.split('|')[1]?.matchAll(/`(\w+)`/g) ?? []);
  return new Map(folders.flatMap((names, line) => [...names].map(([, name]) => [name, line])));
}

// `doors` are the headers that source files may include from below.
function look(folder, guide, doors) {
  const lines = linesOf(guide);
  const files = listFiles(root + folder).filter((name) => /\.(h|cpp)$/.test(name));
  for (const room of new Set(files.filter((name) => name.includes('/')).map((name) => name.split('/')[0]))) {
    if (lines.has(room)) continue;
    console.error(`${guide} has no line for ${folder}${room}`);
    process.exitCode = 1;
  }
  for (const file of files)
    for (const [, include] of readFileSync(root + folder + file, 'utf8').matchAll(/^#include "(.+)"/gm)) {
      const path = `src/${include}`;
      if (!path.startsWith(folder)) continue;
      const [own, other] = [file, path.slice(folder.length)].map((name) => name.split('/')[0]);
      if (!(lines.get(other) > lines.get(own)) || (file.endsWith('.cpp') && doors?.test(include))) continue;
      console.error(`${folder}${file} includes ${include}, but ${other} stands below ${own} in ${guide}`);
      process.exitCode = 1;
    }
}

look('src/', 'docs/game.md', /^app\/scene\/(Root|SceneBase)\.h$|(SceneTask|Dialog|Windows)\.h$/);
look('src/engine/', 'docs/engine.md');
