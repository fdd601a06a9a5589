import { existsSync } from 'node:fs';
import { colours } from '../colours.js';
import { cast } from './cast.js';

export const moods = ['normal', 'smile', 'laugh', 'angry', 'sad', 'surprised', 'shy', 'sleepy'];
export const places = [
  ...colours,
  'home',
  'gacha',
  'arena',
  'forgeStreet',
  'harbour',
  'market',
  'forestShrine',
  'graveyard',
  'palaceHall',
  'shipDeck',
  'library',
  'mountainPass',
  'insideRift',
  'clockTower',
];
const isFile = (path) => existsSync(new URL(`../../${path}`, import.meta.url));
const rowLength = 18; // full-width letters in the window
const answerLength = 13;
const width = (text) => [...text].reduce((sum, letter) => sum + (letter < '\u0100' ? 0.5 : 1), 0);

// Names what no player should see: somebody who speaks and isn't there, words that don't fit, a choice without a reply.
export function checkScene({ label, line, steps }, fault) {
  const stage = {}; // who stands where
  const isThere = (who) => Object.values(stage).includes(who);
  const leave = (who) =>
    Object.keys(stage)
      .filter((spot) => !who || stage[spot] === who)
      .forEach((spot) => delete stage[spot]);
  if (steps[0]?.kind !== 'place') fault(line, `${label} begins without a place`);

  const rules = {
    place: ({ line: at, name }) => places.includes(name) || fault(at, `there is no place ${name}`),
    music: ({ line: at, name }) => name === 'off' || isFile(`Archive/Sound/BGM/bgm_${name}`) || fault(at, `there is no music ${name}`),
    sound: ({ line: at, name }) => isFile(`builtin/Sound/se/${name}.sox`) || fault(at, `there is no sound ${name}`),
    stand({ line: at, spot, who }) {
      if (!cast.get(who).picture) fault(at, `${who} has no picture`);
      leave(who);
      stage[spot] = who;
      if (stage.middle && Object.keys(stage).length > 1) fault(at, 'who stands in the middle stands alone');
    },
    out({ line: at, who }) {
      if (who && !isThere(who)) fault(at, `${who} isn't there`);
      leave(who);
    },
    look({ line: at, who }) {
      if (!isThere(who)) fault(at, `${who} isn't there`);
    },
    say({ line: at, who, mood, words }) {
      if (isThere(who) === (mood === 'voice')) fault(at, `${who} ${mood === 'voice' ? 'can be seen' : "isn't there"}`);
      if (words.length > 2) fault(at, 'more than two rows');
      for (const row of words) if (width(row) > rowLength) fault(at, `${width(row)} letters in a row, ${rowLength} fit: ${row}`);
      if (/[！？]|。$|(?<!…)…(?!…)/.test(words.join(''))) fault(at, '"!" and "?" are narrow, "……" is double, and no "。" ends a line');
    },
    choice({ line: at, answers }) {
      if (answers.length !== 2) fault(at, 'a choice has two answers');
      for (const { words, steps: replies } of answers) {
        if (width(words) > answerLength) fault(at, `${width(words)} letters in an answer, ${answerLength} fit: ${words}`);
        if (!replies.some((each) => each.kind === 'say')) fault(at, `nobody replies to: ${words}`);
        for (const reply of replies) {
          if (!['say', 'look', 'sound', 'wait', 'shake'].includes(reply.kind))
            fault(reply.line, 'an answer changes words, moods and sounds only');
          check(reply);
        }
      }
    },
  };
  const check = (step) => {
    if (step.who && !cast.has(step.who)) fault(step.line, `there is no ${step.who}`);
    else if (step.mood && ![...moods, 'voice'].includes(step.mood)) fault(step.line, `there is no mood ${step.mood}`);
    else rules[step.kind]?.(step);
  };
  steps.forEach(check);
}
