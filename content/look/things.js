import { across, attributes } from './palette.js';
import { polar } from './parts.js';

const edge = '#1a0c34';
const shine = (path, opacity = 0.6) => `<path d="${path}" fill="#fff" stroke="none" opacity="${opacity}"/>`;
// A thin thing of wood or metal: its edge, and its colour inside.
const rod = (path, colour, width) => `<path d="${path}" fill="none" stroke-width="${width + 10}"/><path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
const star = 'M50 26 L56 42 L72 48 L56 54 L50 70 L44 54 L28 48 L44 42Z';
const rolled = (fill, writing) => `<path d="M20 14 H80 V84 H20Z" fill="#fff3d6"/><rect x="10" y="6" width="80" height="16" rx="8" fill="${fill}"/><rect x="10" y="78" width="80" height="16" rx="8" fill="${fill}"/>
${writing}`;

const crystal = (colour, x, y, size, turn) => {
  const [light, fill] = attributes[colour];
  return `<g transform="translate(${x} ${y}) scale(${size}) rotate(${turn} 50 50)"><path d="M52 2 L80 38 L64 98 L36 98 L20 38Z" fill="${fill}"/>
<path d="M52 2 L50 46 L20 38Z" fill="#fff" stroke="none" opacity=".85"/><path d="M52 2 L80 38 L50 46Z" fill="${light}" stroke="none"/>
<path d="M20 38 L50 46 L50 98 H36Z" fill="${light}" stroke="none" opacity=".75"/><path d="M52 2 L80 38 L64 98 L36 98 L20 38Z" fill="none"/></g>`;
};

// Each is drawn in a box of 100 x 100, and gets the colour that was asked for.
const drawings = {
  gem: () => `<path d="M50 6 L86 34 L72 84 L50 96 L28 84 L14 34Z" fill="#6fc8ff"/><path d="M50 6 L86 34 L50 42Z" fill="#bff0ff" stroke="none"/><path d="M50 6 L14 34 L50 42Z" fill="#e9fbff" stroke="none"/>
<path d="M50 42 L86 34 L72 84 L50 96Z" fill="#3f7fe8" stroke="none"/><path d="M50 6 L86 34 L72 84 L50 96 L28 84 L14 34Z" fill="none"/>`,
  coin: () => `<circle cx="50" cy="54" r="42" fill="#b8731a"/><circle cx="50" cy="48" r="42" fill="#ffcf4a"/><circle cx="50" cy="48" r="30" fill="none" stroke="#d08a1e"/><path d="${star}" fill="#fff2b8" stroke="#d08a1e" stroke-width="3"/>`,
  bolt: () => `<path d="M58 4 L18 56 H44 L36 96 L82 40 H54Z" fill="#7dffb0"/>${shine('M56 12 L28 50 H40 L56 28Z', 0.7)}`,
  letter: () => `<path d="M8 24 H92 V80 H8Z" fill="#fff3d6"/><path d="M8 80 L40 50 M92 80 L60 50" fill="none" stroke-width="4"/><path d="M8 24 L50 60 L92 24Z" fill="#ffe2a6"/><circle cx="50" cy="58" r="13" fill="#e8375a"/>${shine('M42 53 a9 9 0 0 1 9 -5 l-1 4 a6 6 0 0 0 -5 3Z')}`,
  present: () => `<path d="M14 46 H86 V92 H14Z" fill="#f25a7c"/><path d="M8 28 H92 V48 H8Z" fill="#ff86a0"/><path d="M42 28 H58 V92 H42Z" fill="#ffd95a"/>
<path d="M50 28 C30 26 20 16 28 8 C38 2 48 14 50 28 C52 14 62 2 72 8 C80 16 70 26 50 28Z" fill="#ffd95a"/>${shine('M13 32 H38 V37 H13Z', 0.5)}`,
  list: () => rolled('#c98a3c', '<path d="M32 40 l6 6 l10 -12 M32 62 l6 6 l10 -12" fill="none" stroke="#2ea765" stroke-width="7"/><path d="M56 42 H70 M56 64 H70" stroke="#8a6a4a" stroke-width="6"/>'),
  scroll: (fill = '#c98a3c') => rolled(fill, `<path d="${star}" fill="${fill}" transform="translate(0 2)"/>`),
  cards: () => `<rect x="14" y="22" width="44" height="62" rx="7" fill="#3b7fe0" transform="rotate(-16 36 84)"/><rect x="30" y="16" width="44" height="64" rx="7" fill="#34a868"/><rect x="44" y="20" width="44" height="64" rx="7" fill="#e8434f" transform="rotate(14 66 84)"/>
