import assert from 'node:assert/strict';
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { cpSync, existsSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { after, beforeEach, test } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';

const { unzipSync } = createRequire(new URL('../../tools/pack/', import.meta.url))('fflate');
const packer = fileURLToPath(new URL('../../tools/pack/pack.mjs', import.meta.url));
const folder = mkdtempSync(join(tmpdir(), 'pack-test-'));
after(() => rmSync(folder, { recursive: true }));

const write = (file, text) => {
  mkdirSync(dirname(join(folder, 'content', file)), { recursive: true });
  writeFileSync(join(folder, 'content', file), text);
};
const call = (out, jobs) => [packer, '--content', join(folder, 'content'), '--out', join(folder, out), '--jobs', jobs];
const pack = (out = 'out', jobs = '2', env = process.env) => spawnSync(process.execPath, call(out, jobs), { encoding: 'utf8', env });
const ownCache = { ...process.env, XDG_CACHE_HOME: folder };
const read = (file, out = 'out') => readFileSync(join(folder, out, file));
const readJson = (file) => JSON.parse(read(file));
const timeOf = (file) => statSync(join(folder, 'out', file)).mtimeMs;
const crc32 = (bytes) =>
  ~bytes.reduce((crc, byte) => {
    crc ^= byte;
    for (let bit = 0; bit < 8; ++bit) crc = (crc >>> 1) ^ (crc & 1 ? 0xedb88320 : 0);
    return crc;
  }, -1) >>> 0;
const square = (colour, more = '') =>
  `({ width: 20, height: 10, ${more} svg: '<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"><rect width="20" height="10" fill="${colour}"/></svg>' })`;

beforeEach(() => {
  rmSync(join(folder, 'content'), { recursive: true, force: true });
  rmSync(join(folder, 'out'), { recursive: true, force: true });
  write('package.json', '{ "type": "module" }');
  write('builtin/UI/Frame.picture.js', `export default ${square('red', 'slice: [1, 2, 3, 4],')};`);
  write(
    'builtin/Icons.atlas.js',
    `export default { a: ${square('red')}, B: ${square('blue', 'slice: [5, 5, 5, 5],')}, c: ${square('lime')} };`,
  );
  write('builtin/Sound/click.sox', '0 synth 0.1 sine 880 # a short tone\n0.05 synth 0.1 sine 1320\nall gain -n -9\n');
  write('builtin/Sound/table.csv.txt', 'ID,path\n');
  write('builtin/Sound/Voice.sounds.js', "export default { hey: '0 synth 0.1 sine 440' };");
  write('server.files.js', "export default { 'unit.json': [{ id: 1 }], 'note/a.txt': 'as it is' };");
  write('Archive/Battle/@Prefab/Unit.template', '{ "name": "Unit", "Image": { "sprite": "/Archive/Image/Unit/a" } }');
  write('Archive/Battle/Scene.scene', '{}');
  write('Archive/Image/Unit/a.picture.js', `export default ${square('blue')};`);
  write('Archive/Image/Unit/a.template', '{ "Text": { "font": "/Archive/Font/b" } }');
  write('Archive/Font/b.txt', 'b');
});

test('recipes and plain files become resources', () => {
  assert.equal(pack().status, 0);
  for (const file of ['UI/Frame', 'Icons.a', 'Icons.c']) assert.equal(read(`builtin/${file}.png`).toString('latin1', 8, 12), 'WEBP');
  assert.deepEqual(readJson('builtin/UI/Frame.slice'), { size: [20, 10], border: [1, 2, 3, 4] });
  assert.deepEqual(readJson('builtin/Icons.atlas'), { sprites: ['a', 'B', 'c'] });
  assert.deepEqual(readJson('builtin/Icons.b.slice'), { size: [20, 10], border: [5, 5, 5, 5] });
  assert.equal(read('builtin/Sound/table.csv.txt').toString(), 'ID,path\n');

  assert.equal(read('builtin/Sound/Voice/hey.wav').toString('latin1', 0, 4), 'RIFF');
  assert.deepEqual(readJson('server/unit.json'), [{ id: 1 }]);
  assert.equal(read('server/note/a.txt').toString(), 'as it is');

  const wave = read('builtin/Sound/click.wav');
  assert.deepEqual([wave.readUInt16LE(22), wave.readUInt32LE(24), wave.readUInt16LE(34)], [1, 44100, 16]);
});

test('of changes to a picture, only the places that differ are kept', () => {
  const dot = (x, y) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><rect width="200" height="100" fill="blue"/><rect x="${x}" y="${y}" width="8" height="8"/></svg>`;
  write(
    'Archive/Cast/Guide.pictures.js',
    `export default { figure: { width: 200, height: 100, svg: '${dot(0, 0)}', changes: { shy: '${dot(160, 80)}', calm: '${dot(0, 0)}' } } };`,
  );
  assert.equal(pack().status, 0);
  assert.deepEqual(readJson('Archive/Cast/Guide/figure.slice'), { size: [200, 100] });
  // 1.6875 pixels for a unit, in cells of 8 pixels: what was at 0, 0 has gone, and what is at 270, 135 has come.
  const { over, places } = readJson('Archive/Cast/Guide/figure_shy.slice');
  assert.equal(over, 'figure');
  assert.deepEqual(
    places.map((place) => place.slice(0, 4)),
    [
      [0, 0, 16, 16],
      [264, 128, 24, 24],
    ],
  );
  assert.deepEqual(readJson('Archive/Cast/Guide/figure_calm.slice').places, []);
});

const samplesOf = (file) =>
  new Int16Array(
    Uint8Array.from(
      spawnSync('sox', [join(folder, 'out', file), '-t', 'raw', '-e', 'signed', '-b', '16', '-'], { maxBuffer: 1e8 }).stdout,
    ).buffer,
  );

test('of sounds that are made together, each is itself', () => {
  const tones = Array.from({ length: 20 }, (_, i) => ({ hertz: 200 + i * 50, seconds: i === 7 ? 0.15 : 0.3 + (i % 3) / 10 }));
  const texts = tones.map(
    ({ hertz, seconds }, i) =>
      `0 synth 0.1 sine ${hertz}\n0.1 synth ${i === 7 ? 0.9 : seconds - 0.1} sine ${hertz}\nall gain -n -3${i === 7 ? ' trim 0 0.15' : ''}`,
  );
  for (const place of ['builtin', 'Archive']) write(`${place}/Scale.sounds.js`, `export default ${JSON.stringify(texts)};`);
  assert.equal(pack().status, 0);
  for (const [i, { hertz, seconds }] of tones.entries())
    for (const place of ['builtin', 'Archive']) {
      const samples = samplesOf(`${place}/Scale/${i}.wav`);
      assert.ok(Math.abs(samples.length - seconds * 44100) <= 1, `${i} has its length`);
      const ups = samples.filter((sample, at) => at > 0 && sample >= 0 && samples[at - 1] < 0).length;
      assert.ok(Math.abs(ups - hertz * seconds) < 4, `${i} has its pitch`);
    }
});

test('music with an intro becomes two clips without a joint', () => {
  write(
    'builtin/Sound/song.abc',
    `X:1
M:4/4
L:1/4
Q:1/4=240
%%intro 1
%%loop 2
P:ABB
K:C
%%MIDI program 48
P:A
C E G c |
P:B
[CEG]4 | [DFA]4 |
`,
  );
  assert.equal(pack().status, 0);
  const [intro, loop] = ['song_intro', 'song_loop'].map((name) => samplesOf(`builtin/Sound/${name}.wav`));
  assert.deepEqual([intro.length, loop.length], [3 * 44100 * 2, 2 * 44100 * 2]); // a bar lasts a second; the intro goes on through the first round
  const largest = loop.reduce((most, sample, i) => (i < 2 ? 0 : Math.max(most, Math.abs(sample - loop[i - 2]))), 0);
  assert.ok(largest > 100, 'something is heard');
  for (const last of [intro, loop]) assert.ok(Math.abs(last.at(-2) - loop[0]) <= largest, 'the wave goes on');
});

test('downloads become bundles with a table', () => {
  assert.equal(pack().status, 0);
  const { table, ...head } = readJson('host/assets/assetbundletable.txt');
  assert.ok(head.buildDate);
  assert.equal(head.assetNameBasePath, 'assets/export/');
  assert.deepEqual(
    table.map(({ assetPath, dependencies }) => [assetPath, dependencies]),
    [
      ['/AssetBundle/Battle/', ['/AssetBundle/Font/', '/AssetBundle/Image/Unit/']],
      ['/AssetBundle/Font/', []],
      ['/AssetBundle/Image/Unit/', ['/AssetBundle/Font/']],
    ],
  );
  for (const { fileName, size, hash, crc } of table) {
    const file = join(folder, 'out/host/assets', fileName);
    assert.equal(statSync(file).size, size);
    assert.match(hash, /^[0-9a-f]{32}$/);
    assert.equal(crc, crc32(readFileSync(file)));
  }
  const files = unzipSync(read(`host/assets/${table[0].fileName}`));
  assert.deepEqual(Object.keys(files), ['assets/export/battle/@prefab/unit.template', 'assets/export/Battle/Scene.scene']);
});

test('only what changed is made again, and the same input gives the same bytes', () => {
  pack();
  assert.equal(pack().stdout, '');
  const [icons, battle] = [timeOf('builtin/Icons.c.png'), timeOf('host/assets/battle.bundle')];
  write('builtin/UI/Frame.picture.js', `export default ${square('green')};`);
  write('Archive/Font/b.txt', 'changed');
  rmSync(join(folder, 'content/builtin/Sound/click.sox'));
  const before = readJson('host/assets/assetbundletable.txt').table;
  assert.equal(pack().status, 0);
  const changed = readJson('host/assets/assetbundletable.txt').table.filter(({ hash }, i) => hash !== before[i].hash);
  assert.deepEqual(
    changed.map(({ fileName }) => fileName),
    ['font.bundle'],
  );
  assert.deepEqual([timeOf('builtin/Icons.c.png'), timeOf('host/assets/battle.bundle')], [icons, battle]);
  assert.ok(!existsSync(join(folder, 'out/builtin/Sound/click.wav')));

  pack('again');
  const sum = (out) =>
    ['builtin/Icons.c.png', 'host/assets/battle.bundle', 'host/assets/assetbundletable.txt'].map((file) =>
      createHash('md5').update(read(file, out)).digest('hex'),
    );
  assert.deepEqual(sum('again'), sum('out'));
});

test('a damaged file is made again, and nothing half done lies about', () => {
  pack();
  const files = ['builtin/Icons.c.png', 'builtin/Sound/click.wav', 'server/note/a.txt', 'host/assets/battle.bundle'];
  const whole = files.map((file) => read(file));
  for (const file of files) writeFileSync(join(folder, 'out', file), read(file).subarray(0, 9));
  assert.equal(pack().status, 0);
  assert.deepEqual(
    files.map((file) => read(file)),
    whole,
  );
  assert.deepEqual(readdirSync(join(folder, 'out/builtin/Sound')).sort(), ['Voice', 'click.wav', 'table.csv.txt']);
});

test('a tool that writes half a sound and says that all went well is not believed', () => {
  // As sox does where the disk is full: what it needs in between is cut off.
  const tools = join(folder, 'tools');
  mkdirSync(tools, { recursive: true });
  writeFileSync(join(tools, 'sox'), '#!/bin/sh\necho "sox FAIL gain: error writing temporary file: No space left on device" >&2\n', {
    mode: 0o755,
  });
  const { status, stderr } = pack('out', '2', { ...ownCache, PATH: `${tools}:${process.env.PATH}` });
  assert.equal(status, 1);
  assert.match(stderr, /click\.sox.*No space left on device/);
  assert.ok(!existsSync(join(folder, 'out/builtin/Sound/click.wav')));
  assert.equal(pack('out', '2', ownCache).status, 0);
  assert.equal(read('builtin/Sound/click.wav').toString('latin1', 0, 4), 'RIFF');
});

test('what was made before a kill is not made again', async () => {
  for (let i = 0; i < 40; ++i) write(`builtin/Tones/t${i}.sox`, `0 synth 0.1 sine ${200 + i}`);
  const tones = join(folder, 'out/builtin/Tones');
  const timesOf = () =>
    readdirSync(tones)
      .filter((file) => file.endsWith('.wav'))
      .map((file) => [file, timeOf(`builtin/Tones/${file}`)]);
  const packing = spawn(process.execPath, call('out', '1'), { env: ownCache });
  const ended = once(packing, 'exit');
  while (packing.exitCode === null && (!existsSync(tones) || timesOf().length < 9)) await setTimeout(5);
  packing.kill('SIGKILL');
  await ended;
  const before = timesOf();
  assert.equal(pack('out', '2', ownCache).status, 0);
  const after = new Map(timesOf());
  assert.equal(after.size, 40);
  assert.ok(before.filter(([file, time]) => after.get(file) !== time).length <= 1, 'only the last one');
});

test('what is broken off lies where the next start clears it away', async () => {
  write('builtin/Long.sox', '0 synth 59 pinknoise reverb 90\n'.repeat(20));
  const [elsewhere, workshop] = [join(folder, 'tmp'), join(folder, 'out/.workshop')];
  mkdirSync(elsewhere);
  const hasSounds = (place) => existsSync(place) && readdirSync(place, { recursive: true }).some((name) => name.includes('gloamrift-'));
  const left = () => [elsewhere, workshop].filter(hasSounds);
  const packing = spawn(process.execPath, call('out', '1'), { env: { ...ownCache, TMPDIR: elsewhere }, detached: true });
  const ended = once(packing, 'exit');
  while (packing.exitCode === null && left().length === 0) await setTimeout(5);
  process.kill(-packing.pid, 'SIGKILL'); // with all that it has started
  await ended;
  assert.deepEqual(left(), [workshop]);
  rmSync(join(folder, 'content/builtin/Long.sox'));
  assert.equal(pack().status, 0);
  assert.deepEqual(left(), []);
});

test('who waits to play hears of the first error at once', () => {
  write('builtin/Odd.sox', '0 synth 1 nosuchwave 3\n');
  const { stderr } = pack('out', '1', { ...ownCache, PROGRESS_FD: '1' });
  assert.match(stderr, /^content: content\/builtin\/Odd\.sox:1: .*\n$/);
  assert.ok(!existsSync(join(folder, 'out/builtin/Icons.c.png')));
  rmSync(join(folder, 'content/builtin/Odd.sox'));
  assert.equal(pack().status, 0);
  assert.ok(existsSync(join(folder, 'out/builtin/Icons.c.png')));
});

test('what npm has lost of a library comes with the next start', () => {
  const tools = join(folder, 'tools/pack');
  cpSync(dirname(packer), tools, { recursive: true });
  const parts = join(tools, 'node_modules/@resvg');
  for (const part of readdirSync(parts)) if (part !== 'resvg-js') rmSync(join(parts, part), { recursive: true });
  const start = (npm) => {
    writeFileSync(join(folder, 'npm'), `#!/bin/sh\n${npm}\n`, { mode: 0o755 });
    const env = { ...ownCache, PATH: `${folder}:${process.env.PATH}` };
    return spawnSync(process.execPath, [join(tools, 'pack.mjs'), ...call('out', '2').slice(1)], { encoding: 'utf8', env });
  };
  assert.equal(start('exit 0').stderr, 'content: a download was lost on its way: start again\n');
  assert.equal(start(`cp -r '${dirname(packer)}/node_modules' .`).status, 0);
});

