import { refuse } from './refuse.js';
import { reward } from './rewards.js';
import { classMatchRows, cupMatchRows } from './matches.js';
import { end, never } from './time.js';

const previewLength = 50;

// The list shows the first 50 characters, the opened message what follows: all of it, so that nobody has to go back for the
// beginning. Every third kind has its picture beside the words.
function message(id, date, kind, title, preview, body, picture = '') {
  if (preview.length > previewLength) throw new Error(`announcement ${id}: the preview has more than ${previewLength} characters`);
  return {
    announce_message_id: id,
    announce_kind: kind,
    jump_id: '0',
    jump_param: '0',
    message_title: title,
    banner_image_url: picture && `/banner/${(kind % 10) % 3 ? 'strip' : 'faces'}/${picture}.png`,
    announce_message: `${preview.padEnd(previewLength)}${preview}\n\n${body}`,
    start_datetime: `${date} 12:00:00`,
    term_datetime: never,
  };
}

// What a tap on a banner opens.
const places = {
  shop: 1,
  stones: 2,
  matches: 4,
  classMatch: 5,
  cup: 6,
  quest: 9,
  event: 10,
  week: 11,
  missions: 12,
  gacha: 13,
  classResult: 14,
  cupResult: 16,
  announcement: 203,
};
const banner = (id, date, kind, place, target, title, picture) => ({
  announce_message_id: id,
  announce_kind: kind,
  jump_id: String(places[place]),
  jump_param: String(target),
  message_title: title,
  banner_image_url: `/banner/strip/${picture}.png`,
  announce_message: '',
  start_datetime: `${date} 12:00:00`,
  term_datetime: never,
});

