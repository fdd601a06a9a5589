import { effects, handOf, isActive, leaderKinds } from './kinds.js';

// All skills. The number without its last digit is the kind, which kinds.js describes. Then: the name, the hand that fires it
// (for active ones), its first value at level 1 and at the highest level, and its second value, or both ends of that. A skill
// has five levels, or as many as its values have steps: [1, 3] makes three. Each of them costs something, so it changes something.
// "once" skills have a cut-in and fire once in a battle.
const table = {
  10011: ['火打ち石', 'same', [150, 350], 1],
  10012: ['戦太鼓の鼓動', 'up', [200, 420], 2],
  10013: ['灯環の一閃', 'fourUp', [900, 1500], 1, 'once'],
  10014: ['ためた息を吐く', 'same', [350, 750], 1],
  10021: ['朱に染まる刃', 'red', [60, 140], 1],
  10031: ['手負いの牙', 'down', [400, 900], 2],
  10051: ['命火くべ', 'same', [500, 1000], 150],
  10071: ['王者の歩み', 'pureUp', [400, 900], 8000],
  10081: ['火の粉のおまけ', 'any', [600, 1600], 2],
  10082: ['砲身よ唸れ', '357', [2500, 5000], 2],
  10101: ['逆境の花火', 'down', [20, 60], 2],
  10121: ['返し刃', 'same', [40, 80], 2],
  10131: ['因果の鏡', 'fourSame', [60, 110], 3, 'once'],
  10141: ['双つ影', 'down', [40, 75], 2],

  20011: ['導火線の口笛', 'up', [2000, 6000], 3],
  20021: ['毒茸の道しるべ', 'down', [2000, 6000], 3],
  20031: ['石積み唄', 'same', [2000, 6000], 3],
  20041: ['抜け道の地図', 'up', [2000, 6000], 3],
  20051: ['研ぎ師の昼休み', 'any', [2000, 6000], 3],
  20061: ['くたびれ子守唄', 'same', [2000, 6000], 3],
  20071: ['星くず占い', 'pureDown', [6000, 15000], 4],
  20081: ['火薬庫の鍵', '246', [15000, 40000], 3],
  20091: ['沼の招待状', '864', [15000, 40000], 3],
  20101: ['石工の号令', '159', [15000, 40000], 3],
  20111: ['狩人の先回り', '753', [15000, 40000], 3],
  20121: ['武器商の大安売り', '369', [15000, 40000], 3],
  20131: ['錆の雨乞い', '963', [15000, 40000], 3],
  20151: ['湿った火薬', 'any', [500, 2000], [8, 12]],
  20161: ['清めの朝露', 'down', [500, 2000], [8, 12]],
  20171: ['くずれ積み木', 'down', [500, 2000], [8, 12]],
  20181: ['足もと注意', 'same', [500, 2000], [8, 12]],
  20191: ['なまくらの呪い', 'up', [500, 2000], [8, 12]],
  20201: ['背すじの号令', 'same', [500, 2000], [8, 12]],
  20211: ['凪の宣言', 'pureUp', [6000, 12000], [10, 14]],
  20212: ['からくり傘', 'same', [3000, 7800], 5],

  30011: ['しーっ、の指', 'up', [1, 1], [1, 2]],
  30021: ['同族ぎらい', 'colour', [1, 2], 2],
  30031: ['氷の錠前', 'same', [1, 1], [2, 4]],
  30041: ['色合わせの封蝋', 'colour', [1, 1], [3, 5]],
  30051: ['染め師の早業', 'down', [1, 3], 1],
  30061: ['水面のいたずら', 'any', [1, 2], 1],
  30071: ['万華鏡ひっくり返し', 'pureDown', [2, 4], 1],

  40011: ['薬草の湿布', 'any', [120, 320], 1],
  40012: ['泉のひとすくい', 'up', [250, 600], 1],
  40013: ['九灯の祝福', 'fourColour', [1000, 2000], 1, 'once'],
  40021: ['大樹の木陰', 'same', [60, 140], 1],
  40031: ['夜更けのひとくち', 'down', [100, 260], 1],
  40032: ['血の舞踏会', 'pureDown', [300, 650], 1],
  40041: ['根は水を知る', 'green', [60, 130], 1],

  50011: ['にらめっこ', 'same', [200, 400], 2],
  50031: ['色あせの呪文', 'colour', [250, 500], 2],
  50041: ['鍋ぶたの盾', 'any', [150, 300], 2],
  50042: ['不落の鉄壁', 'up', [300, 550], 3],
  50051: ['底なしの外套', 'down', [600, 350], 2],
  50061: ['火の粉よけ', 'down', [300, 700], 3],
  50071: ['おすそわけの灯', 'up', [100, 250], 1],
  50081: ['大掃除の魔法', 'fourSame', [1, 1], [2, 3]],

  60011: ['冬将軍の行進', 'pureDown', [150, 300], 5],
  60031: ['迷子の帰り道', 'down', [150, 350], 1],
  60041: ['右へならえ', 'same', [1, 3], 1],
  60051: ['色めぐりの風', 'down', [1, 3], 1],
  60061: ['真っ向勝負', 'up', [1, 3], 1],
  60071: ['蟻の一穴', '147', [15, 35], 3],
  60081: ['巨人殺しの星', 'pureUp', [400, 900], 8000],
  60091: ['塩の結界', 'down', [2, 5], 1],
  60101: ['援護射撃、用意', 'any', [80, 220], 3],
  60121: ['ちゃぶ台返し', 'same', [1, 3], 1],

  11011: ['夜警のかけ声', , [30, 70], 0],
  11012: ['女王の閲兵', , [70, 130], 0],
  11021: ['炉の番人', , [60, 140], 0],
  11031: ['刃についた火', , [100, 250], 8],
  21011: ['火薬のにおい', , [1000, 3000], 10],
  21021: ['紫の胞子', , [1000, 3000], 10],
  21031: ['石切り場の朝', , [1000, 3000], 10],
  21041: ['蜘蛛の間取り図', , [1000, 3000], 10],
  21051: ['磨いたばかり', , [1000, 3000], 10],
  21061: ['あくびの伝染', , [1000, 3000], 10],
  21071: ['九つの幸運', , [6000, 12000], 12],
  21081: ['雨男の同行', , [500, 2000], 15],
  21091: ['番犬の鼻', , [500, 2000], 15],
  21101: ['蹴られた砂の城', , [500, 2000], 15],
  21111: ['地図好きの勘', , [500, 2000], 15],
  21121: ['油断の笑顔', , [500, 2000], 15],
  21131: ['胸を張る行進', , [500, 2000], 15],
  21141: ['退屈な説教', , [6000, 12000], 15],
  21151: ['三倍の火薬', , [200, 600], 0],
  21161: ['煮つめた毒', , [300, 900], 0],
  31011: ['開幕の口ふさぎ', , [1, 2], 1],
  31021: ['奥の手は袖の中', , [1, 3], 2],
  31031: ['先に座る', , [1, 1], [2, 4]],
  31041: ['最後の鍵', , [1, 1], [10, 25]],
  41011: ['打たれて育つ', , [80, 200], 0],
  41021: ['寝返りの術', , [60, 150], [400, 300]],
  41031: ['大きな背中', , [40, 90], 0],
  41041: ['森の大家族', , [80, 160], 0],
  41051: ['真夜中の逆転劇', , [300, 700], 1],
  41061: ['伯爵の招待', , [10, 22], 1],
  41071: ['転んでも起きる', , [60, 150], [350, 250]],
  51011: ['冷たいまなざし', , [30, 70], 0],
  51021: ['重ね着のすすめ', , [30, 70], 0],
  51031: ['早起きの灯守', , [150, 400], 1],
  61011: ['仕込みは上々', , [5, 5], [1, 3]],
  61021: ['引っこし荷物', , [1, 2], [1, 2]],
  61031: ['へそくりの薬瓶', , [300, 700], [400, 300]],
  61041: ['名もなき者の旗', , [150, 350], 10],
  61051: ['細工は流々', , [10, 25], 5],
  61061: ['身代わり人形', , [1, 3], 1],
  61071: ['霧の出迎え', , [150, 300], 5],
  61101: ['矢文の雨', , [60, 150], 5],
  61121: ['ほどけぬ結び目', , [1, 1], 1],
};

