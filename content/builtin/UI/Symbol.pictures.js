import { cream, icon, picture, star } from '#look';

// Symbols for buttons and lists. On the left what the scenes call them.
const symbols = {
  Notice: 'envelope', Present: 'present', Mission: 'checklist', Menu: 'hamburger-menu', Battle: 'crossed-swords', Quest: 'treasure-map',
  Gacha: 'card-random', Deck: 'card-pick', Unit: 'battle-gear', Shop: 'shop', Trophy: 'trophy-cup', Home: 'house', Settings: 'gears',
  Search: 'magnifying-glass', Sort: 'funnel', Sound: 'speaker', Friend: 'three-friends', Story: 'open-book', Album: 'book-pile', Help: 'help', Unknown: 'uncertainty',
  Clock: 'sands-of-time', Key: 'key', Lock: 'padlock', Crown: 'crown', Heart: 'hearts', Flag: 'flying-flag',
  Play: 'play-button', Close: 'cancel', Check: 'check-mark', Reload: 'cycle', Special: 'mine-explosion',
};
const coloured = { Gem: ['cut-diamond', '#8fe3ff'], Gold: ['two-coins', star], Medal: ['medal', '#ffc27a'], Potion: ['potion-ball', '#b2f59a'], Ticket: ['ticket', '#ff9fb0'] };
const arrow = (way) =>
  picture(72, 72, `<path d="${way}" fill="none" stroke="${cream}" stroke-width="11" stroke-linecap="round" stroke-linejoin="round" filter="url(#lift)"/>`);
const symbol = (name, fill) => picture(72, 72, icon(name, 4, 2, 64, fill, 'filter="url(#lift)"'));

export default {
  Left: arrow('M43 14 L23 35 L43 56'), Right: arrow('M29 14 L49 35 L29 56'),
  ...Object.fromEntries(Object.entries(symbols).map(([name, shape]) => [name, symbol(shape)])),
  ...Object.fromEntries(Object.entries(coloured).map(([name, [shape, fill]]) => [name, symbol(shape, fill)])),
};
