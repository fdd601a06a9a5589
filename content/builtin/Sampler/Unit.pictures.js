import { icon, inEachColour, picture } from '#look';

const units = {
  red: ['black-knight-helm', 'spiked-dragon-head', 'lion', 'viking-head'],
  blue: ['witch-flight', 'mermaid', 'sea-dragon', 'wolf-head'],
  yellow: ['sun-priest', 'samurai-helmet', 'griffin-symbol', 'eagle-head'],
  green: ['woman-elf-face', 'centaur', 'owl', 'wyvern'],
  purple: ['vampire-dracula', 'ninja-heroic-stance', 'wizard-face', 'fox'],
};

const draw = (symbol, colour) => picture(200, 200, icon(symbol, 8, 6, 184, `url(#front-${colour})`, 'filter="url(#lift)"'));

// 1Red, 1Blue, ... 4Purple
export default Object.assign({}, ...[0, 1, 2, 3].map((i) => inEachColour(`${i + 1}`, (colour) => draw(units[colour][i], colour))));
