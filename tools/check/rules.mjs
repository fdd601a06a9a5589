// What must hold between the tables of the game. Each rule gets the world, reports faults with its second argument, and with
// its third what only screens still to come need.
import { itemsExist, rewardsExist, settings, uniqueKeys } from './common.mjs';
import { banners, home, players, stories } from './home.mjs';
import { draws, matches, quests } from './play.mjs';
import { itemPictures, skills, texts, unitFiles, units } from './units.mjs';

export const rules = [
  uniqueKeys,
  rewardsExist,
  itemsExist,
  settings,
  units,
  skills,
  texts,
  unitFiles,
  itemPictures,
  quests,
  matches,
  draws,
  home,
  players,
  banners,
  stories,
];
