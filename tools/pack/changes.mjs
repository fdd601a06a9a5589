import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { render } from './draw.mjs';
import { press } from './webp.mjs';

const cell = 8; // pixels: places are made of whole cells
const margin = 2; // rows and columns of the picture around each place, so that nothing of another one shines in

// A face in another mood is the same picture with a few places changed. The file has these places, one below the other, and
// its description says "over" which picture they go, and of each [x, y, width, height, its first row in the file], in pixels.
export function drawChange({ svg, over, quality, description, makes }, { out }) {
  const picture = render(svg);
  const [pixels, before] = [picture.pixels, render(over.svg).pixels];
  const places = findPlaces(pixels, before, picture.width, picture.height);
  const file = stack(pixels, picture.width, picture.height, places);
  writeFileSync(join(out, makes[0]), press(file, quality));
  writeFileSync(join(out, makes[1]), JSON.stringify({ ...description, over: over.name, places: file.places }));
}

// Rectangles around all that differs. What lies close together shares one.
function findPlaces(pixels, before, width, height) {
  const [a, b] = [pixels, before].map((each) => new Uint32Array(each.buffer.slice(each.byteOffset, each.byteOffset + each.length)));
  const places = [];
  const columns = Math.ceil(width / cell);
  for (let y = 0; y < height; y += cell) {
    const changed = new Set();
    for (let row = y; row < Math.min(y + cell, height); ++row)
      for (let x = 0, at = row * width; x < width; ++x, ++at) if (a[at] !== b[at]) changed.add(Math.floor(x / cell));
    for (let column = 0; column < columns; ++column) if (changed.has(column)) add(places, [column * cell, y, (column + 1) * cell, y + cell]);
  }
  return places.map(([left, top, right, bottom]) => [left, top, Math.min(right, width) - left, Math.min(bottom, height) - top]);
}

const isNear = (a, b) => a[0] <= b[2] + cell && b[0] <= a[2] + cell && a[1] <= b[3] + cell && b[1] <= a[3] + cell;
function add(places, place) {
  const near = places.findIndex((each) => isNear(each, place));
  if (near < 0) return places.push(place);
  const [other] = places.splice(near, 1);
  return add(places, [0, 1, 2, 3].map((side) => Math[side < 2 ? 'min' : 'max'](other[side], place[side])));
}

function stack(pixels, width, height, places) {
  const even = (value) => value + (value % 2); // colours are stored for two rows at a time
  const most = Math.max(cell, ...places.map((place) => place[2] + margin));
  const file = { width: even(most), height: places.reduce((sum, place) => sum + even(place[3]) + 2 * margin, 0) || cell, places: [] };
  file.pixels = Buffer.alloc(file.width * file.height * 4);
  let next = margin;
  for (const [x, y, w, h] of places) {
    for (let row = -margin; row < h + margin; ++row) {
      if (y + row < 0 || y + row >= height) continue;
      const from = ((y + row) * width + x) * 4;
      pixels.copy(file.pixels, (next + row) * file.width * 4, from, from + Math.min(w + margin, width - x) * 4);
    }
    file.places.push([x, y, w, h, next]);
    next += even(h) + 2 * margin;
  }
  return file;
}
