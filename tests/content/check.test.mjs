import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import people from '../../content/Archive/Adv.pictures.js';
import units from '../../content/Archive/CharaCard.pictures.js';
import { draw } from '../../content/look/characters/characters.mjs';
import { cast } from '../../content/world/story/cast.js';
import { voiceLine } from '../../content/world/story/voices.js';
import { unitRows } from '../../content/world/units.js';
import { voiceFiles } from '../../content/world/voices.js';
import { check, readWorld } from '../../tools/check/check.mjs';
import { formOf } from '../../tools/check/form.mjs';

const world = readWorld(fileURLToPath(new URL('../../build/content', import.meta.url)));

test('the data of the game have no faults', () => {
  assert.deepEqual(check(world), []);
});

// The lines compared here begin with the speaker's own pitch.
test('everybody has the same voice in stories and in battles', () => {
  const pitch = (recipe) => recipe.match(/synth \S+ (\S+ \S+)/)[1];
  const inStories = (name) => pitch(voiceLine(cast.get(name).voice, 'normal', 1));
  for (const { character_name_short: name, voice_id: id } of unitRows)
    assert.equal(pitch(voiceFiles[`chara00${id}/voice/00${id}_10_0`]), inStories(name), name);
  for (const [i, queen] of ['デライラ', 'レギーナ', 'アーティファ', 'コウギョク', 'エイレーネー'].entries())
    assert.equal(pitch(voiceFiles[`chara2${i + 1}000/voice/n2${i + 1}000_003`]), inStories(queen), queen);
  const men = ['フラスコフ', 'ガルド', 'アキラス', 'ジブロ', 'ロッド'];
  assert.equal(new Set(men.map(inStories)).size, men.length, 'they share a throat');
});

