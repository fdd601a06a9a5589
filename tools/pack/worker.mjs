// Does jobs for pool.mjs. What a kind needs is loaded when its first job comes.
const makers = {
  plan: async () => (await import('./plan.mjs')).planJobs,
  picture: async () => (await import('./draw.mjs')).drawPicture,
  inset: async () => (await import('./draw.mjs')).drawInset,
  music: async () => (await import('./sounds.mjs')).playMusic,
  effect: async () => (await import('./sounds.mjs')).makeEffects,
  bundle: async () => (await import('./bundles.mjs')).zipBundle,
};
const [out] = process.argv.slice(2);

process.on('message', async (job) => {
  try {
    const make = await makers[job.kind]();
    process.send({ result: await make(job, { out }) });
  } catch (error) {
    process.send({ error: error.message });
  }
});
