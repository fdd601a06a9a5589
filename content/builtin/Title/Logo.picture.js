import { around, box, castWords, ink, jewel, picture, tips, words } from '#look';

export default picture(700, 360, `<defs>${around('halo', [0, '#c9a4ff', 0.75], [0.6, '#7d4be0', 0.25], [1, '#7d4be0', 0])}</defs>
<ellipse cx="350" cy="180" rx="348" ry="176" fill="url(#halo)"/>
${castWords('ナイン', 262, 150, 138, 2)}${castWords('フォールド', 366, 282, 122, -6)}
${box(196, 312, 308, 34, 17, `fill="${ink}" opacity=".78"`)}${box(196, 312, 308, 34, 17, 'fill="none" stroke="url(#gold-down)" stroke-width="2"')}
${words('N I N E F O L D', 350, 337, 22, { fill: '#ffe9a8', edgeWidth: 0 })}${jewel(196, 329, 10, 'purple')}${jewel(504, 329, 10, 'purple')}
${tips(472, 78, 44, 4, 0.14, 'fill="#fff"')}${tips(472, 78, 24, 4, 0.2, 'fill="#fff" transform="rotate(45 472 78)"')}<circle cx="472" cy="78" r="46" fill="url(#spark)" opacity=".8"/>`);
