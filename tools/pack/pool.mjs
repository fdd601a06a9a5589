import { Worker } from 'node:worker_threads';

// Runs the jobs on worker threads, the long ones first. Gives those that failed as {job, error}.
export async function runJobs(jobs, { content, out, threads }) {
  const queue = [...jobs].sort((a, b) => (b.weight ?? 0) - (a.weight ?? 0));
  const failed = [];
  const runWorker = () => new Promise((resolve, reject) => {
    const worker = new Worker(new URL('./worker.mjs', import.meta.url), { workerData: { content, out } });
    let job;
    const next = () => {
      job = queue.shift();
      if (job) worker.postMessage(job);
      else worker.terminate().then(resolve);
    };
    worker.on('message', (error) => {
      if (error) failed.push({ job, error });
      next();
    });
    worker.on('error', reject);
    next();
  });
  await Promise.all(Array.from({ length: Math.min(threads, queue.length) }, runWorker));
  return failed;
}