const leaderNames = ['炉', '氷', '砂', '森', '夜'];
const leaders = ['の号令', 'の旗印', 'の冠'];

// The first value moves in steps that its text can show: in whole percents, or by five where six sorts of cards share them.
const stepOf = (kind) => {
  const percent = Number(effects[kind].match(/\[\$1\/(\d+)/)?.[1] ?? 1);
  return percent === 120 ? 5 * percent : percent;
};
const between = ([from, to], level, levels, step = 1) =>
  Math.round((from + ((to - from) * (level - 1)) / Math.max(1, levels - 1)) / step) * step;
const pair = (value) => (Array.isArray(value) ? value : [value, value]);

function skillOf(id, [name, hand, first, second, once]) {
  const kind = Math.floor(id / 10);
  if (!effects[kind]) throw new Error(`skill ${id}: there is no kind ${kind}`);
  const active = isActive(kind);
  const [colour, cards, condition] = active ? handOf(hand) : [kind === 1102 ? 1 : 0, '', 'バトル開始時に発動'];
  const steps = Math.max(...[first, pair(second)].map(([from, to]) => Math.abs(to - from)));
  const levels = Math.min(steps + 1, once ? 3 : 5);
  return { id, kind, name, active, colour, cards, condition, once: once === 'once', levels, first, second: pair(second) };
}

const leaderSkills = leaderKinds.flatMap((kind, i) =>
  leaders.map((name, rank) => ({
    id: kind * 10 + rank + 1,
    kind,
    name: leaderNames[i] + name,
    active: false,
    colour: i + 1,
    cards: '',
    condition: 'リーダーにすると発動',
    once: false,
    levels: 1,
    first: [
      [100, 100],
      [150, 150],
      [250, 250],
    ][rank],
    second: [0, 0],
  })),
);

export const skills = [...Object.entries(table).map(([id, row]) => skillOf(Number(id), row)), ...leaderSkills];

const byName = new Map(skills.map((skill) => [skill.name, skill]));
if (byName.size < skills.length) throw new Error('two skills have the same name');
export function skillNamed(name) {
  if (!byName.has(name)) throw new Error(`there is no skill "${name}"`);
  return byName.get(name).id;
}
export const leaderSkillOf = (colour, rank) => leaderKinds[colour - 1] * 10 + rank;

export const skillRows = skills.map((skill) => ({
  skill_id: skill.id,
  skill_name: skill.name,
  skill_type: skill.active ? 1 : 2,
  skill_kind: skill.kind,
  skill_activate_type: skill.once ? 100 : 0,
  skill_activate_color: skill.colour,
  skill_activate_card: skill.cards,
  skill_level_max: skill.levels,
  skill_effect_id: skill.id,
  skill_levelup_id: skill.levels < 4 ? 2 : 1,
}));

// A shot with a full gauge takes the values of the next level, also beyond the highest.
export const skillEffectRows = skills.flatMap(({ id, kind, active, levels, first, second }) =>
  Array.from({ length: levels + (active ? 1 : 0) }, (_, i) => ({
    skill_effect_id: id,
    skill_level: i + 1,
    skill_effect_param1: between(first, i + 1, levels, stepOf(kind)),
    skill_effect_param2: between(second, i + 1, levels),
  })),
);

// The higher a skill, the less a lesson scroll does for it, and where levels are few, each is worth more.
export const skillLevelUpRows = [
  [1, [400, 600, 900, 1300]],
  [2, [900, 1600]],
].flatMap(([id, steps]) => steps.map((step, i) => ({ skill_levelup_id: id, skill_level: i + 1, skill_levelup_denominator: step })));

// Quests ask for active skills by this name.
const activeName = '<color=#FFE89A>アクティブスキル</color>';
export const skillTexts = skills.map(({ id, kind, active, condition, once }) => ({
  skill_id: String(id),
  skill_description1: (effects[kind] + (once ? '\n(1バトルに1回)' : '')).replaceAll('\n', '\\n'),
  skill_description2: active ? `${activeName}　${condition}` : condition,
}));