test('a recipe is read again when something changed that it is made of', () => {
  write('package.json', '{ "type": "module", "imports": { "#look": "./look/look.js" } }');
  write('look/look.js', "export * from './parts.js';");
  write('look/parts.js', `export const square = ${square('red')};`);
  write(
    'world/units.js',
    "import { readFileSync } from 'node:fs';\nexport const units = readFileSync(new URL('units/red.txt', import.meta.url), 'utf8');",
  );
  write('world/units/red.txt', 'before');
  write('builtin/UI/Square.picture.js', "import {\n  square,\n} from '#look';\nexport default square;");
  write('server.files.js', "import { units } from './world/units.js';\nexport default { 'units.txt': units };");
  pack();
  write('server.files.js', "import { units } from './world/units.js';\nexport default { 'units.txt': units, 'same.txt': units };");
  assert.equal(pack().status, 0);
  assert.equal(read('server/same.txt').toString(), 'before');
  const before = read('builtin/UI/Square.png');
  write('look/parts.js', `export const square = ${square('blue')};`);
  write('world/units/red.txt', 'after that');
  pack();
  assert.notDeepEqual(read('builtin/UI/Square.png'), before);
  assert.equal(read('server/units.txt').toString(), 'after that');
});

test('an error names the file and the line, and the rest is made all the same', () => {
  write('builtin/Broken.picture.js', 'const a = 1;\nexport default a.b.c;\n');
  write('builtin/Typo.picture.js', '\n\nexport default {;\n');
  write('builtin/Odd.sox', '# nothing\n0 synth 1 nosuchwave 3\n');
  write('builtin/Third.sox', '0 synth 1 sine 440\n0 synth 1 sine 660\n0 synth 1 nosuchwave 3\n');
  write('builtin/Endless.sox', '0 synth 1 sine 440\n0 synth sine 660\n');
  write('builtin/Some.sounds.js', "export default { one: '0 synth 1 sine 440', other: '0 synth 1 sine 440\\n0 synth 1 nosuchwave 3' };");
  write('builtin/Listed.files.js', "throw new Error('content/world/list.txt:7: there is no unit');");
  write('look/list.mjs', "export const list = {\n  a: 'x' b: 'y',\n};");
  write('builtin/Shared.picture.js', "import { list } from '../look/list.mjs';\nexport default list;");
  write('look/rules.mjs', "export const colour = (name) => {\n  throw new Error('there is no ' + name);\n};");
  write('look/words.mjs', "import { colour } from './rules.mjs';\n\ncolour('rde');");
  write('builtin/Refused.picture.js', "import '../look/words.mjs';");
  write('builtin/Painted.picture.js', `export default { width: 9, height: 9, svg: '<svg><g fill="url(#gold)"/></svg>' };`);
  write('builtin/Coloured.picture.js', `export default { width: 9, height: 9, svg: '<svg><g fill="#ff8a6"/></svg>' };`);
  write('builtin/Goals.files.js', "export default { 'goals.json': [{ id: 3, kind: { quests: 1 }.quest }] };");
  const outside =
    '<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"><g opacity=".5"><path d="M0 50 h9 v9z"/><path d="M0 70 h9 v9z"/></g></svg>';
  write('builtin/Outside.picture.js', `export default { width: 20, height: 10, svg: '${outside}' };`);
  write(
    'builtin/Whole.picture.js',
    `export default { width: 20, height: 10, svg: '<svg xmlns="http://www.w3.org/2000/svg"><!--inset 0 0 9-->${outside}<!--/inset--></svg>' };`,
  );
  const { status, stderr } = pack();
  assert.equal(status, 1);
  assert.match(stderr, /content\/builtin\/Whole\.picture\.js: what makes it broke off/);
  assert.match(stderr, /content\/builtin\/Outside\.picture\.js: what makes it broke off/);
  assert.match(stderr, /content\/builtin\/Broken\.picture\.js:2: /);
  assert.match(stderr, /content\/builtin\/Typo\.picture\.js:3: /);
  assert.match(stderr, /content\/look\/list\.mjs:2: Unexpected/);
  assert.match(stderr, /content\/look\/words\.mjs:3: there is no rde/);
  assert.match(stderr, /Painted\.picture\.js: .*#gold/);
  assert.match(stderr, /Coloured\.picture\.js: .*"#ff8a6"/);
  assert.match(stderr, /Goals\.files\.js: "kind" has no value in {"id":3}/);
  assert.match(stderr, /content\/builtin\/Odd\.sox:2: /);
  assert.match(stderr, /content\/builtin\/Third\.sox:3: /);
  assert.match(stderr, /content\/builtin\/Endless\.sox:2: /);
  assert.match(stderr, /content\/builtin\/Some\.sounds\.js: other, line 2: /);
  assert.match(stderr, /^content: content\/world\/list\.txt:7: there is no unit$/m);
  assert.ok(existsSync(join(folder, 'out/builtin/Icons.c.png')));
  for (const file of [
    'Outside.picture.js',
    'Whole.picture.js',
    'Broken.picture.js',
    'Typo.picture.js',
    'Odd.sox',
    'Third.sox',
    'Endless.sox',
    'Some.sounds.js',
    'Listed.files.js',
    'Shared.picture.js',
    'Refused.picture.js',
    'Painted.picture.js',
    'Coloured.picture.js',
    'Goals.files.js',
  ])
    rmSync(join(folder, 'content/builtin', file));
  assert.equal(pack().status, 0);
  assert.ok(existsSync(join(folder, 'out/host/assets/battle.bundle')));
});
