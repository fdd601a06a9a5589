import { attributes, box, colours, country, ink, inset, picture, rays, soft, words } from '#look';

// The three best of a season stand in frames of gold, silver and bronze. The unit leans out at the top; at the feet the frame lies in front of it.
const metals = [['#fff6c0', '#ffc42e', '#a8620c'], ['#ffffff', '#b4c4e6', '#5c6c94'], ['#ffe0c0', '#d88a52', '#7d3f1d']];
const metal = ([light, middle, dark]) => `<defs><linearGradient id="metal" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${light}"/><stop offset=".5" stop-color="${middle}"/><stop offset=".52" stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs>`;
const ring = `${box(2, 2, 100, 100, 24, `fill="none" stroke="${ink}" stroke-width="4"`)}${box(6.5, 6.5, 91, 91, 19.5, 'fill="none" stroke="url(#metal)" stroke-width="5"')}`;
const edge = (tones) => picture(104, 104, metal(tones) + ring, 32, 2);
const front = (tones) => picture(104, 104, `${metal(tones)}<clipPath id="low"><rect y="60" width="104" height="44"/></clipPath><g clip-path="url(#low)">${ring}</g>`, [32, 32, 32, 32], 2);
const halo = picture(160, 160, box(24, 24, 112, 112, 28, 'fill="#fff" filter="url(#blur-12)"'), 66, 30);

// With its number, as a pennant for a season and as a badge for a cup.
const strip = (tail) => (tones, i) => picture(94, 110, `${metal(tones)}<path d="M4 4 h86 ${tail} Z" fill="url(#metal)" stroke="${ink}" stroke-width="4" stroke-linejoin="round"/>${words(i + 1, 47, 66, 64, { edge: tones[2], edgeWidth: 14, more: 'style="stroke-opacity:1"' })}`);
const pennant = strip('v101 l-43 -22 l-43 22');
const badge = strip('v72 q0 12 -12 16 l-31 12 l-31 -12 q-12 -4 -12 -16');

const place = (colour, [light, , dark]) => picture(480, 500, `${inset(country(colour), -144, -250, 768)}<rect width="480" height="500" fill="${dark}" opacity=".35"/>${rays(240, 210, 480, 20, 0.35)}${soft(240, 210, 240, 250, light, 0.7)}`);
const nowhere = picture(480, 500, `<rect width="480" height="500" fill="#3a2c74"/>${rays(240, 210, 480, 20, 0.35)}${soft(240, 210, 240, 250, '#cbb8ff', 0.7)}`);

export default {
  Halo: halo,
  ...Object.fromEntries(metals.flatMap((tones, i) => [[`Edge${i + 1}`, edge(tones)], [`Front${i + 1}`, front(tones)], [`Pennant${i + 1}`, pennant(tones, i)], [`Badge${i + 1}`, badge(tones, i)]])),
  Nowhere: nowhere,
  ...Object.fromEntries(colours.map((colour) => [colour[0].toUpperCase() + colour.slice(1), place(colour, attributes[colour])])),
  ...Object.fromEntries(colours.map((colour, i) => [`Paper${i + 1}`, picture(24, 20, `<rect x="3" y="5" width="18" height="10" rx="2" fill="${attributes[colour][i % 2]}" transform="rotate(${i * 37 - 60} 12 10)"/>`)])),
};
