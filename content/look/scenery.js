import { attributes } from './palette.js';
import { circle, icon, polar, scatter } from './parts.js';

// A star field: most are faint, a few shine.
export function stars(width, height, count, seed = 7) {
  const next = scatter(seed);
  return Array.from({ length: count }, (_, i) => {
    const [x, y, bright] = [next() * width, next() ** 1.3 * height, next()];
    const tint = ['#ffffff', '#ffe9c4', '#cfe2ff'][i % 3];
    if (bright < 0.94) return circle(x.toFixed(1), y.toFixed(1), (0.6 + bright * 1.1).toFixed(2), `fill="${tint}" opacity="${(0.2 + bright * 0.5).toFixed(2)}"`);
    return `${circle(x.toFixed(1), y.toFixed(1), 11, 'fill="url(#spark)" opacity=".5"')}${circle(x.toFixed(1), y.toFixed(1), 2.1, `fill="${tint}"`)}`;
  }).join('');
}

// A line of hills from the left edge to the right one, filled down to the bottom.
export function hills(width, height, top, swing, seed, fill, more = '') {
  const next = scatter(seed);
  const count = 7;
  const peaks = Array.from({ length: count + 1 }, (_, i) => [(i * width) / count, top + (next() - 0.5) * swing]);
  const curve = peaks.slice(1).map(([x, y], i) => {
    const [fromX, fromY] = peaks[i];
    const middle = (fromX + x) / 2;
    return `C${middle} ${fromY} ${middle} ${y} ${x} ${y}`;
  });
  return `<path d="M0 ${height} V${peaks[0][1]} ${curve.join(' ')} V${height}Z" fill="${fill}" ${more}/>`;
}

// The game's sign: nine lights on a ring, each tied to the fourth next, in the colours of the attributes.
export function ninefold(x, y, radius, { lights = radius * 0.075, line = 2, opacity = 1 } = {}) {
  const at = (i) => polar(x, y, radius, i / 9);
  const colours = Object.values(attributes);
  const ring = `${circle(x, y, radius, `fill="none" stroke="#e9dcff" stroke-width="${line}" opacity=".55"`)}${circle(x, y, radius * 1.09, `fill="none" stroke="#e9dcff" stroke-width="${line * 0.5}" opacity=".4"`)}`;
  const ties = Array.from({ length: 9 }, (_, i) => `<path d="M${at(i).join(' ')} L${at(i + 4).join(' ')}" stroke="#e9dcff" stroke-width="${line * 0.6}" opacity=".32"/>`).join('');
  const points = Array.from({ length: 9 }, (_, i) => {
    const [cx, cy] = at(i);
    const [light, middle] = colours[i % 5];
    return `${circle(cx, cy, lights * 3, `fill="${light}" opacity=".4" filter="url(#blur-12)"`)}${circle(cx, cy, lights, `fill="${middle}" stroke="url(#gold)" stroke-width="${lights * 0.25}"`)}
${circle(cx - lights * 0.25, cy - lights * 0.3, lights * 0.38, 'fill="#fff" opacity=".7"')}`;
  }).join('');
  return `<g opacity="${opacity}">${ring}${ties}${points}</g>`;
}

// The night that lies behind every screen. Larger than the canvas, so that every shape of window is filled.
export const night = (width, height) => `<rect width="${width}" height="${height}" fill="url(#night)"/>
<g filter="url(#blur-30)"><ellipse cx="${width * 0.28}" cy="${height * 0.2}" rx="${width * 0.4}" ry="90" fill="#6b46c8" opacity=".38" transform="rotate(-24 ${width * 0.28} ${height * 0.2})"/>
<ellipse cx="${width * 0.74}" cy="${height * 0.36}" rx="${width * 0.36}" ry="70" fill="#3f6fd0" opacity=".24" transform="rotate(-20 ${width * 0.74} ${height * 0.36})"/>
<ellipse cx="${width / 2}" cy="${height * 0.66}" rx="${width * 0.55}" ry="110" fill="#ffb98a" opacity=".20"/></g>
${stars(width, height * 0.68, 170)}
${hills(width, height, height * 0.68, 90, 3, '#37277a', 'opacity=".75"')}${icon('castle', width * 0.56, height * 0.575, 190, '#2a1d61')}
${hills(width, height, height * 0.735, 80, 12, '#2a1d61')}${hills(width, height, height * 0.82, 90, 29, '#1d1445')}${hills(width, height, height * 0.92, 70, 41, '#120c2c')}`;