${shine('M70 34 L75 49 L90 53 L77 61 L77 76 L65 67 L51 71 L56 57 L48 45 L62 46Z', 1)}`,
  gear: () => `<path d="M10 12 L22 8 L62 58 L52 68Z" fill="#dfe8ff"/><path d="M44 74 L70 50 L76 56 L50 80Z" fill="#ffcf4a"/>${rod('M62 70 L78 88', '#a5622c', 7)}
<path d="M40 26 C54 30 66 26 74 18 C82 26 90 28 96 28 C98 56 90 74 72 84 C52 74 40 56 40 26Z" fill="#e8434f"/><path d="M72 32 V72 M56 48 H88" stroke="#ffe08a" stroke-width="8"/>${shine('M46 34 C54 36 62 33 68 29 V36 C62 40 54 41 47 41Z', 0.5)}`,
  gate: () => `<circle cx="50" cy="50" r="44" fill="#ffcf4a"/><circle cx="50" cy="50" r="33" fill="#5a2fc0"/><path d="M28 50 a22 22 0 0 1 40 -12 a16 16 0 0 0 -28 14 a14 14 0 0 0 24 6 a22 22 0 0 1 -36 -8Z" fill="#c99bff" stroke="none"/>
${shine('M50 34 L54 46 L66 50 L54 54 L50 66 L46 54 L34 50 L46 46Z', 1)}${Array.from({ length: 9 }, (_, i) => {
    const [x, y] = polar(50, 50, 39, i / 9);
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="6" fill="${['#ff6f6f', '#6fc8ff', '#fff08a', '#7df09a', '#d9a0ff'][i % 5]}" stroke-width="3"/>`;
  }).join('')}`,
  stall: () => `<path d="M16 46 H84 V92 H16Z" fill="#c98a4a"/><path d="M26 56 H50 V78 H26Z" fill="#ffe9a8"/><path d="M58 56 H76 V92 H58Z" fill="#7a4a22"/><path d="M14 14 H86 L96 44 H4Z" fill="#fff6e6"/>
<path d="M14 14 H32 L27 44 H4Z M50 14 H68 L73 44 H50Z" fill="#e8434f" stroke-width="3"/><path d="M4 44 a11.5 10 0 0 0 23 0 a11.5 10 0 0 0 23 0 a11.5 10 0 0 0 23 0 a11.5 10 0 0 0 23 0Z" fill="#ff9aa5"/>`,
  bars: () => [20, 46, 72].map((y) => `<rect x="14" y="${y - 6}" width="72" height="18" rx="9" fill="#ffe9a8"/>`).join(''),
  swords: () => [1, -1].map((way) => `<g transform="translate(50 0) scale(${way} 1) translate(-50 0)"><path d="M88 6 L92 22 L44 74 L32 62 L76 10Z" fill="#e3ebff"/><path d="M88 6 L38 68" stroke="#9fb0dc" stroke-width="3"/>${rod('M22 58 L48 84', '#ffcf4a', 8)}${rod('M30 76 L14 92', '#a5622c', 8)}</g>`).join(''),
  compass: () => `<path d="M6 22 L34 12 L66 22 L94 12 V80 L66 90 L34 80 L6 90Z" fill="#ffe9b8"/><path d="M34 12 L66 22 V90 L34 80Z" fill="#f4cf8a" stroke-width="3"/>
<path d="M18 70 C26 54 40 66 48 52 S66 44 74 36" fill="none" stroke="#d8325a" stroke-width="6" stroke-dasharray="2 11"/><path d="M68 26 L84 42 M84 26 L68 42" stroke="#d8325a" stroke-width="8"/><path d="M18 32 L26 46 L34 32Z M44 34 l6 -10 l6 10Z" fill="#34a868" stroke-width="3"/>`,
  ticket: (fill = '#ff86a0') => `<g transform="rotate(-12 50 50)"><path d="M6 28 H94 V42 a9 9 0 0 0 0 18 V74 H6 V60 a9 9 0 0 0 0 -18Z" fill="${fill}"/>${shine('M50 34 L55 46 L67 51 L55 56 L50 68 L45 56 L33 51 L45 46Z', 1)}</g>`,
  bottle: (fill = '#7dffb0') => `<path d="M38 8 H62 V34 C80 42 88 58 84 74 C80 90 66 94 50 94 C34 94 20 90 16 74 C12 58 20 42 38 34Z" fill="#e6f4ff"/>
<path d="M18 62 C34 54 60 70 82 60 C86 80 74 91 50 91 C26 91 14 82 18 62Z" fill="${fill}" stroke="none"/><rect x="34" y="4" width="32" height="14" rx="5" fill="#c98a4a"/>${shine('M28 50 C30 44 34 42 38 40 L38 46 C34 50 32 54 32 60Z', 0.9)}`,
  vial: () => `<g transform="translate(14 26) scale(.72)">${drawings.bottle()}</g>`,
  // What a country leaves behind: two splinters (one alone looks like the gem), a cluster, a ring with a stone.
  shard: (colour = 'blue') => crystal(colour, -6, 6, 0.78, -30) + crystal(colour, 42, 38, 0.58, 30),
  cluster: (colour = 'blue') => crystal(colour, -8, 22, 0.7, -28) + crystal(colour, 42, 24, 0.68, 30) + crystal(colour, 12, -2, 0.9, 0),
  ring: (colour = 'blue') => `${rod('M50 34 a28 28 0 1 0 .1 0Z', '#ffcf4a', 11)}${crystal(colour, 26, 1, 0.48, 0)}`,
  // Of the ninth light, in all colours.
  drop: () => `<defs>${across('drop', ...Object.values(attributes).map(([light], i) => [i / 4, light]))}</defs><path d="M50 4 C62 28 84 46 84 65 A34 32 0 0 1 16 65 C16 46 38 28 50 4Z" fill="url(#drop)"/>
${shine('M28 66 C28 54 36 46 42 38 C40 50 36 56 37 68 C37 76 42 82 48 85 C36 84 28 76 28 66Z', 0.85)}${shine('M66 58 L69 66 L77 69 L69 72 L66 80 L63 72 L55 69 L63 66Z', 1)}`,
  key: () => `${rod('M44 50 L84 88 M66 70 L56 80 M78 82 L70 92', '#ffcf4a', 9)}<circle cx="32" cy="34" r="25" fill="#ffcf4a"/><circle cx="32" cy="34" r="10" fill="#7a3fd0"/>`,
  trophy: () => `${rod('M24 14 H8 C8 38 18 48 32 50 M76 14 H92 C92 38 82 48 68 50', '#ffcf4a', 7)}<path d="M22 8 H78 C78 40 70 58 58 62 V76 H72 V92 H28 V76 H42 V62 C30 58 22 40 22 8Z" fill="#ffcf4a"/><path d="M32 14 H42 C42 34 46 46 50 54 C38 48 32 34 32 14Z" fill="#fff6cf" stroke="none"/>`,
  book: () => `<path d="M50 22 C38 10 20 10 6 16 V82 C20 76 38 78 50 90 C62 78 80 76 94 82 V16 C80 10 62 10 50 22Z" fill="#fff3d6"/><path d="M50 22 V90" stroke-width="4"/>
<path d="M17 32 C26 29 34 30 41 35 M17 46 C26 43 34 44 41 49 M17 60 C26 57 34 58 41 63 M83 32 C74 29 66 30 59 35 M83 46 C74 43 66 44 59 49" fill="none" stroke="#b08a5a" stroke-width="4"/>`,
  // For the moon: piled up on their little table.
  dango: () => `<path d="M28 74 H72 L78 96 H22Z" fill="#c98a4a"/><circle cx="50" cy="85" r="6" fill="#7a4a22" stroke-width="3"/><path d="M6 62 H94 L86 76 H14Z" fill="#e8b878"/>
${[[24, 50], [50, 50], [76, 50], [37, 30], [63, 30], [50, 12]].map(([x, y]) => `<circle cx="${x}" cy="${y}" r="14" fill="${y > 12 ? '#fff8e6' : '#ffe58a'}"/>`).join('')}
${shine('M41 9 a10 10 0 0 1 8 -6 l-1 5 a6 6 0 0 0 -4 3Z', 1)}`,
  medal: () => `<path d="M30 50 L18 94 L36 86 L48 97 L54 60Z M70 50 L82 94 L64 86 L52 97 L46 60Z" fill="#7a4fe0"/><circle cx="50" cy="40" r="34" fill="#ffcf4a"/><circle cx="50" cy="40" r="24" fill="#fff2b8" stroke="#d08a1e" stroke-width="4"/>
<path d="M50 22 L55 35 L68 36 L58 45 L61 58 L50 51 L39 58 L42 45 L32 36 L45 35Z" fill="#e8434f" stroke-width="3"/>`,
  lantern: () => `<path d="M50 2 V14"/><ellipse cx="50" cy="52" rx="37" ry="34" fill="#ff7a4a"/><ellipse cx="50" cy="52" rx="17" ry="34" fill="#ffd98a" stroke-width="3"/><path d="M16 42 H84 M16 62 H84" stroke-width="3" opacity=".55"/>
<rect x="32" y="11" width="36" height="12" rx="4" fill="#4a3b86"/><rect x="32" y="80" width="36" height="12" rx="4" fill="#4a3b86"/>`,
  portrait: () => `<rect x="6" y="12" width="88" height="76" rx="10" fill="#fff3d6"/><rect x="14" y="22" width="36" height="44" rx="6" fill="#8fb8ff" stroke-width="3"/><circle cx="32" cy="38" r="9" fill="#ffe2c0" stroke-width="3"/>
<path d="M17 64 C18 50 46 50 47 64Z" fill="#e8434f" stroke-width="3"/><path d="M60 30 H84 M60 46 H84 M16 78 H84" stroke="#8a6a4a" stroke-width="6"/>`,
  flag: () => `${rod('M22 6 V96', '#ffcf4a', 6)}<path d="M26 12 C44 4 58 22 92 12 L82 34 L92 56 C60 66 44 48 26 56Z" fill="#e8434f"/>${shine('M56 20 L60 30 L71 31 L62 38 L65 49 L56 43 L47 49 L50 38 L41 31 L52 30Z', 1)}`,
  bag: () => `<path d="M34 30 C14 44 6 66 14 82 C20 94 80 94 86 82 C94 66 86 44 66 30Z" fill="#c98a4a"/><path d="M30 8 L40 16 L50 8 L60 16 L70 8 L66 30 H34Z" fill="#e0a662"/>${rod('M32 30 H68', '#ffcf4a', 5)}<path d="M50 48 L55 60 L67 65 L55 70 L50 82 L45 70 L33 65 L45 60Z" fill="#ffe9a8" stroke-width="3"/>`,
  cog: () => `${Array.from({ length: 8 }, (_, i) => `<rect x="40" y="3" width="20" height="22" rx="5" fill="#c3cdf2" transform="rotate(${i * 45} 50 50)"/>`).join('')}<circle cx="50" cy="50" r="34" fill="#dfe6ff"/><circle cx="50" cy="50" r="14" fill="#5a3fb8"/>${shine('M26 40 C30 28 42 22 52 23 L51 30 C42 30 35 34 32 42Z', 0.9)}`,
  crown: () => `<path d="M10 84 L4 28 L30 50 L50 12 L70 50 L96 28 L90 84Z" fill="#ffcf4a"/><circle cx="50" cy="67" r="8" fill="#6fc8ff" stroke-width="4"/>${shine('M17 76 L13 45 L20 50 L24 76Z')}`,
  spark: () => `<path d="M46 6 L57 39 L90 50 L57 61 L46 94 L35 61 L4 50 L35 39Z" fill="#ffe27a"/><path d="M82 6 L87 18 L98 23 L87 28 L82 40 L77 28 L66 23 L77 18Z" fill="#fff"/>`,
  links: () => `${rod('M38 30 a22 22 0 1 0 .1 0Z', '#ffcf4a', 9)}${rod('M64 26 a22 22 0 1 0 .1 0Z', '#c3cdf2', 9)}`,
  bomb: () => `${rod('M62 30 Q76 6 90 18', '#ffe08a', 6)}<circle cx="44" cy="58" r="36" fill="#4a4068"/><circle cx="90" cy="18" r="8" fill="#ff8a3c" stroke-width="4"/><ellipse cx="31" cy="45" rx="8" ry="12" fill="#fff" stroke="none" opacity=".5" transform="rotate(35 31 45)"/>`,
  friends: () => [[24, 40, '#7fc4ff'], [76, 40, '#ff9ab8'], [50, 48, '#ffd95a']].map(([x, y, fill]) => `<path d="M${x - 22} ${y + 46} c1 -20 10 -26 22 -26 s21 6 22 26Z" fill="${fill}"/><circle cx="${x}" cy="${y}" r="15" fill="#ffe2c0"/>`).join(''),
  phones: () => `<rect x="6" y="10" width="36" height="62" rx="7" fill="#8fb8ff"/><rect x="58" y="28" width="36" height="62" rx="7" fill="#ffe2a6"/>${rod('M24 84 C28 96 42 97 50 92 M44 84 L52 92 L44 99', '#7dffb0', 6)}
<circle cx="24" cy="62" r="3" fill="${edge}" stroke="none"/><circle cx="76" cy="80" r="3" fill="${edge}" stroke="none"/>`,
};

// Things to own and symbols of menus, with thick dark edges and light from above like the characters: thing('gem', 32, 32, 64).
// x and y are its middle. Tickets, bottles and scrolls take a colour, what countries leave behind the name of one.
export function thing(name, x, y, size, ...colours) {
  if (!drawings[name]) throw new Error(`there is no thing "${name}"; there are ${Object.keys(drawings).join(', ')}`);
  return `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 100})" stroke="${edge}" stroke-width="5" stroke-linejoin="round" stroke-linecap="round">${drawings[name](...colours)}</g>`;
}
