// Packs content/ into build/content/: `node tools/pack/pack.mjs [--content DIR] [--out DIR] [--jobs N]`.
//   builtin/   the resources that ship with the client
//   Archive/   what it downloads, as plain files
//   host/      what the content host serves: content/host/, and the bundles with their table in assets/
//   server/    what the game server answers from
//   insets/, table/   from which pictures and that table are put together
// Only what changed is made again.
import { execFileSync, spawnSync } from 'node:child_process';
import { appendFileSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { dirname, join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { listFiles, stampOf, writeWhole } from './files.mjs';
import { keep, takeKept } from './kept.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const root = resolve(here, '../..');

function readOptions(words) {
  const jobs = Number(process.env.CMAKE_BUILD_PARALLEL_LEVEL) || availableParallelism(); // like the compilers beside it
  const options = { content: join(root, 'content'), out: join(root, 'build/content'), jobs };
  for (let i = 0; i < words.length; i += 2) {
    const name = words[i].replace(/^--/, '');
    if (!(name in options) || words[i + 1] === undefined)
      throw new Error(`can't read "${words[i]}"; there are --content DIR, --out DIR and --jobs N`);
    options[name] = name === 'jobs' ? Math.max(1, Number(words[i + 1]) || 1) : resolve(words[i + 1]);
  }
  return options;
}

// npm passes over the part of a library whose download was lost, and calls that a success. Only a process of its own finds what
// has come since.
const loadsLibrary = () => spawnSync(process.execPath, ['-e', 'require("@resvg/resvg-js")'], { cwd: here }).status === 0;

// The libraries of package-lock.json, when they were never installed here, not whole, or the file is newer.
function installLibraries() {
  const timeOf = (file) => statSync(join(here, file), { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (timeOf('node_modules/.package-lock.json') >= timeOf('package-lock.json') && loadsLibrary()) return;
  const options = ['--no-audit', '--no-fund', '--loglevel=error', '--fetch-retry-mintimeout=1000', '--fetch-retry-factor=2'];
  execFileSync('npm', ['ci', ...options], { cwd: here, stdio: ['ignore', 'ignore', 'inherit'] });
  if (!loadsLibrary()) throw new Error('a download was lost on its way: start again');
}

// What is there already: `made` maps each file to the key of the job that made it and its stamp, `planned` each source to its
// jobs. The first line has what the last run knew, and each further one what a job has made since.
function readState(file) {
  const state = { made: {}, planned: {} };
  try {
    for (const line of readFileSync(file, 'utf8').trimEnd().split('\n')) {
      const { made, planned } = JSON.parse(line);
      Object.assign(state.made, made);
      Object.assign(state.planned, planned);
    }
  } catch {
    // There is no file yet, or its last line was cut off: what no line tells of is made anew.
  }
  return state;
}

const { PROGRESS_FD: shared } = process.env;
const untilError = shared !== undefined; // who waits to play hears of it at once

// To somebody who watches: together with all else that ./play makes ready, or on the same line again and again.
function show(percent) {
  if (shared) writeSync(Number(shared), `${percent} drawing pictures and playing music\n`);
  else if (process.stdout.isTTY) process.stdout.write(percent < 100 ? `\rcontent: ${percent} %` : '\r\x1b[K');
}

// Shows how much of these jobs is done, as the part of all work from one percentage to another. `fresh` are still to do.
function progressOf(jobs, from, to, fresh = jobs) {
  const [all, left] = [jobs, fresh].map((some) => some.reduce((sum, { weight = 0 }) => sum + weight, 1));
  let [done, shown] = [all - left, -1];
  return ({ weight }) => {
    const percent = Math.floor(from + ((to - from) * (done += weight)) / all);
    if (percent !== shown) show((shown = percent));
  };
}

// Music takes 60 MB a piece while it is made. A run that is broken off leaves them here, and the next one clears them away.
function openWorkshop(folder) {
  mkdirSync(folder, { recursive: true });
  for (const run of readdirSync(folder).filter((pid) => !existsSync(`/proc/${pid}`)))
    rmSync(join(folder, run), { recursive: true, force: true, maxRetries: 9 }); // the last of it may still be at work
  const own = join(folder, String(process.pid));
  mkdirSync(own, { recursive: true });
  return relative('', own); // sox puts numbers into a path with "%1", and the game may lie in such a folder
}

async function pack({ content, out, jobs: processes }) {
  const started = performance.now();
  const workshop = openWorkshop(join(out, '.workshop'));
  const stateFile = join(out, '.packed.json');
  const last = readState(stateFile);
  const entryOf = (job, file) => `${job.key} ${stampOf(join(out, file))}`;
  const entriesOf = (job) => Object.fromEntries(job.makes.map((file) => [file, entryOf(job, file)]));
  const isMade = (job) => job.makes.every((file) => last.made[file] === entryOf(job, file));

  installLibraries();
  process.env.TMPDIR = workshop; // after npm, which runs in another folder, and before pool.mjs, which hands these settings on
  const { outlineOf, planFiles } = await import('./plan.mjs');
  const { planBundles, planTable } = await import('./bundles.mjs');
  const { runJobs } = await import('./pool.mjs');

  const made = {};
  const errors = [];
  let [count, all] = [0, 0];
  const run = async (jobs, from, to) => {
    const different = [...new Map(jobs.map((job) => [job.makes[0], job])).values()]; // several pictures may have the same inset
    const stale = different.filter((job) => !isMade(job));
    for (const folder of new Set(stale.flatMap((job) => job.makes.map(dirname)))) mkdirSync(join(out, folder), { recursive: true });
    const fresh = stale.filter((job) => !takeKept(job, out));
    if (fresh.length > 0) save({ ...last.made, ...made });
    const showDone = progressOf(different, from, to, fresh);
    const tell = (job, error) => {
      showDone(job);
      if (error) return;
      appendFileSync(stateFile, `${JSON.stringify({ made: entriesOf(job) })}\n`); // it counts also when this run is broken off
      keep(job, out);
    };
    const { failed } = await runJobs(fresh, { out, processes, untilError, tell });
    errors.push(...failed.map(({ error }) => error).filter(Boolean));
    const lost = new Set(failed.map(({ job }) => job.makes[0]));
    for (const job of jobs.filter(({ makes }) => !lost.has(makes[0]))) Object.assign(made, entriesOf(job));
    count += stale.length - failed.length;
    all += jobs.length;
  };

  const plan = await planFiles(content, listFiles(content), last.planned, {
    isMade,
    run: (recipes) => runJobs(recipes, { out, processes, untilError, tell: progressOf(recipes, 0, 5) }),
  });
  errors.push(...plan.errors);
  const jobs = Object.values(plan.planned).flatMap((each) => each.jobs);
  const planned = Object.fromEntries(
    Object.entries(plan.planned).map(([source, { stamp, jobs }]) => [source, { stamp, jobs: jobs.map(outlineOf) }]),
  );
  const save = (files) => writeWhole(stateFile, `${JSON.stringify({ made: files, planned })}\n`);
  if (errors.length === 0 || !untilError) await run(jobs, 5, 97);
  if (errors.length === 0) {
    const bundles = planBundles(out, jobs);
    await run(bundles, 97, 100);
    if (errors.length === 0) await run([planTable(out, bundles)], 100, 100);
  }

  // What no recipe makes any more goes; after an error the old files stay.
  for (const file of Object.keys(last.made).filter((each) => !(each in made))) {
    if (errors.length === 0) rmSync(join(out, file), { force: true });
    else made[file] = last.made[file];
  }
  save(made);
  if (count > 0) show(100);
  if (count > 0 || errors.length > 0) {
    console.log(`content: made ${count} of ${all} in ${((performance.now() - started) / 1000).toFixed(1)} s, in ${relative('', out)}`);
  }
  for (const error of new Set(errors)) console.error(`content: ${error}`);
  if (errors.length > 0) process.exitCode = 1;
}

try {
  await pack(readOptions(process.argv.slice(2)));
} catch (error) {
  console.error(`content: ${error.message}`);
  process.exitCode = 1;
}
