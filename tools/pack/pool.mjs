import { fork } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const program = fileURLToPath(new URL('./worker.mjs', import.meta.url));

// Runs the jobs in that many processes, the long ones first. Gives those that failed as {job, error}. These are processes
// and no threads because they start thousands of others, and that takes the longer the more memory the starting one has.
export async function runJobs(jobs, { out, processes, tell }) {
  const queue = jobs.filter((job) => job.kind !== 'file').sort((a, b) => b.weight - a.weight);
  const failed = [];
  for (const { makes, bytes } of jobs.filter((job) => job.kind === 'file')) writeFileSync(join(out, makes[0]), bytes);
  let done = jobs.length - queue.length;
  const runWorker = () => new Promise((resolve) => {
    const worker = fork(program, [out]);
    let job;
    const next = () => {
      job = queue.shift();
      if (job) worker.send(job);
      else worker.disconnect();
    };
    worker.on('message', (error) => {
      if (error) failed.push({ job, error });
      tell(++done);
      next();
    });
    worker.on('exit', () => {
      if (job) failed.push({ job, error: `${job.source}: what makes it broke off (a group outside its picture does that)` });
      resolve(job && queue.length > 0 ? runWorker() : undefined);
    });
    next();
  });
  await Promise.all(Array.from({ length: Math.min(processes, queue.length) }, runWorker));
  return failed;
}