// Kinds of messages: the tab and its sort (draws, events, other), each in three layouts; the first has no picture.
// prettier-ignore
const messages = [
  message(1, '2019-01-01', 7, 'グロームリフトへようこそ', '灯拾いの術士の皆さま、はじめまして。夜の明けない国々から、ごあいさつ申し上げます。',
    '空には九つの灯が輪をつくり、五つの国を照らしています。\n……いえ、いま数えると八つです。\n\n落ちた灯のしずくを拾い集めてくださる方を、どの国も首を長くして待っています。手袋と、寄り道をする気持ちをお持ちください。'),
  message(2, '2019-01-01', 17, '遊び方のコツ 三枚目で迷ったら', '魔法陣は、同じ数字・同じ色・連番のどれかで完成します。',
    '9のとなりは1です。灯環が輪になっているからです。\n\n迷ったら、いちばん右の仲間の顔を見てください。だいたい困っています。'),
  message(3, '2019-01-08', 18, '図鑑の墨がにじんでいた件', '一部の契約者の物語が、読みにくくなっていました。',
    '図鑑係が、泣きながら書いていたことが原因です。\n涙をふいて、書き直しました。係には、温かいスープをお出ししました。', 'album'),
  message(4, '2019-01-15', 11, '灯環のガチャについて', '灯環に名を放つと、だれかが「はい」と答えてくれます。',
    '答えてくれる方の割合は次のとおりです。\n\nUR 1.5%\nSSR 6.5%\nSR 19%\nR 43%\nN 30%\n\nNの皆さんは、返事がとても早いです。'),
  {
    ...message(5, '2019-02-01', 12, '「旅立ちの十人」受付中', 'はじめの一歩は、にぎやかなほうがいい。おひとり様1回かぎりのガチャです。',
      'いつもの半分の魔宝珠で、R以上の十人がまとめて来てくれます。\n\n椅子と、お茶の用意をお忘れなく。', 'gacha_8001'),
    jump_id: String(places.gacha), jump_param: '8001', // told as long as the player may take it
  },
  message(6, '2019-02-10', 13, '金の招き札の使いどころ', '金の縁どりの札には、SR以上の方だけが返事をくれます。',
    '札はミッションや報酬戦で手に入ります。\n\n「立派な紙で呼ばれると、つい行ってしまう」(ある伯爵の談)', 'gacha_9002'),
  message(7, '2019-02-20', 14, '五色の時計塔、開館', '五色の時計塔で、進化に使うかけらと結晶が見つかります。',
    '各国の灯の色にちなんだ五つの刻を巡ってください。\n\n奥の間に入るには、時計塔の鍵が1本必要です。管理人は眠りが浅いので、お静かに。'),
  message(8, '2019-03-01', 15, '報酬戦の報酬が増えました', '「女王たちの懸賞戦」に、20勝と30勝の報酬が加わりました。',
    '五人の女王が、見栄を張りあった結果です。\n\n止められる者が、だれもいませんでした。', 'reward'),
  message(9, '2019-03-10', 16, '月うさぎの夜市がはじまりました', '満月の裏から、屋台がやってきました。売りものは、だんごと、だんごと、だんごです。',
    '夜市のクエストで「月見だんご」と「うさぎの半券」を集めましょう。半券が5枚あれば、ガチャ「夜市の福引」が1回引けます。\n\n大食い大会の参加費は、だんご1個です。食べてからでは払えません。', 'event_20001'),
  message(10, '2019-03-20', 19, '名前と一言について', 'すれ違う術士の一言に、助けられる夜があります。',
    '名前と一言は、プロフィールからいつでも変えられます。\n\n人を傷つける言葉は、灯が嫌がって届けてくれません。', 'profile'),
  {
    ...message(11, '2019-04-01', 4, '花の灯環戦、開幕', 'ランク戦の新しい季節がはじまりました。最初の一勝に、ゴールドを贈ります。',
      'Cクラスからはじまり、勝つたびにSクラスへ近づきます。昇格戦は、3敗する前に3勝すれば昇格です。\n\n季節の終わりに、クラスに応じた報酬が届きます。'),
    term_datetime: classMatchRows[1].term_datetime,
  },
  {
    ...message(12, '2019-04-01', 5, '満月杯、本戦へ', '満月杯の本戦がはじまりました。1日10戦まで挑めます。',
      '優勝者には、称号「満月杯の覇者」を贈ります。\n\n当夜は月が観客席に降りるため、会場がまぶしくなります。', 'cup_2'),
    term_datetime: cupMatchRows[1].term_datetime,
  },
  message(13, '2019-04-05', 6, '若葉杯の出場者を募集します', 'SR以下の契約者だけが出られる大会です。日ごろ留守番の仲間に、晴れ舞台を。',
    'チロ選手(火花ねずみ)は「優勝したら、窯を二つに増やす」と意気込んでいます。', 'cup_3'),
  message(14, '2019-04-10', 1, '「宵闇の仮面舞踏会」開催', 'プルトーラの夜の住人だけが答えるガチャです。今宵の主役は、伯爵と司祭。',
    'ヴラディオとルガディスが、同じレアリティの方の三倍、返事をくれます。\n\n仮面は会場でお貸しします。窓は、開けないでください。'),
  message(15, '2019-04-15', 2, '「氷と森の音楽会」開催', 'メルクーチェとクラルの仲間が、合同で演奏会をひらきます。',
    'ヴァルゼーン、スイリュウ、オケアン、ロクショウが、同じレアリティの方の三倍、返事をくれます。\n\nアンコールのあいだは、港が凍りません。', 'gacha_1003'),
  message(16, '2019-04-20', 3, '「炉と砂の大市」開催', 'ヴォルヴェルグの職人と、アルゾラムの商人が集まる市です。',
    'イグラード、グリフェオン、バルドネ、レイラントが、同じレアリティの方の三倍、返事をくれます。\n\n値切りは三回まで。四回目は、竜がくしゃみをします。', 'gacha_1002'),
  message(17, '2019-04-25', 8, '消灯のお知らせ(定期点検)', '毎月第三水曜の夜更けに、灯環の芯を掃除します。',
    '掃除のあいだも、旅はつづけられます。足もとが、すこし暗いだけです。\n\n冷えますので、毛布をどうぞ。レギーナ女王が、貸してくださいます。', 'maintenance'),
  message(18, '2019-05-01', 9, '九つ目の灯から、お手紙です', '「みんな、おやすみ。もうすこしだけ、ねています」',
    '返事を書きたい方は、窓辺に明かりをひとつ置いてください。\n\n空から見ると、それがいちばん明るいそうです。', 'letter'),
  message(19, '2019-05-22', 5, '雨の灯環戦、開幕', '季節が変わりました。ランク戦で戦った方の報酬は、プレゼントにお送りしました。',
    'ランクとクラスは、そのまま持ちこせます。ポイントと昇格戦の勝ち負けは、0から数えなおします。\n\n季節の変わり目です。術士の皆さまも、お腹を冷やしませんように。', 'class_10003'),
];

