import { spawnSync } from 'node:child_process';

// An image of resvg as WebP, a fifth of the size of a PNG. What reads it looks into the file, whatever its name says. With the
// quality 100 it stays as it is; at 82 hairlines and letters are still clean.
export function press({ width, height, pixels }, quality) {
  separate(pixels);
  if (quality < 100) soften(pixels, width * 4);
  const image = Buffer.concat([
    Buffer.from(`P7\nWIDTH ${width}\nHEIGHT ${height}\nDEPTH 4\nMAXVAL 255\nTUPLTYPE RGB_ALPHA\nENDHDR\n`),
    pixels,
  ]);
  if (quality === 100) return encode(image, '-lossless', '-z', '6');
  // Any other method makes the colours a fifth smaller and no better. It takes longer, and predicts the alpha from its
  // neighbours: reading that takes longer than all colours.
  return encode(image, '-m', '0', '-q', String(quality), '-sharp_yuv', '-f', '0', '-alpha_filter', 'none');
}

// Their colours come multiplied by their alpha.
function separate(pixels) {
  for (let i = 0; i < pixels.length; i += 4) {
    const alpha = pixels[i + 3];
    if (alpha === 0 || alpha === 255) continue;
    for (let part = i; part < i + 3; ++part) pixels[part] = Math.min(255, Math.round((pixels[part] * 255) / alpha));
  }
}

// Soft light around a figure takes most of the room. Each two rows of it become alike, in half as many steps, which nobody sees.
function soften(pixels, row) {
  for (let start = 3; start + row < pixels.length; start += row * 2) {
    for (let i = start; i < start + row; i += 4) {
      const [a, b] = [pixels[i], pixels[i + row]];
      if (Math.min(a, b) > 0 && Math.max(a, b) < 255 && Math.abs(a - b) <= 6) pixels[i] = pixels[i + row] = ((a + b) >> 2) << 1 || 1;
    }
  }
}

function encode(image, ...settings) {
  const { error, status, stdout, stderr } = spawnSync('cwebp', ['-quiet', ...settings, '-o', '-', '--', '-'], {
    input: image,
    maxBuffer: 2 ** 28,
  });
  if (error?.code === 'ENOENT') throw new Error('cwebp is not installed');
  if (status !== 0) throw new Error(`cwebp: ${stderr}`);
  return stdout;
}
