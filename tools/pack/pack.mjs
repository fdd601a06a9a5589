// Packs content/ into build/content/: `node tools/pack/pack.mjs [--content DIR] [--out DIR] [--jobs N]`.
//   builtin/   the resources that ship with the client
//   Archive/   what it downloads, as plain files
//   host/      what the content host serves: content/host/, and the bundles with their table in assets/
//   server/    what the game server answers from
// Only what changed is made again.
import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { dirname, join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { listFiles, stampOf } from './files.mjs';
import { keep, takeKept } from './kept.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const root = resolve(here, '../..');

function readOptions(words) {
  const options = { content: join(root, 'content'), out: join(root, 'build/content'), jobs: availableParallelism() };
  for (let i = 0; i < words.length; i += 2) {
    const name = words[i].replace(/^--/, '');
    if (!(name in options) || words[i + 1] === undefined) throw new Error(`can't read "${words[i]}"; there are --content DIR, --out DIR and --jobs N`);
    options[name] = name === 'jobs' ? Math.max(1, Number(words[i + 1]) || 1) : resolve(words[i + 1]);
  }
  return options;
}

// The libraries of package-lock.json, when they were never installed here or the file is newer.
function installLibraries() {
  const timeOf = (file) => statSync(join(here, file), { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (timeOf('node_modules/.package-lock.json') >= timeOf('package-lock.json')) return;
  execFileSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], { cwd: here, stdio: ['ignore', 'ignore', 'inherit'] });
}

// What the last run made: `made` maps each file to the key of the job that made it.
function readState(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return { made: {} }; // the first run, or a damaged file: everything is made anew
  }
}

async function pack({ content, out, jobs: processes }) {
  const started = performance.now();
  const stateFile = join(out, '.packed.json');
  const last = readState(stateFile);
  const isThere = (file) => existsSync(join(out, file));
  const sources = listFiles(content);
  const stamp = stampOf([...sources.map((file) => join(content, file)), ...listFiles(here).map((file) => join(here, file))]);
  if (last.stamp === stamp && Object.keys(last.made).every(isThere)) return;

  installLibraries();
  const { planFiles } = await import('./plan.mjs');
  const { planBundles, tableFile, writeTable } = await import('./bundles.mjs');
  const { runJobs } = await import('./pool.mjs');

  const made = {};
  const errors = [];
  let [count, all] = [0, 0];
  const run = async (jobs) => {
    const stale = jobs.filter((job) => job.makes.some((file) => last.made[file] !== job.key || !isThere(file)));
    for (const folder of new Set(stale.flatMap((job) => job.makes.map(dirname)))) mkdirSync(join(out, folder), { recursive: true });
    const fresh = stale.filter((job) => !takeKept(job, out));
    const failed = await runJobs(fresh, { content, out, processes });
    errors.push(...failed.map(({ error }) => error));
    for (const job of jobs) if (!failed.some((each) => each.job === job)) for (const file of job.makes) made[file] = job.key;
    for (const job of fresh) if (!failed.some((each) => each.job === job)) keep(job, out);
    count += stale.length - failed.length;
    all += jobs.length;
  };

  const plan = await planFiles(content, sources);
  errors.push(...plan.errors);
  await run(plan.jobs);
  if (errors.length === 0) {
    const bundles = planBundles(out, plan.jobs);
    await run(bundles);
    if (errors.length === 0) writeTable(out, bundles);
    made[tableFile] = stamp;
  }

  // What no recipe makes any more goes; after an error the old files stay, and the next run looks at everything again.
  for (const file of Object.keys(last.made).filter((each) => !(each in made))) {
    if (errors.length === 0) rmSync(join(out, file), { force: true });
    else made[file] = '';
  }
  writeFileSync(stateFile, JSON.stringify({ stamp: errors.length === 0 ? stamp : '', made }));
  for (const error of errors) console.error(`content: ${error}`);
  console.log(`content: made ${count} of ${all} in ${((performance.now() - started) / 1000).toFixed(1)} s, in ${relative('', out)}`);
  if (errors.length > 0) process.exitCode = 1;
}

try {
  await pack(readOptions(process.argv.slice(2)));
} catch (error) {
  console.error(`content: ${error.message}`);
  process.exitCode = 1;
}
