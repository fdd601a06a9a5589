import { around, attributes, down, ink } from './palette.js';
import { circle, polar, polygon, scatter } from './parts.js';

// A patch of light or mist with no edge.
export function soft(x, y, radiusX, radiusY, colour, opacity, turn = 0) {
  const id = `soft${colour.replace('#', '')}`;
  return `<defs>${around(id, [0, colour, 1], [0.35, colour, 0.62], [0.7, colour, 0.16], [1, colour, 0])}</defs>
<ellipse cx="${x}" cy="${y}" rx="${radiusX}" ry="${radiusY}" fill="url(#${id})" opacity="${opacity}" transform="rotate(${turn} ${x} ${y})"/>`;
}

const tints = ['#ffffff', '#ffe9c4', '#cfe2ff'];
const glint = (x, y, size) => `${circle(x, y, size * 5, 'fill="url(#spark)" opacity=".45"')}${circle(x, y, size, 'fill="#fff"')}
<path d="M${x} ${y - size * 6} L${x + size * 0.5} ${y} L${x} ${y + size * 6} L${x - size * 0.5} ${y}Z M${x - size * 6} ${y} L${x} ${y - size * 0.5} L${x + size * 6} ${y} L${x} ${y + size * 0.5}Z" fill="#fff" opacity=".7"/>`;

// A star field: most are faint, a few shine.
export function stars(width, height, count, seed = 7) {
  const next = scatter(seed);
  return Array.from({ length: count }, (_, i) => {
    const [x, y, bright] = [Math.round(next() * width), Math.round(next() ** 1.25 * height), next()];
    if (bright > 0.96) return glint(x, y, 1.7);
    return circle(x, y, (0.6 + bright ** 2 * 1.2).toFixed(2), `fill="${tints[i % 3]}" opacity="${(0.25 + bright * 0.5).toFixed(2)}"`);
  }).join('');
}

// Small stars along a line, thick in its middle.
function milkyWay(x, y, length, breadth, turn, count, seed) {
  const next = scatter(seed);
  const dots = Array.from({ length: count }, () => {
    const across = (next() + next() + next() - 1.5) * breadth;
    return circle((x + (next() - 0.5) * length).toFixed(1), (y + across).toFixed(1), (0.4 + next() * 0.7).toFixed(2), `opacity="${(0.15 + next() * 0.45).toFixed(2)}"`);
  });
  return `<g fill="#e9dcff" transform="rotate(${turn} ${x} ${y})">${dots.join('')}</g>`;
}

const land = (width, height, line, id, light, dark) => `<defs>${down(id, [0, light], [1, dark])}</defs><path d="M0 ${height} ${line} V${height}Z" fill="url(#${id})"/>`;

// Soft hills from the left edge to the right one, with trees on them if asked for.
export function hills(width, height, top, swing, seed, [light, dark], trees = 0) {
  const next = scatter(seed);
  const heightAt = (x) => top + swing * (Math.sin(x / 171 + seed) * 0.6 + Math.sin(x / 67 + seed * 2.1) * 0.25 + Math.sin(x / 29 + seed) * 0.06);
  const line = Array.from({ length: width / 12 + 1 }, (_, i) => `L${i * 12} ${heightAt(i * 12).toFixed(1)}`).join(' ');
  const wood = Array.from({ length: trees }, () => {
    const x = next() ** 0.8 * width;
    const size = 16 + next() * 26;
    const y = heightAt(x) + 5;
    return [0, 0.26, 0.5].map((at) => `M${x.toFixed(1)} ${(y - size * (1.25 - at)).toFixed(1)} l${size * (0.17 + at * 0.24)} ${size * 0.5} h${-size * (0.34 + at * 0.48)}Z`).join('');
  });
  return `${land(width, height, line, `hill${seed}`, light, dark)}<path d="${wood.join('')}" fill="${light}"/>`;
}

// Far mountains: each stretch is broken in its middle, again and again.
export function mountains(width, height, top, swing, seed, [light, dark]) {
  const next = scatter(seed);
  let line = [top, top - swing * 0.3, top + swing * 0.2, top - swing * 0.5, top];
  for (let size = swing * 0.5; line.length < 130; size *= 0.5) {
    line = line.flatMap((y, i) => (i + 1 < line.length ? [y, (y + line[i + 1]) / 2 + (next() - 0.5) * size] : [y]));
  }
  return land(width, height, line.map((y, i) => `L${((i * width) / (line.length - 1)).toFixed(1)} ${y.toFixed(1)}`).join(' '), `rock${seed}`, light, dark);
}

