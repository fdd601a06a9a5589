import { copyFileSync, existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { writeWhole } from './files.mjs';

// For developers with several checkouts, who make the folder ~/.cache/gloamrift-pack: what one checkout has packed is kept
// there by the key of its job, and the others take it over.
const folder = join(process.env.XDG_CACHE_HOME ?? join(homedir(), '.cache'), 'gloamrift-pack');
const isUsed = existsSync(folder);
const isWorthIt = ({ kind }) => isUsed && kind !== 'file';

export function takeKept(job, out) {
  const kept = join(folder, job.key);
  if (!isWorthIt(job) || !existsSync(kept)) return false;
  for (const [i, file] of job.makes.entries()) writeWhole(join(out, file), readFileSync(join(kept, String(i))));
  return true;
}

export function keep(job, out) {
  const [kept, unfinished] = [join(folder, job.key), join(folder, `${job.key}.${process.pid}`)];
  if (!isWorthIt(job) || existsSync(kept)) return;
  mkdirSync(unfinished);
  for (const [i, file] of job.makes.entries()) copyFileSync(join(out, file), join(unfinished, String(i)));
  try {
    renameSync(unfinished, kept);
  } catch {
    rmSync(unfinished, { recursive: true }); // another checkout was quicker
  }
}
