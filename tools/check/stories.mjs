import { range, sectionsOf } from './tables.mjs';

// Who asks for which story, and for all of them.
export function stories(world, fault) {
  const told = new Set(world.book.stories.map(({ label }) => label));
  const wanted = new Map([world.book.start, ...range(1, 6).map((number) => `Tutorial${number}`)].map((label) => [label, 'the game']));
  for (const { area, section, place } of sectionsOf(world)) {
    const waves = range(2, section.server.enemy_deck_list.length).map((wave) => section[`quest_episode_id${wave}`]);
    const episodes = [section.prologue_episode_id, section.epilogue_episode_id, ...waves];
    const isTold = area.quest_id > 10000 && !world.quest.week_quest_list.includes(area);
    for (const [i, id] of episodes.entries()) {
      if (id > 0) wanted.set(String(id), place);
      else if (isTold) fault(`${place}: there is no story ${area.quest_id}${section.quest_section_id}${i + 1}`);
    }
  }
  for (const [label, place] of wanted) if (!told.has(label)) fault(`${place}: there is no story ${label}`);
  for (const label of told) if (!wanted.has(label)) fault(`story ${label}: nothing leads to it`);
}

const filesOf = (steps) =>
  steps.flatMap(({ file, voice, answers = [] }) => [file, voice, ...answers.flatMap((answer) => filesOf(answer.steps))]);

// Pictures, music and voices, as the game finds them: downloaded with the story, or built in.
export function storyFiles(world, fault) {
  const plates = world.book.people.map(({ plate }) => plate);
  for (const { label, steps } of world.book.stories) {
    const list = world.lists[label] ?? '';
    for (const file of new Set([...filesOf(steps), ...plates])) {
      if (!file) continue;
      const path = file.startsWith('/Archive/') ? file.slice('/Archive/'.length) : `Adv/${file}`;
      if (world.files.has(path)) {
        if (!list.includes(`,${file}\n`)) fault(`story ${label}: ${file} is not in its list`);
      } else if (!world.builtIn.has(path)) fault(`story ${label}: ${file} is missing`);
    }
  }
}
