import { fork } from 'node:child_process';
import { fileURLToPath } from 'node:url';

const program = fileURLToPath(new URL('./worker.mjs', import.meta.url));

// Runs the jobs in that many processes, the long ones first. Gives those that failed as {job, error}. These are processes
// and no threads because they start thousands of others, and that takes the longer the more memory the starting one has.
export async function runJobs(jobs, { content, out, processes }) {
  const queue = [...jobs].sort((a, b) => (b.weight ?? 0) - (a.weight ?? 0));
  const failed = [];
  const runWorker = () => new Promise((resolve) => {
    const worker = fork(program, [content, out]);
    let job;
    const next = () => {
      job = queue.shift();
      if (job) worker.send(job);
      else worker.disconnect();
    };
    worker.on('message', (error) => {
      if (error) failed.push({ job, error });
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