// What somebody could write by mistake, and how the check names it.
const unit = ({ charactercard }, id) => charactercard.find((row) => row.character_card_id === id);
const effect = ({ skilleffect }, id, level) => skilleffect.find((row) => row.skill_effect_id === id && row.skill_level === level);
const firstSection = ({ quest }) => quest.main_quest_list[1].section_list[0];
const mistakes = {
  'item 101: there are two': ({ item }) => item.push(item[0]),
  'article gloamrift.stones60: there are two': ({ article }) => {
    article[1].charge_article_item_id = 'gloamrift.stones60';
  },
  'mission 1: a reward of type 2 names 999, which does not exist': ({ mission }) =>
    Object.assign(mission[0], { item_type: 2, item_id: 999 }),
  'stampbook 1 stamp_card_list 0 stamp_square_list 2: there is no reward of type 7': ({ stampbook }) => {
    stampbook[0].stamp_card_list[0].stamp_square_list[2].item_type = 7;
  },
  'setting item_cure_ap_list: there is no item 5': ({ setting }) => {
    setting.item_cure_ap_list = '{"5":500}';
  },
  'setting item_skill_levelup_list: no JSON text': ({ setting }) => {
    setting.item_skill_levelup_list = '{201:1}';
  },
  'evolutionitem 12: there is no item 77': ({ evolutionitem }) => {
    evolutionitem[0].item_id1 = 77;
  },
  'userlevel 5: user_ap_max falls': ({ userlevel }) => {
    userlevel[4].user_ap_max = 1;
  },
  'userlevel 9: 8 is expected': ({ userlevel }) => userlevel.splice(7, 1),
  'classsetting 6: needs no points': ({ classsetting }) => {
    classsetting[5].class_point = 0;
  },
  'cupmatch 3: refuses the first deck of region 1': ({ cupmatch }) => {
    cupmatch[2].rule_param = 2;
  },
  'charactercard 1001: there is no skill 5': (data) => {
    unit(data, 1001).skill_id2 = 5;
  },
  'charactercard 1001: its leader skill is one that a hand fires': (data) => {
    unit(data, 1001).skill_id_leader = 10011;
  },
  'charactercard 1001: 返し刃 never fires, as an earlier skill takes its hand': (data) => {
    unit(data, 1001).skill_id1 = 50041; // all rows and equal numbers
  },
  'charactercard 4003: 灯環の一閃 never fires, as an earlier skill takes its hand': (data) => {
    unit(data, 4003).skill_id1 = 40012; // three in a row, before a fourth can come
  },
  'charactercard 1001: becomes 1102, which is no later form of it': (data) => {
    unit(data, 1001).character_card_id_evolution = 1102;
  },
  'charactercard 1001: has no price, or two': (data) => {
    unit(data, 1001).sell_gold = 10;
  },
  'charactercard: there must be a unit 1019': (data) => {
    unit(data, 1019).character_card_id = 1999;
  },
  'skill 10011: has values for the levels 1,2,3,4,5, not for 1 to 6': ({ skilleffect }) => skilleffect.splice(5, 1),
  'skill 10011: kind 6002 is not known, or not of type 1': ({ skill }) => {
    skill[0].skill_kind = 6002;
  },
  'skill 10011: is fired by the hand "12"': ({ skill }) => {
    skill[0].skill_activate_card = '12';
  },
  'skill 10011: has no chance to leave level 2': ({ skilllevelup }) => skilllevelup.splice(1, 1),
  'skill 30011: gains nothing by level 2': (data) => Object.assign(effect(data, 30011, 2), { skill_effect_param2: 1 }),
  'skill 30011: gains nothing by a full gauge at its highest level': (data) =>
    Object.assign(effect(data, 30011, 3), { skill_effect_param2: 2 }),
  'skill 20151: gains nothing by a full gauge at its highest level': (
    data, // 119 % fewer cards are as many as 100 %
  ) => Object.assign(effect(data, 20151, 6), { skill_effect_param2: 12 }),
  'skill 40021: the game cuts off what "最大HPの6.5%を回復" says of level 1': (data) =>
    Object.assign(effect(data, 40021, 1), { skill_effect_param1: 65 }),
  'skill_text: no text for 10011': ({ skillText }) => skillText.shift(),
  'skill_text 10011: "ATK {0}%" has brackets that stand for no value': ({ skillText }) => {
    skillText[0].skill_description1 = 'ATK {0}%';
  },
  'skill_text 10011: "[$1/0]%" has brackets that stand for no value': ({ skillText }) => {
    skillText[0].skill_description1 = '[$1/0]%';
  },
  'charactercard 1001: ガルド has no line in content/look/characters/recipes.mjs': (data) => {
    unit(data, 1001).image_id = 777;
  },
  'CharaCard/chara00055/voice/00055_09_2.wav is missing': (data) => {
    unit(data, 1001).voice_id = 55;
  },
  'CharaCard/chara01001/text/01001_02.txt is missing': ({ files }) => files.delete('CharaCard/chara01001/text/01001_02.txt'),
  'item 9: no picture in the atlas': ({ itemSprites }) => itemSprites.delete('item_9'),
  'bnr_main_10007: no picture in the atlas of banners': ({ quest }) => {
    quest.main_quest_list[2].quest_id = 10007;
  },
  'announcement 31: there is no /banner/no.png': ({ announcement }) => {
    announcement.find((row) => row.announce_message_id === 31).banner_image_url = '/banner/no.png';
  },
  'announcement 31: leads to 1066, which does not exist': ({ announcement }) => {
    announcement.find((row) => row.announce_message_id === 31).jump_param = '1066';
  },
  'quest 10001 section 1: there are two': ({ quest }) => {
    quest.main_quest_list[1].section_list[1].quest_section_id = 1;
  },
  'quest 10001 section 1: a wave of 4 opponents': (data) => firstSection(data).server.enemy_deck_list[0].enemy_card_list.pop(),
  'quest 10001 section 1: an item costs, or no item is named': (data) => {
    firstSection(data).cost_item_type = 2;
  },
  'quest 10001 section 1: takes item 999, which nothing else gives': (data) => {
    data.item.push({ ...data.item[0], item_id: 999 });
    Object.assign(firstSection(data), { cost_item_type: 2, item_id: 999, item_num: 1 });
    firstSection(data).complete_item_list.push({ item_type: 2, item_id: 999, item_num: 1 }); // behind its own entry
  },
  'usertitle 99: nothing gives it': ({ usertitle }) => usertitle.push({ ...usertitle[0], user_title_id: 99 }),
  'quest 55: areas up to 10000 are not shown': ({ quest }) => {
    quest.week_quest_list[0].quest_id = 55;
  },
  'quest 30001 section 6: its opponents have level 40, Quest/Section.template says 50': (data) => {
    data.section = data.section.replace('Lv.40', 'Lv.50');
  },
  'quest 10001 section 1: there is no story 77': (data) => {
    firstSection(data).prologue_episode_id = 77;
  },
  'quest 10001 section 3: there is no story 1000133': ({ quest }) => {
    quest.main_quest_list[1].section_list[2].quest_episode_id2 = 0;
  },
  'story 1000111: /Archive/CharaCard/chara21000/image/image21000_l_smile.png is missing': ({ files }) =>
    files.delete('CharaCard/chara21000/image/image21000_l_smile.png'),
  'story 1000111: Voice/queen1/normal1.wav is not in its list': ({ lists }) => {
    lists[1000111] = lists[1000111].replace(/^Voice.queen1.normal1.*$/m, '');
  },
  'classmatch 10002: its places have a gap, or overlap': ({ classmatch }) => {
    classmatch[1].ranking_reward_list[1].ranking_upper = 3;
  },
  'cupmatch 1: it is over before the four weeks begin': ({ cupmatch }) => {
    cupmatch[0].term_datetime = '2019-04-30 23:59:59';
  },
  'cupmatch 2 stage_list 3: ends after the four weeks': ({ cupmatch }) => {
    cupmatch[1].stage_list[3].term_datetime = '2019-05-29 00:00:00';
  },
  'localserver/rules.json: the round ends at 2019-05-21 23:59:59, and the world at 2019-05-28 23:59:59': ({ calendar }) => {
    calendar.rule = '2019-05-21 23:59:59';
  },
  'localserver/day: no round ends at 2019-05-28 23:59:59': ({ calendar }) => {
    calendar.days[1] = '2019-05-29 00:00:00 0';
  },
  'rewardmatch 1: the wins of its rewards do not rise': ({ rewardmatch }) => rewardmatch[0].reaching_reward_list.reverse(),
  'gacha: the first must be 1001, which new players begin with': ({ gacha }) => gacha.reverse(),
  'gacha 1001: 10 draws have 2 prices': ({ gacha }) => {
    gacha[0].cost_gold_10 = 5;
  },
  'gacha 1001: unit 1 cannot come': ({ gacha }) => gacha[0].server.character_card_list.push({ character_card_id: 1, weight: 5 }),
  'stampbook 1: gives a title, and again when it is full': ({ stampbook }) => {
    stampbook[0].stamp_card_list[0].stamp_square_list[2] = { item_type: 4, item_id: 17, item_num: 1 };
  },
  'title 2: is given twice': ({ achievement }) => Object.assign(achievement[0], { item_type: 4, item_id: 2, item_num: 1 }),
  'title 13: is given twice': (data) => firstSection(data).complete_item_list.push({ item_type: 4, item_id: 13, item_num: 1 }),
  'stampbook 3: needs a card for the morning, the day and the night': ({ stampbook }) => stampbook[2].stamp_card_list.pop(),
  'announcement: the numbers of messages must rise with their dates': ({ announcement }) => {
    announcement[0].start_datetime = '2018-06-01 12:00:00';
  },
  'account first_gift 1: a unit of another colour': ({ account }) => account.first_gift.character_card_list[1].splice(0, 1, 2002),
};
for (const [fault, damage] of Object.entries(mistakes)) {
  test(`finds "${fault}"`, () => {
    const damaged = structuredClone(world);
    damage(damaged);
    assert.ok(check(damaged).includes(fault), check(damaged).slice(0, 5).join('\n') || 'found nothing');
  });
}

