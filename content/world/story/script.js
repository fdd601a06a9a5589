// Reads the scripts of the stories. README.md tells how they are written.
const kinds = [
  // what a line can be, and the step that it becomes
  [/^(left|middle|right) (\S+)(?: (\S+))?$/, (spot, who, mood = 'normal') => ({ kind: 'stand', spot, who, mood })],
  [/^out(?: (\S+))?$/, (who = '') => ({ kind: 'out', who })], // nobody named: all go
  [/^place (\S+)$/, (name) => ({ kind: 'place', name })],
  [/^music (\S+)$/, (name) => ({ kind: 'music', name })],
  [/^sound (\S+)$/, (name) => ({ kind: 'sound', name })],
  [/^wait (\d+(?:\.\d+)?)$/, (seconds) => ({ kind: 'wait', seconds: Number(seconds) })],
  [/^shake$/, () => ({ kind: 'shake' })],
  [/^([^\s「]+)(?: ([a-z]+))?「(.+)」$/, (who, mood = 'normal', words) => ({ kind: 'say', who, mood, words: words.split('/') })], // the mood `voice`: only heard
  [/^([^\s「]+) ([a-z]+)$/, (who, mood) => ({ kind: 'look', who, mood })],
];

// Gives the scenes, each with its label, title and steps. `fault(line, what)` hears of every line that can't be read.
export function readScenes(text, fault) {
  const scenes = [];
  let choice;
  const close = () => {
    if (choice) fault(choice.line, 'a choice without an end');
    choice = undefined;
  };
  for (const [i, whole] of text.split('\n').entries()) {
    const words = whole.trim();
    const line = i + 1;
    if (words === '' || words.startsWith('#')) continue;
    const [, label, title] = words.match(/^scene (\w+) (.+)$/) ?? [];
    const scene = scenes.at(-1);
    if (label) {
      close();
      scenes.push({ label, title, line, steps: [] });
    } else if (!scene) fault(line, 'a line before the first scene');
    else if (words.startsWith('- ')) {
      if (!choice) scene.steps.push((choice = { kind: 'choice', line, answers: [] }));
      choice.answers.push({ words: words.slice(2), steps: [] });
    } else if (words === 'end') {
      if (!choice) fault(line, 'an end without a choice');
      choice = undefined;
    } else if (words.startsWith('again ')) {
      const earlier = scenes.find((each) => each !== scene && each.label === words.slice(6));
      if (earlier) scene.steps.push(...earlier.steps);
      else fault(line, `no earlier scene of this file: ${words.slice(6)}`);
    } else {
      const kind = kinds.find(([form]) => form.test(words));
      if (kind) (choice?.answers.at(-1) ?? scene).steps.push({ line, ...kind[1](...words.match(kind[0]).slice(1)) });
      else fault(line, `can't be read: ${words}`);
    }
  }
  close();
  return scenes;
}
