const cell = 8; // pixels: places are made of whole cells
// Pictures are stored in blocks. Each place has its own, and some of what is around it, so that nothing of another one shines in.
const [block, margin] = [16, 8];

// A face in another mood is the same picture with a few places changed. This gives an image of these places, one below the
// other, and of each [x, y, width, height, its first row in the image], in pixels.
export function cutChanges({ width, height, pixels }, before) {
  return stack(pixels, width, height, findPlaces(pixels, before.pixels, width, height));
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
    for (let column = 0; column < columns; ++column)
      if (changed.has(column)) add(places, [column * cell, y, (column + 1) * cell, y + cell]);
  }
  return places.map(([left, top, right, bottom]) => [left, top, Math.min(right, width) - left, Math.min(bottom, height) - top]);
}

const isNear = (a, b) => a[0] <= b[2] + cell && b[0] <= a[2] + cell && a[1] <= b[3] + cell && b[1] <= a[3] + cell;
function add(places, place) {
  const near = places.findIndex((each) => isNear(each, place));
  if (near < 0) return places.push(place);
  const [other] = places.splice(near, 1);
  return add(
    places,
    [0, 1, 2, 3].map((side) => Math[side < 2 ? 'min' : 'max'](other[side], place[side])),
  );
}

function stack(pixels, width, height, places) {
  const wholeBlocks = (length) => Math.ceil(length / block) * block;
  const room = ([, , , h]) => wholeBlocks(h + 2 * margin);
  const file = {
    width: Math.max(block, ...places.map(([, , w]) => w + margin)),
    height: places.reduce((sum, place) => sum + room(place), 0) || block,
    places: [],
  };
  file.pixels = Buffer.alloc(file.width * file.height * 4);
  let next = margin;
  for (const place of places) {
    const [x, y, w, h] = place;
    for (let row = Math.max(-margin, -y); row < Math.min(h + margin, height - y); ++row) {
      const from = ((y + row) * width + x) * 4;
      pixels.copy(file.pixels, (next + row) * file.width * 4, from, from + Math.min(w + margin, width - x) * 4);
    }
    file.places.push([...place, next]);
    next += room(place);
  }
  return file;
}