// Drawn small and without its halo, a figure may not even reach where its outline has to fit in.
test('all figures stand whole in their pictures, in every mood', () => {
  const { Resvg } = createRequire(new URL('../../tools/pack/', import.meta.url))('@resvg/resvg-js');
  const isCut = (svg) => {
    const bare = svg.replace(/<g filter="[^"]+"/, '<g').replace(/viewBox="[^"]+"/, 'viewBox="5 5 530 630"');
    const { pixels, width, height } = new Resvg(bare, { font: { loadSystemFonts: false }, fitTo: { mode: 'width', value: 135 } }).render();
    const isEdge = (i) => i < width || i >= width * (height - 1) || i % width === 0 || i % width === width - 1;
    return Array.from({ length: width * height }, (_, i) => i).some((i) => isEdge(i) && pixels[i * 4 + 3] > 128);
  };
  const figures = Object.entries({ ...units, ...people }).filter(([file]) => /_l$|figure$/.test(file));
  assert.ok(figures.length > 200);
  const cut = figures.flatMap(([file, draw]) => {
    const { svg, changes } = draw();
    return Object.entries({ normal: svg, ...changes })
      .filter(([, each]) => isCut(each))
      .map(([mood]) => `${file} ${mood}`);
  });
  assert.deepEqual(cut, []);
});

