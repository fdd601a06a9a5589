import { around, box, down, ink, jewel, picture, tips, words } from '#look';

// Letters as cast metal: a dark edge, a gold rim, a bright face with a horizon in its middle.
const cast = (text, x, y, size, spacing) => {
  const letters = (fill, edge, edgeWidth, dy = 0) => words(text, x, y + dy, size, { fill, edge, edgeWidth, more: `letter-spacing="${spacing}" style="stroke-opacity:1"` });
  return `<g filter="url(#blur-5)" opacity=".8">${letters(ink, ink, 34, 8)}</g>${letters('#1a0f3a', '#1a0f3a', 30, 5)}${letters('#2c1a66', '#2c1a66', 30)}
${letters('url(#rim)', 'url(#rim)', 17)}${letters('#3b1d78', '#3b1d78', 8)}${letters('url(#face)', 'none', 0)}`;
};

export default picture(700, 360, `<defs>
${down('rim', [0, '#fff8d8'], [0.45, '#e8b64c'], [0.55, '#a86f1c'], [1, '#ffe59a'])}
${down('face', [0, '#ffffff'], [0.48, '#e6d8ff'], [0.5, '#b79af0'], [0.8, '#f3ecff'], [1, '#ffffff'])}
${around('halo', [0, '#c9a4ff', 0.75], [0.6, '#7d4be0', 0.25], [1, '#7d4be0', 0])}</defs>
<ellipse cx="350" cy="180" rx="348" ry="176" fill="url(#halo)"/>
${cast('ナイン', 262, 150, 138, 2)}${cast('フォールド', 366, 282, 122, -6)}
${box(196, 312, 308, 34, 17, `fill="${ink}" opacity=".78"`)}${box(196, 312, 308, 34, 17, 'fill="none" stroke="url(#rim)" stroke-width="2"')}
${words('N I N E F O L D', 350, 337, 22, { fill: '#ffe9a8', edgeWidth: 0 })}${jewel(196, 329, 10, 'purple')}${jewel(504, 329, 10, 'purple')}
${tips(472, 78, 44, 4, 0.14, 'fill="#fff"')}${tips(472, 78, 24, 4, 0.2, 'fill="#fff" transform="rotate(45 472 78)"')}<circle cx="472" cy="78" r="46" fill="url(#spark)" opacity=".8"/>`);
