import { icon, picture } from '#look';

const units = {
  red: ['black-knight-helm', 'spiked-dragon-head', 'lion', 'viking-head'],
  blue: ['witch-flight', 'mermaid', 'sea-dragon', 'wolf-head'],
  yellow: ['sun-priest', 'samurai-helmet', 'griffin-symbol', 'eagle-head'],
  green: ['woman-elf-face', 'centaur', 'owl', 'wyvern'],
  purple: ['vampire-dracula', 'ninja-heroic-stance', 'wizard-face', 'fox'],
};

export default Object.fromEntries(Object.entries(units).flatMap(([colour, symbols]) => symbols.map((symbol, i) =>
  [`${colour[0].toUpperCase()}${colour.slice(1)}${i + 1}`, picture(200, 200, icon(symbol, 8, 6, 184, `url(#front-${colour})`, 'filter="url(#lift)"'))])));
