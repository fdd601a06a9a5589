// Light, middle and dark of each attribute. Gold frames and violet panels hold everything together.
export const attributes = {
  red: ['#ff8a6b', '#c22a3f', '#3a0a18'],
  blue: ['#7fd6ff', '#2467c9', '#0a1a44'],
  yellow: ['#ffe58a', '#d18d1c', '#3d2507'],
  green: ['#b2f59a', '#27935a', '#08301c'],
  purple: ['#e0b0ff', '#7d3bcb', '#220c40'],
};

export const colours = Object.keys(attributes); // by their numbers, from 1

export const ink = '#0a0618'; // the darkest tone: edges of letters, insides of gauges
export const cream = '#fff4d0'; // symbols on buttons

const steps = (...colours) => colours.map(([at, colour, alpha = 1]) => `<stop offset="${at}" stop-color="${colour}" stop-opacity="${alpha}"/>`).join('');
export const down = (id, ...colours) => `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${steps(...colours)}</linearGradient>`;
export const across = (id, ...colours) => `<linearGradient id="${id}">${steps(...colours)}</linearGradient>`;
export const around = (id, ...colours) => `<radialGradient id="${id}">${steps(...colours)}</radialGradient>`;

// Fills by name: fill="url(#violet)". Those of buttons come as they are, pressed (-down) and out of use (-off).
export const defs = `<defs>
${Object.entries(attributes).map(([name, [light, middle, dark]]) => `
<radialGradient id="back-${name}" cx="50%" cy="38%" r="80%">${steps([0, light], [0.45, middle], [1, dark])}</radialGradient>
${down(`front-${name}`, [0, '#fffaf0'], [0.6, light], [1, middle])}${down(`bar-${name}`, [0, light], [1, middle])}`).join('')}
<linearGradient id="gold" x1="0" y1="0" x2="1" y2="1">${steps([0, '#fff3c4'], [0.3, '#c99a3a'], [0.6, '#fff0b8'], [1, '#8a5a16'])}</linearGradient>
<linearGradient id="silver" x1="0" y1="0" x2="1" y2="1">${steps([0, '#f4f2ff'], [0.3, '#8d88ab'], [0.6, '#dedaf2'], [1, '#56516f'])}</linearGradient>
${down('gold-down', [0, '#fff6cf'], [0.5, '#ecc25c'], [1, '#a9741f'])}
${down('cast-rim', [0, '#fff8d8'], [0.45, '#e8b64c'], [0.55, '#a86f1c'], [1, '#ffe59a'])}
${down('cast-face', [0, '#ffffff'], [0.48, '#e6d8ff'], [0.5, '#b79af0'], [0.8, '#f3ecff'], [1, '#ffffff'])}
${down('night', [0, '#150f30'], [0.35, '#2a1f58'], [0.7, '#46317f'], [1, '#1a1138'])}
${down('panel', [0, '#2f2659'], [1, '#17112f'])}
${down('sunk', [0, '#080414'], [1, '#150e2c'])}
${down('violet', [0, '#7a62d8'], [0.5, '#4d39a8'], [1, '#30226f'])}
${down('violet-down', [0, '#2b1e66'], [0.6, '#3c2c8a'], [1, '#4d3aa6'])}
${down('orange', [0, '#ffb861'], [0.5, '#f0702e'], [1, '#b8371b'])}
${down('orange-down', [0, '#a02f17'], [0.6, '#cf5322'], [1, '#e87434'])}
${down('grey', [0, '#625c7c'], [0.5, '#474260'], [1, '#332f48'])}
${down('gloss', [0, '#ffffff', 0.34], [1, '#ffffff', 0.06])}
${around('spark', [0, '#ffffff', 1], [0.18, '#ffffff', 0.75], [0.45, '#ffffff', 0.22], [1, '#ffffff', 0])}
<filter id="lift" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur in="SourceAlpha" stdDeviation="3.5"/><feOffset dy="4"/>
<feComponentTransfer><feFuncA type="linear" slope=".55"/></feComponentTransfer><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>
${[2, 5, 12, 30].map((size) => `<filter id="blur-${size}" x="-100%" y="-100%" width="300%" height="300%"><feGaussianBlur stdDeviation="${size}"/></filter>`).join('')}
</defs>`;
