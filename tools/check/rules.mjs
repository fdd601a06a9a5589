// What must hold between the tables of the game. Each rule gets the world, reports faults with its
// second argument.
import { calendar, itemsExist, rewardsExist, settings, terms, uniqueKeys } from './common.mjs';
import { banners, home, players, titles } from './home.mjs';
import { draws, levels, matches, quests } from './play.mjs';
import { stories, storyFiles } from './stories.mjs';
import { hands, itemPictures, skills, steps, texts, unitFiles, units } from './units.mjs';

export const rules = [
  uniqueKeys,
  rewardsExist,
  itemsExist,
  settings,
  calendar,
  terms,
  units,
  hands,
  skills,
  steps,
  texts,
  unitFiles,
  itemPictures,
  quests,
  levels,
  matches,
  draws,
  home,
  players,
  titles,
  banners,
  stories,
  storyFiles,
];
