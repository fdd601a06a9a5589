import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { digest, listFiles } from './files.mjs';
import { isModule, planSource } from './recipes.mjs';
import { isPacked, Sources } from './sources.mjs';

// A change to one of these makes everything of its kind anew.
const makers = {
  picture: ['draw.mjs', 'changes.mjs', 'webp.mjs', 'package-lock.json'],
  inset: ['draw.mjs', 'package-lock.json'],
  music: ['sounds.mjs', 'player.mjs'],
  effect: ['sounds.mjs'],
  file: [],
};

// All files below builtin/, Archive/, host/ and server/ as jobs. Other folders (the look, the world) are only read by recipes.
// `last` has the jobs of the last run by their sources: a source that is as it was then is not read again. Modules are read by
// `run`, several at a time. `isMade` tells whether what a job makes is there already.
export async function planFiles(content, files, last, { isMade, run }) {
  const here = fileURLToPath(new URL('.', import.meta.url));
  const packer = Object.fromEntries(listFiles(here).map((file) => [file, digest(readFileSync(join(here, file)))]));
  const versions = Object.fromEntries(Object.entries(makers).map(([kind, parts]) => [kind, digest(...parts.map((part) => packer[part]))]));
  const sources = new Sources(content, files);
  const planned = {};
  const changed = [];
  for (const file of files.filter(isPacked)) {
    const stamp = digest(JSON.stringify(packer), sources.stampOf(file));
    const known = last[file];
    if (known?.stamp === stamp && known.jobs.every(isMade)) planned[file] = known;
    else {
      const made = known?.jobs.filter(isMade).map(nameOf) ?? [];
      const isLong = file.endsWith('.pictures.js') && !(known?.jobs.length <= 300);
      const count = isLong ? 4 : 1; // processes that draw them up
      for (let index = 0; index < count; ++index)
        changed.push({
          kind: 'plan',
          content,
          file,
          source: `content/${file}`,
          stamp,
          versions,
          made,
          share: { index, count },
          weight: (known?.jobs.length ?? 100) / count,
        });
    }
  }
  for (const job of changed.filter(({ file }) => !isModule(file))) planned[job.file] = { stamp: job.stamp, jobs: await planJobs(job) };
  const { results, failed } = await run(changed.filter(({ file }) => isModule(file)));
  for (const [{ file, stamp }, jobs] of results) planned[file] = { stamp, jobs: [...(planned[file]?.jobs ?? []), ...jobs] };
  for (const { job } of failed) delete planned[job.file]; // also when only a share of it did

  const takenBy = new Map();
  const errors = failed.map(({ error }) => error).filter(Boolean);
  for (const [file, { jobs }] of Object.entries(planned)) {
    for (const made of jobs.filter((job) => job.kind !== 'inset').flatMap((job) => job.makes)) {
      if (takenBy.has(made)) errors.push(`content/${file}: ${made} is made by ${takenBy.get(made)} already`);
      takenBy.set(made, file);
    }
  }
  return { planned, errors };
}

const nameOf = ({ makes, key }) => `${makes[0]} ${key}`;

// What is known of a job when it's made already: its content can be a lot.
export const outlineOf = ({ kind, makes, key, isLate, weight }) => ({ kind, makes, key, isLate, weight });

export async function planJobs({ content, file, source, versions, made, share }) {
  const jobs = (await planSource(content, file, share)).map((job) => ({ ...job, source, key: digest(versions[job.kind], job.key) }));
  return jobs.map((job) => (made.includes(nameOf(job)) ? outlineOf(job) : job));
}
