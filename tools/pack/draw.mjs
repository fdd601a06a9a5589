import { spawnSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Resvg } from '@resvg/resvg-js';

const density = 1.6875; // pixels for a unit: in a window of 1215 x 2160, pictures are as sharp as the texts
const fonts = ['Regular', 'Bold'].map((weight) => `/usr/share/fonts/opentype/noto/NotoSansCJK-${weight}.ttc`);

export function drawPicture({ svg, isExact, description, makes }, { out }) {
  const whole = svg.replace(/<inset (\S+) (\S+) (\S+)\/>/g, (_, x, y, key) => place(readFileSync(join(out, `insets/${key}.png`)), x, y));
  writeFileSync(join(out, makes[0]), press(render(whole, { mode: 'zoom', value: density }), isExact));
  writeFileSync(join(out, makes[1]), description);
}

// Pixel on pixel, so that nothing blurs.
function place(png, x, y) {
  const [left, top] = [x, y].map((at) => Math.round(at * density) / density);
  const [width, height] = [16, 20].map((at) => png.readUInt32BE(at) / density);
  return `<image x="${left}" y="${top}" width="${width}" height="${height}" image-rendering="optimizeSpeed" href="data:image/png;base64,${png.toString('base64')}"/>`;
}

export const drawInset = ({ svg, width, makes }, { out }) => writeFileSync(join(out, makes[0]), render(svg, { mode: 'width', value: Math.ceil(width * density) }).asPng());

function render(svg, fitTo) {
  const font = { loadSystemFonts: false, fontFiles: svg.includes('<text') ? fonts : [], defaultFontFamily: 'Noto Sans CJK JP' };
  return new Resvg(svg, { font, fitTo }).render();
}

// WebP, a fifth of the size of a PNG. What reads it looks into the file, whatever its name says. At this quality hairlines
// and letters stay clean.
function press(image, isExact) {
  const settings = isExact ? ['-lossless', '-z', '6'] : ['-q', '82', '-sharp_yuv'];
  const { error, status, stdout, stderr } = spawnSync('cwebp', ['-quiet', ...settings, '-o', '-', '--', '-'], { input: plain(image), maxBuffer: 2 ** 28 });
  if (error?.code === 'ENOENT') throw new Error('cwebp is not installed');
  if (status !== 0) throw new Error(`cwebp: ${stderr}`);
  return stdout;
}

// As a PAM file: a head, and the pixels as they are. Their colours come multiplied by their alpha.
function plain({ width, height, pixels }) {
  for (let i = 0; i < pixels.length; i += 4) {
    const alpha = pixels[i + 3];
    if (alpha === 0 || alpha === 255) continue;
    for (let part = i; part < i + 3; ++part) pixels[part] = Math.min(255, Math.round((pixels[part] * 255) / alpha));
  }
  return Buffer.concat([Buffer.from(`P7\nWIDTH ${width}\nHEIGHT ${height}\nDEPTH 4\nMAXVAL 255\nTUPLTYPE RGB_ALPHA\nENDHDR\n`), pixels]);
}
