import { readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';
import { cutChanges } from './changes.mjs';
import { writeWhole } from './files.mjs';
import { press } from './webp.mjs';

const density = 1.6875; // pixels for a unit: in a window of 1215 x 2160, pictures are as sharp as the texts
const fonts = ['Regular', 'Bold'].map((weight) => `/usr/share/fonts/opentype/noto/NotoSansCJK-${weight}.ttc`);

export function drawPicture({ svg, changes, quality, description, makes }, { out }) {
  const write = (at, image, more) => {
    writeWhole(join(out, makes[at]), press(image, quality));
    writeWhole(join(out, makes[at + 1]), JSON.stringify({ ...description, ...more }));
  };
  const picture = render(
    svg.replace(/<inset (\S+) (\S+) (\S+)\/>/g, (_, x, y, key) => place(readFileSync(join(out, `insets/${key}.png`)), x, y)),
  );
  for (const [i, changed] of Object.values(changes).entries()) {
    const { places, ...image } = cutChanges(render(changed), picture);
    write(2 + 2 * i, image, { over: basename(makes[0], '.png'), places });
  }
  write(0, picture);
}

// Pixel on pixel, so that nothing blurs.
function place(png, x, y) {
  const [left, top] = [x, y].map((at) => Math.round(at * density) / density);
  const [width, height] = [16, 20].map((at) => png.readUInt32BE(at) / density);
  return `<image x="${left}" y="${top}" width="${width}" height="${height}" image-rendering="optimizeSpeed" href="data:image/png;base64,${png.toString('base64')}"/>`;
}

export const drawInset = ({ svg, width, makes }, { out }) =>
  writeWhole(join(out, makes[0]), render(svg, { mode: 'width', value: Math.ceil(width * density) }).asPng());

function render(svg, fitTo = { mode: 'zoom', value: density }) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? fonts : [], defaultFontFamily: 'Noto Sans CJK JP' };
  return new Resvg(svg, { font, fitTo }).render();
}
