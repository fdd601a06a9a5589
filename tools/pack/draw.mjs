import { spawnSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';
import { density } from './pictures.mjs';

const fonts = ['Regular', 'Bold'].map((weight) => `/usr/share/fonts/opentype/noto/NotoSansCJK-${weight}.ttc`);

export function drawPicture({ svg, isExact, description, makes }, { out }) {
  writeFileSync(join(out, makes[0]), pressed(draw(svg), isExact));
  writeFileSync(join(out, makes[1]), description);
}

export const drawSprite = ({ svg, makes }, { out }) => writeFileSync(join(out, makes[0]), draw(svg));

// Puts the sprites into rows, the high ones first, in a sheet that is about square.
export function drawSheet({ sprites, makes }, { out }) {
  const images = sprites.map((sprite) => ({ ...sprite, ...read(readFileSync(join(out, sprite.file))) }));
  const roomFor = (length) => Math.ceil((length + 2) / 16) * 16; // the press works in squares of 16 pixels: nothing runs over into a neighbour
  const area = images.reduce((sum, { width, height }) => sum + roomFor(width) * roomFor(height), 0);
  const width = Math.max(roomFor(Math.sqrt(area) * 1.05), ...images.map((image) => roomFor(image.width)));
  let [x, y, row] = [0, 0, 0];
  for (const image of [...images].sort((a, b) => b.height - a.height || b.width - a.width)) {
    if (x + roomFor(image.width) > width) [x, y, row] = [0, y + row, 0];
    image.rect = [x, y, image.width, image.height];
    x += roomFor(image.width);
    row = Math.max(row, roomFor(image.height));
  }
  const sheet = Buffer.alloc(width * (y + row) * 4);
  for (const { rect: [left, top], width: length, height, pixels } of images)
    for (let line = 0; line < height; ++line) pixels.copy(sheet, ((top + line) * width + left) * 4, line * length * 4, (line + 1) * length * 4);
  writeFileSync(join(out, makes[0]), pressed(image(width, y + row, sheet), false));
  writeFileSync(join(out, makes[1]), JSON.stringify({ sprites: Object.fromEntries(images.map(({ part, rect, size, border }) => [part, { rect, size, border }])) }));
}

// ---- images: a PAM file, which is a short head and the plain pixels

const image = (width, height, pixels) => Buffer.concat([Buffer.from(`P7\nWIDTH ${width}\nHEIGHT ${height}\nDEPTH 4\nMAXVAL 255\nTUPLTYPE RGB_ALPHA\nENDHDR\n`), pixels]);

function read(bytes) {
  const [head, width, height] = bytes.toString('latin1', 0, 100).match(/^P7\nWIDTH (\d+)\nHEIGHT (\d+)\n[^]*?ENDHDR\n/);
  return { width: Number(width), height: Number(height), pixels: bytes.subarray(head.length) };
}

function draw(svg) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? fonts : [], defaultFontFamily: 'Noto Sans CJK JP' };
  const { width, height, pixels } = new Resvg(svg, { font, fitTo: { mode: 'zoom', value: density } }).render();
  for (let i = 0; i < pixels.length; i += 4) {
    const alpha = pixels[i + 3];
    if (alpha === 0 || alpha === 255) continue;
    for (let part = i; part < i + 3; ++part) pixels[part] = Math.min(255, Math.round((pixels[part] * 255) / alpha)); // they come premultiplied
  }
  return image(width, height, pixels);
}

// WebP, a fifth of the size of a PNG; what reads it looks into the file, whatever its name says. At this quality hairlines and letters stay clean.
function pressed(bytes, isExact) {
  const settings = isExact ? ['-lossless', '-z', '6'] : ['-q', '82', '-sharp_yuv'];
  const { error, status, stdout, stderr } = spawnSync('cwebp', ['-quiet', ...settings, '-o', '-', '--', '-'], { input: bytes, maxBuffer: 2 ** 28 });
  if (error?.code === 'ENOENT') throw new Error('cwebp is not installed');
  if (status !== 0) throw new Error(`cwebp: ${stderr}`);
  return stdout;
}
