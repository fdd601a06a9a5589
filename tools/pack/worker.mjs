import { zipBundle } from './bundles.mjs';
import { placed } from './files.mjs';
import { drawPicture } from './draw.mjs';
import { makeEffect, playMusic } from './sounds.mjs';

const makers = { picture: drawPicture, music: playMusic, effect: makeEffect, bundle: zipBundle };

const [out] = process.argv.slice(2);

process.on('message', (job) => {
  try {
    makers[job.kind](job, { out });
    process.send(null);
  } catch (error) {
    process.send(placed(job.source, error.message));
  }
});
