import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { constants, deflateSync, inflateSync } from 'node:zlib';
import { Resvg } from '@resvg/resvg-js';
import { crcOf, digest } from './files.mjs';

const fonts = ['Regular', 'Bold'].map((weight) => `/usr/share/fonts/opentype/noto/NotoSansCJK-${weight}.ttc`);

// A recipe's picture is {width, height, svg}, and with `slice` [left, bottom, right, top] it stretches in nine parts. So much of it as
// `outside` says lies around its rectangle.
const check = (name, picture) => {
  if (typeof picture?.svg !== 'string' || !(picture.width > 0) || !(picture.height > 0)) throw new Error(`${name} is no picture: make it with picture(width, height, ...)`);
  if (/undefined|NaN/.test(picture.svg)) throw new Error(`${name} holds "${picture.svg.match(/.{0,60}(undefined|NaN).{0,20}/)[0]}"`);
};

const job = (picture, files) => ({
  kind: 'picture', svg: picture.svg, files, makes: Object.keys(files), weight: picture.width * picture.height,
  key: digest(picture.svg, JSON.stringify(files)),
});

export function planPicture(name, picture) {
  check(name, picture);
  const files = { [`${name}.png`]: null };
  if (picture.slice || picture.outside) files[`${name}.slice`] = { border: picture.slice, outside: picture.outside };
  return job(picture, files);
}

const gap = 2; // clear pixels between two sprites, so that a turned or shrunk one takes nothing from its neighbour

// Puts the pictures into rows, the high ones first, in a sheet that is about square.
export function planAtlas(name, pictures) {
  const entries = Object.entries(pictures);
  for (const [part, picture] of entries) check(`${name}: ${part}`, picture);
  const area = entries.reduce((sum, [, { width, height }]) => sum + (width + gap) * (height + gap), 0);
  const width = Math.max(Math.ceil(Math.sqrt(area) * 1.05), ...entries.map(([, picture]) => picture.width)) + gap;
  const sprites = {};
  const parts = [];
  let [x, y, row] = [gap, gap, 0];
  for (const [part, picture] of [...entries].sort(([, a], [, b]) => b.height - a.height || b.width - a.width)) {
    if (x + picture.width + gap > width && x > gap) [x, y, row] = [gap, y + row + gap, 0];
    sprites[part] = { rect: [x, y, picture.width, picture.height], ...(picture.slice && { border: picture.slice }), ...(picture.outside && { outside: picture.outside }) };
    const named = picture.svg.replace(/( id="|url\(#)/g, `$1p${parts.length}-`); // two parts may use one name for two things
    parts.push(named.replace('<svg ', `<svg x="${x}" y="${y}" `));
    x += picture.width + gap;
    row = Math.max(row, picture.height);
  }
  const height = y + row + gap;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${parts.join('\n')}</svg>`;
  const ordered = Object.fromEntries(entries.map(([part]) => [part, sprites[part]]));
  return job({ width, height, svg }, { [`${name}.png`]: null, [`${name}.atlas`]: { sprites: ordered } });
}

// Packs the pixels anew, for a quarter less to download.
function tighten(png) {
  const chunks = [];
  for (let at = 8; at < png.length; at += 12 + png.readUInt32BE(at)) chunks.push(png.subarray(at + 4, at + 8 + png.readUInt32BE(at)));
  const isPixels = (chunk) => chunk.toString('latin1', 0, 4) === 'IDAT';
  const pixels = inflateSync(Buffer.concat(chunks.filter(isPixels).map((chunk) => chunk.subarray(4))));
  const packed = Buffer.concat([Buffer.from('IDAT'), deflateSync(pixels, { strategy: constants.Z_FILTERED })]);
  const first = chunks.findIndex(isPixels);
  const kept = [...chunks.slice(0, first), packed, ...chunks.slice(first).filter((chunk) => !isPixels(chunk))];
  const number = (value) => { const bytes = Buffer.alloc(4); bytes.writeUInt32BE(value); return bytes; };
  return Buffer.concat([png.subarray(0, 8), ...kept.flatMap((chunk) => [number(chunk.length - 4), chunk, number(crcOf(chunk))])]);
}

export function drawPicture({ svg, files }, { out }) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? fonts : [], defaultFontFamily: 'Noto Sans CJK JP' };
  for (const [file, data] of Object.entries(files)) {
    writeFileSync(join(out, file), data ? JSON.stringify(data) : tighten(new Resvg(svg, { font }).render().asPng()));
  }
}