test('a wrong word in a drawing is named, with its unit', () => {
  const drawn = (more) => () => draw({ name: 'チロ', colour: 'red', wear: 'tunic', hair: 'messy short', ...more });
  assert.ok(drawn({})().body);
  assert.throws(drawn({ hair: 'mesy short' }), /チロ: there is no front of hair "mesy", only messy, /);
  assert.throws(drawn({ eyes: 'rund' }), /チロ: there is no eyes "rund", only round, /);
  assert.throws(drawn({ then: {}, friend: { at: [0, 1], form: 'immp' } }), /チロ: there is no form "immp"/);
});

// A word that no drawing reads would change nothing, and nobody would know why.
test('each word of a recipe is read by a drawing', () => {
  const folder = new URL('../../content/look/characters/', import.meta.url);
  const wordsIn = (file, pattern) => [...readFileSync(new URL(file, folder), 'utf8').matchAll(pattern)].map(([, word]) => word);
  const code = readdirSync(folder).filter((file) => file.endsWith('.mjs'));
  const read = new Set(code.flatMap((file) => wordsIn(file, /(?:\.|[{,] )(\w+)(?!\w*:)/g))); // c.hat, { brows, nose }
  const set = ['recipes.mjs', 'cast.mjs'].flatMap((file) => wordsIn(file, /[{,] (\w+):/g));
  assert.deepEqual(new Set(set.filter((word) => !read.has(word))), new Set());
});

test('the form of scene files keeps what they say', () => {
  const source = `// A lamp: {on}
{"name":"Lamp // 1","rect":{},"Text":{"text":"\\"灯\\"\\n"},
// Two lights.
"children":[{"name":"A"},
  // and the other
  {"name":"B","children":[{"from":"Glow"}]}],"size":[-1.50,2]}`;
  assert.equal(
    formOf(source),
    `// A lamp: {on}
{ "name": "Lamp // 1", "rect": {}, "Text": { "text": "\\"灯\\"\\n" },
  // Two lights.
  "children": [
    { "name": "A" },
    // and the other
    { "name": "B", "children": [{ "from": "Glow" }] }
  ],
  "size": [-1.50, 2] }
`,
  );
  assert.throws(() => formOf('{ "name": "A",\n"rect": {} "Text": {} }'), /^Error: line 2: "," is missing/);
  assert.throws(() => formOf('{ "name": "A",\n"rect": {},\n"rect": {} }'), /^Error: line 3: there are two "rect"/);
  assert.throws(() => formOf('{ "name": "A",\n"rect": {} },\n"Text": {} }'), /^Error: line 2: something stands behind the last bracket/);
  assert.throws(() => formOf('{ "name": "A,\n"rect": {} }'), /^Error: line 1: a text has no end/);
});
