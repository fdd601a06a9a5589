import { zipBundle } from './bundles.mjs';
import { placed } from './files.mjs';
import { copyFile, writeText } from './plan.mjs';
import { drawPicture } from './pictures.mjs';
import { makeEffect, playMusic } from './sounds.mjs';

const makers = { copy: copyFile, text: writeText, picture: drawPicture, music: playMusic, effect: makeEffect, bundle: zipBundle };

const [content, out] = process.argv.slice(2);

process.on('message', (job) => {
  try {
    makers[job.kind](job, { content, out });
    process.send(null);
  } catch (error) {
    process.send(placed(job.source, error.message));
  }
});
