import { createHash } from 'node:crypto';
import { readdirSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

// All files below a folder, sorted, with "/" between the parts. Hidden ones and installed packages are left out.
export function listFiles(folder, below = '') {
  return readdirSync(join(folder, below), { withFileTypes: true })
    .filter((entry) => !entry.name.startsWith('.') && entry.name !== 'node_modules')
    .sort((a, b) => (a.name < b.name ? -1 : 1))
    .flatMap((entry) => (entry.isDirectory() ? listFiles(folder, `${below}${entry.name}/`) : `${below}${entry.name}`));
}

// The file appears whole or not at all, whatever happens meanwhile.
export function writeWhole(file, bytes) {
  const unfinished = `${file}.${process.pid}`;
  try {
    writeFileSync(unfinished, bytes);
    renameSync(unfinished, file);
  } finally {
    rmSync(unfinished, { force: true });
  }
}

export const digest = (...parts) =>
  parts
    .reduce((hash, part) => hash.update(part).update('\0'), createHash('sha256'))
    .digest('hex')
    .slice(0, 32);

// Changes when the file is written to, cut off or removed.
export const stampOf = (file) => {
  const { mtimeMs, size } = statSync(file, { throwIfNoEntry: false }) ?? {};
  return `${mtimeMs} ${size}`;
};

// "content/a.sox: line 2: what" reads "content/a.sox:2: what", which editors jump to.
export const placed = (source, message) => `${source}: ${message}`.replace(/: line (\d+): /, ':$1: ');

// gzip writes the checksum of its input at its end; Node has no other call for it before version 22.
export const crcOf = (bytes) => gzipSync(bytes, { level: 0 }).subarray(-8).readUInt32LE(0);