// A season has its opening and its result. The results of a season or a cup are shown only to players who fought there.
const during = ({ start_datetime, term_datetime }, row) => ({ ...row, start_datetime, term_datetime });
const seasons = [
  ...classMatchRows.flatMap(({ class_match_id: id, class_match_name: name, ...term }, i) => [
    during(term, banner(101 + i, '', 21, 'classMatch', id, name, `class_${id}`)),
    during(
      { start_datetime: term.term_datetime, term_datetime: end },
      banner(201 + i, '', 10, 'classResult', id, `${name} 最終結果`, `class_${id}_result`),
    ),
  ]),
  ...cupMatchRows.map(({ cup_match_id: id, cup_match_name: name, stage_list: stages }, i) =>
    during(
      { start_datetime: stages[4]?.term_datetime, term_datetime: stages[5]?.term_datetime },
      banner(301 + i, '', 10, 'cupResult', id, `${name} 最終結果`, `cup_${id}_result`),
    ),
  ),
].filter((row) => row.start_datetime < row.term_datetime); // what ends with the last day has no time for results

// The newest message stands first.
export const announcementRows = [
  ...messages.slice().reverse(),
  banner(31, '2019-01-15', 10, 'gacha', 1006, '灯環のガチャ', 'gacha_1006'),
  banner(32, '2019-03-10', 10, 'event', 20001, '月うさぎの夜市', 'event_20001'),
  during(cupMatchRows[1], banner(33, '', 10, 'cup', 2, '満月杯', 'cup_2')),
  banner(34, '2019-01-01', 10, 'missions', 0, '今月のミッション', 'missions'),
  banner(39, '2019-05-01', 10, 'announcement', 18, '九つ目の灯から、お手紙です', 'letter'),
  banner(40, '2019-01-01', 10, 'stones', 11, '旅のはじまりセット', 'first'),
  banner(41, '2019-04-10', 10, 'gacha', 1004, '宵闇の仮面舞踏会', 'gacha_1004'),
  ...seasons,
];

function card(gifts, { mount = '', hours, ...others } = {}) {
  refuse(others);
  return {
    stamp_card_mount_url: mount,
    time_specify: hours ? 1 : 0,
    time_specify_start: hours?.[0] ?? 0,
    time_specify_term: hours?.[1] ?? 0,
    stamp_square_list: gifts.map((gift, i) => ({ stamp_square_id: i + 1, ...reward(gift) })),
  };
}
const book = (id, type, name, ...cards) => ({
  stamp_book_id: id,
  stamp_book_type: type,
  stamp_card_list: cards,
  server: { present_title: name },
});
const [standard, country, timeOfDay, startDash, event, passport] = [1, 2, 3, 4, 5, 9];

export const stampBookRows = [
  book(
    1,
    standard,
    'ログインボーナス',
    card(['ゴールド 500', '魔宝珠 20', '灯蜜の小瓶', 'ゴールド 1000', '魔宝珠 20', '技の書きつけ 2', '招き札']),
  ),
  book(
    2,
    country,
    '国からの贈り物',
    card(['ゴールド 300', 'ゴールド 600', '技の書きつけ', 'ゴールド 900', '灯蜜の小瓶', 'ゴールド 1200', '時計塔の鍵']),
  ),
  book(
    3,
    timeOfDay,
    '朝昼夜ボーナス',
    card(['ゴールド 200', '灯蜜の小瓶', 'ゴールド 200', 'ゴールド 400', '灯蜜の小瓶', 'ゴールド 400', '魔宝珠 10'], { hours: [5, 11] }),
    card(['ゴールド 200', '技の書きつけ', 'ゴールド 200', 'ゴールド 400', '技の書きつけ', 'ゴールド 400', '魔宝珠 10'], {
      hours: [11, 18],
    }),
    card(['ゴールド 200', '月見だんご', 'ゴールド 200', 'ゴールド 400', '月見だんご', 'ゴールド 400', '魔宝珠 10'], { hours: [18, 5] }),
  ),
  book(
    4,
    startDash,
    '旅立ちボーナス',
    card(['招き札 2', '魔宝珠 50', '灯蜜の大瓶', '技の巻物', '魔宝珠 50', '時計塔の鍵 2', '金の招き札'], { mount: '1' }),
  ),
  book(
    5,
    event,
    'イベントボーナス',
    card(['月見だんご 3', 'うさぎの半券', '月見だんご 3', 'うさぎの半券', '月見だんご 5', 'うさぎの半券 2', '招き札 2'], {
      mount: '/banner/stamp/5.png',
    }),
  ),
  book(9, passport, '毎日のおまけ', card(Array.from({ length: 7 }, () => '魔宝珠 5'))),
];
