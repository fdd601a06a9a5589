// Checks the packed data of the game: `node tools/check/check.mjs [--content DIR]`. Names each fault with its table and row.
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { end } from '../../content/world/time.js';
import { listFiles } from '../pack/files.mjs';
import { rules } from './rules.mjs';

// What the server's programs make of the last second of the world, and of the next one.
function readCalendar() {
  const program = (name) => fileURLToPath(new URL(`../../localserver/${name}`, import.meta.url));
  const [last, next] = [0, 1].map((second) => new Date(Date.parse(`${end}Z`) + second * 1000).toISOString().slice(0, 19).split('T'));
  return {
    end,
    rule: readFileSync(program('rules.json'), 'utf8').match(/"round_end": "(.*)"/)?.[1],
    days: [last, next].map((time) => execFileSync(program('day'), time, { encoding: 'utf8' }).trim()),
  };
}

// The tables by name, the two text tables, the sprites of items and banners, and which files there are.
export function readWorld(folder) {
  const json = (file) => JSON.parse(readFileSync(join(folder, file), 'utf8'));
  if (!statSync(join(folder, 'server'), { throwIfNoEntry: false }))
    throw new Error(`${folder} holds no packed data: run node tools/pack/pack.mjs`);
  const tables = Object.fromEntries(readdirSync(join(folder, 'server')).map((file) => [file.replace('.json', ''), json(`server/${file}`)]));
  return {
    ...tables,
    calendar: readCalendar(),
    skillText: json('Archive/Text/skill_text.txt'),
    itemText: json('Archive/Text/item_text.txt'),
    itemSprites: new Set(json('Archive/Image/Item/SpriteAtlas_item.atlas').sprites),
    bannerSprites: new Set(json('Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.atlas').sprites),
    book: json('Archive/Adv/@Scenario/Main.scenarios.asset'),
    section: readFileSync(join(folder, 'builtin/Quest/Section.template'), 'utf8'),
    lists: Object.fromEntries(
      listFiles(join(folder, 'Archive/Adv/Csv')).map((file) => [
        file.replace('.csv.txt', ''),
        readFileSync(join(folder, 'Archive/Adv/Csv', file), 'utf8'),
      ]),
    ),
    files: new Set(listFiles(join(folder, 'Archive'))),
    builtIn: new Set(listFiles(join(folder, 'builtin'))),
    served: new Set([...listFiles(join(folder, 'host/assets')), ...listFiles(join(folder, 'host/client')).map((file) => `client/${file}`)]),
  };
}

// All faults, as texts.
export function check(world) {
  const faults = [];
  for (const rule of rules) {
    try {
      rule(world, (what) => faults.push(what));
    } catch (error) {
      faults.push(`${rule.name}: ${error.message}`); // a table is not of the expected form
    }
  }
  return faults;
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const at = process.argv.indexOf('--content');
  const faults = check(readWorld(at > 0 ? process.argv[at + 1] : fileURLToPath(new URL('../../build/content', import.meta.url))));
  for (const what of faults) console.error(what);
  console.log(`${faults.length} faults`);
  if (faults.length > 0) process.exitCode = 1;
}
