// The music of the title and all sounds of the list, read while the title is still on its way.
import { readFileSync } from 'node:fs';

const rows = readFileSync(new URL('_Sound/se_list.csv.txt', import.meta.url), 'utf8').trim().split('\n').slice(1).map((row) => row.split(','));
let folder = '';
const sounds = [];
for (const [id, path] of rows) {
  if (!id) folder = path;
  else sounds.push(`Sound/${folder}/${path.replace(/\.wav$/, '')}`);
}

export default { 'Sounds.template': { SoundShelf: { sounds: ['_Sound/BGM/bgm_001/bgm_001', ...sounds] } } };
