import { colours } from '../colours.js';
import { imageOf, units } from '../units.js';

// Who is no unit: the picture among the people of the look (none: only heard), the colour and the voice. Queens have a picture in the game, too.
const others = {
  トモリ: ['guide', 'yellow', 'spark'],
  九つ目の灯: ['ninth', 'yellow', 'light'],
  マルタ: ['keeper', 'yellow', 'keeper'],
  デライラ: ['deliah', 'red', 'queen1'],
  レギーナ: ['regina', 'blue', 'queen2'],
  アーティファ: ['artifa', 'yellow', 'queen3'],
  コウギョク: ['kougyoku', 'green', 'queen4'],
  エイレーネー: ['eirene', 'purple', 'queen5'],
  影: ['shadow', 'purple', 'shadow'],
  煙突の影: ['shadowRed', 'red', 'shadow'],
  吹雪の影: ['shadowBlue', 'blue', 'shadow'],
  市場の影: ['shadowYellow', 'yellow', 'shadow'],
  森の影: ['shadowGreen', 'green', 'shadow'],
  夜の影: ['shadowPurple', 'purple', 'shadow'],
  起こしたい影: ['shadowKing', 'purple', 'shadow'],
  うさぎ: ['', 'yellow', 'rabbit'],
  煙突: ['', 'red', 'chimney'],
  こだま: ['', 'red', 'echo'],
};

const figureOf = (id) => `/Archive/CharaCard/${imageOf(id, 'l')}`;
const figureOfOther = (picture, voice) => (voice.startsWith('queen') ? figureOf(20000 + voice.at(-1) * 1000) : `Cast/${picture}/figure`);

// Everybody who can speak, by name. `figure` is the file of the picture in which they stand.
export const cast = new Map([
  ...units
    .filter((unit) => unit.stage === 0)
    .map((unit) => [
      unit.name,
      { name: unit.name, unit, picture: String(unit.id), figure: figureOf(unit.id), colour: colours[unit.colour - 1], voice: unit.voice },
    ]),
  ...Object.entries(others).map(([name, [picture, colour, voice]]) => [
    name,
    { name, picture, figure: figureOfOther(picture, voice), colour, voice },
  ]),
]);