// A castle with lit windows; x and y are the middle of its foot.
export function castle(x, y, size, fill) {
  const tower = (at, width, height, roof = 1.5) => {
    const [left, top] = [x + (at - width / 2) * size, y - height * size];
    const [w, peak] = [width * size, width * size * roof];
    return `<path d="M${left} ${y} V${top} h${w} V${y}Z M${left - w * 0.16} ${top} L${left + w / 2} ${top - peak} L${left + w * 1.16} ${top}Z" fill="${fill}"/>
<path d="M${left + w / 2} ${top - peak} v${-size * 0.05} l${size * 0.05} ${size * 0.018} l${-size * 0.05} ${size * 0.018}" fill="${fill}" stroke="${fill}"/>
<rect x="${left + w * 0.4}" y="${top + size * 0.06}" width="${w * 0.2}" height="${size * 0.045}" rx="${w * 0.1}" fill="#ffd98a" opacity=".85"/>`;
  };
  const wall = polygon([[x - 0.52 * size, y + 0.3 * size], [x - 0.42 * size, y - 0.2 * size], [x + 0.42 * size, y - 0.2 * size], [x + 0.55 * size, y + 0.3 * size]], `fill="${fill}"`);
  return `${wall}${tower(-0.38, 0.11, 0.36)}${tower(-0.2, 0.13, 0.5)}${tower(0.02, 0.17, 0.72, 1.8)}${tower(0.2, 0.12, 0.44)}${tower(0.38, 0.12, 0.32)}`;
}

export const moon = (x, y, radius) => `${soft(x, y, radius * 3.6, radius * 3.6, '#cbb8ff', 0.45)}${circle(x, y, radius, 'fill="#f6efff"')}
<g fill="#cdbff0" opacity=".55">${[[-0.35, -0.25, 0.2], [0.25, 0.3, 0.26], [0.4, -0.35, 0.12], [-0.2, 0.5, 0.13], [0.02, -0.02, 0.1]].map(([dx, dy, r]) => circle(x + dx * radius, y + dy * radius, r * radius, '')).join('')}</g>`;

// The game's sign: nine lights on a ring, each tied to the fourth next, in the colours of the attributes.
export function ninefold(x, y, radius, { lights = radius * 0.075, line = 2, opacity = 1 } = {}) {
  const at = (i) => polar(x, y, radius, i / 9).map((value) => value.toFixed(1));
  const colours = Object.values(attributes);
  const rings = [[1, line, 0.55], [1.07, line * 0.5, 0.5], [0.93, line * 0.5, 0.3]].map(([size, width, alpha]) => circle(x, y, radius * size, `fill="none" stroke="#e9dcff" stroke-width="${width}" opacity="${alpha}"`));
  const marks = Array.from({ length: 72 }, (_, i) => `M${polar(x, y, radius * 1.07, i / 72).join(' ')} L${polar(x, y, radius * (i % 8 ? 1.09 : 1.12), i / 72).join(' ')}`);
  const ties = Array.from({ length: 9 }, (_, i) => `M${at(i).join(' ')} L${at(i + 4).join(' ')}`);
  const jewels = Array.from({ length: 9 }, (_, i) => {
    const [cx, cy] = at(i).map(Number);
    const [light, middle] = colours[i % 5];
    return `${soft(cx, cy, lights * 4, lights * 4, light, 0.7)}${circle(cx, cy, lights, `fill="${middle}" stroke="url(#gold)" stroke-width="${lights * 0.25}"`)}
<ellipse cx="${cx - lights * 0.22}" cy="${cy - lights * 0.34}" rx="${lights * 0.42}" ry="${lights * 0.28}" fill="#fff" opacity=".75"/>`;
  });
  return `<g opacity="${opacity}">${rings.join('')}<path d="${marks.join(' ')}" stroke="#e9dcff" stroke-width="${line * 0.6}" opacity=".5"/>
<path d="${ties.join(' ')}" stroke="#e9dcff" stroke-width="${line * 0.7}" opacity=".35"/>${jewels.join('')}</g>`;
}

// The night that lies behind every screen. Larger than the canvas, so that every shape of window is filled.
// `sky` is drawn before the land.
export const night = (width, height, sky = '') => `<rect width="${width}" height="${height}" fill="url(#night)"/>
${soft(width * 0.3, height * 0.2, width * 0.75, height * 0.12, '#7b50dd', 0.42, -32)}${soft(width * 0.62, height * 0.12, width * 0.5, height * 0.07, '#4f7fe6', 0.28, -32)}
${soft(width * 0.7, height * 0.42, width * 0.6, height * 0.1, '#a04fc4', 0.22, -18)}${milkyWay(width * 0.42, height * 0.19, width * 1.5, 150, -32, 420, 5)}
${stars(width, height * 0.62, 130)}${soft(width * 0.5, height * 0.67, width * 0.85, height * 0.13, '#ff9f8a', 0.42)}${sky}
${mountains(width, height, height * 0.655, 120, 4, ['#5a3f9e', '#3a2a78'])}${castle(width * 0.66, height * 0.678, 150, '#32236c')}
${hills(width, height, height * 0.7, 34, 2, ['#43318a', '#2c2062'], 26)}${soft(width * 0.3, height * 0.745, width * 0.6, 40, '#b59af0', 0.22)}
${hills(width, height, height * 0.765, 40, 5, ['#2c2062', '#1d1546'], 34)}${soft(width * 0.75, height * 0.83, width * 0.6, 46, '#9a7ce0', 0.16)}
${hills(width, height, height * 0.86, 44, 9, ['#1b1341', ink], 22)}`;
