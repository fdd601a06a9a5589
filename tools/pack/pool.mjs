import { fork } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { placed, writeWhole } from './files.mjs';

const program = fileURLToPath(new URL('./worker.mjs', import.meta.url));
// Each step of a picture takes megabytes and gives them back: in large pages, resvg draws in little more than half the time.
// The other tools get their memory in large pieces and keep it: that spares cwebp a third of its work.
const env = {
  ...process.env,
  MIMALLOC_ALLOW_LARGE_OS_PAGES: '1',
  GLIBC_TUNABLES: 'glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864',
};

// Runs the jobs in that many processes: sounds first, then insets, then small pictures, and at last the long ones; late jobs
// wait for all insets. Gives what came of them as [job, result], and those that failed as {job, error}: without an error when it
// was another's. After an error the rest is made all the same, unless `untilError` is set. `tell` hears of
// each job at its end, and of its error. These are processes and no threads because they start thousands of others, and that takes
// the longer the more memory the starting one has: sounds, which need none, come before pictures.
export async function runJobs(jobs, { out, processes, untilError = false, tell = () => {} }) {
  const isInset = ({ kind }) => kind === 'inset';
  const placeOf = ({ kind, weight }) => (kind === 'picture' ? weight : kind === 'inset' ? 0 : -weight);
  const queue = jobs.filter((job) => job.kind !== 'file').sort((a, b) => placeOf(a) - placeOf(b));
  const [results, failed, idle] = [[], [], []];
  let insets = queue.filter(isInset).length;
  for (const { makes, bytes } of jobs.filter((job) => job.kind === 'file')) writeWhole(join(out, makes[0]), bytes);

  const finish = (job, { result, error }) => {
    if (error) failed.push({ job, error: error.startsWith('content/') ? error : placed(job.source, error) });
    else results.push([job, result]);
    const isLost = (other) => error && (untilError || (isInset(job) && other.isLate));
    for (const lost of queue.filter(isLost)) failed.push({ job: queue.splice(queue.indexOf(lost), 1)[0] });
    tell(job, error);
    if (isInset(job)) --insets;
    if (insets > 0 && queue.length > 0) return;
    for (const next of idle.splice(0)) next();
  };
  const runWorker = () =>
    new Promise((resolve) => {
      const worker = fork(program, [out], { serialization: 'advanced', env });
      let job;
      const next = () => {
        const at = queue.findIndex((each) => insets === 0 || !each.isLate);
        job = queue.splice(at, at < 0 ? 0 : 1)[0];
        if (job) worker.send(job);
        else if (queue.length > 0) idle.push(next);
        else worker.disconnect();
      };
      worker.on('message', (answer) => {
        finish(job, answer);
        next();
      });
      worker.on('exit', () => {
        if (job) finish(job, { error: 'what makes it broke off (a group outside its picture does that)' });
        resolve(job && queue.length > 0 ? runWorker() : undefined);
      });
      next();
    });
  await Promise.all(Array.from({ length: Math.min(processes, queue.length) }, runWorker));
  return { results, failed };
}
