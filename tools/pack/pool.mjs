import { fork } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { placed } from './files.mjs';

const program = fileURLToPath(new URL('./worker.mjs', import.meta.url));

// Runs the jobs in that many processes, the long ones first. Gives what came of them as [job, result], and those that failed
// as {job, error}. These are processes and no threads because they start thousands of others, and that takes the longer the
// more memory the starting one has.
export async function runJobs(jobs, { out, processes, tell = () => {} }) {
  const queue = jobs.filter((job) => job.kind !== 'file').sort((a, b) => b.weight - a.weight);
  const [results, failed] = [[], []];
  for (const { makes, bytes } of jobs.filter((job) => job.kind === 'file')) writeFileSync(join(out, makes[0]), bytes);
  let done = jobs.length - queue.length;
  const fail = (job, error) => failed.push({ job, error: error.startsWith('content/') ? error : placed(job.source, error) });
  const runWorker = () => new Promise((resolve) => {
    const worker = fork(program, [out], { serialization: 'advanced' });
    let job;
    const next = () => {
      job = queue.shift();
      if (job) worker.send(job);
      else worker.disconnect();
    };
    worker.on('message', ({ result, error }) => {
      if (error) fail(job, error);
      else results.push([job, result]);
      tell(++done);
      next();
    });
    worker.on('exit', () => {
      if (job) fail(job, 'what makes it broke off (a group outside its picture does that)');
      resolve(job && queue.length > 0 ? runWorker() : undefined);
    });
    next();
  });
  await Promise.all(Array.from({ length: Math.min(processes, queue.length) }, runWorker));
  return { results, failed };
}
