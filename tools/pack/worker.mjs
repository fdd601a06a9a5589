import { parentPort, workerData } from 'node:worker_threads';
import { zipBundle } from './bundles.mjs';
import { placed } from './files.mjs';
import { copyFile, writeText } from './plan.mjs';
import { drawPicture } from './pictures.mjs';
import { makeEffect, playMusic } from './sounds.mjs';

const makers = { copy: copyFile, text: writeText, picture: drawPicture, music: playMusic, effect: makeEffect, bundle: zipBundle };

parentPort.on('message', (job) => {
  try {
    makers[job.kind](job, workerData);
    parentPort.postMessage(null);
  } catch (error) {
    parentPort.postMessage(placed(job.source, error.message));
  }
});
