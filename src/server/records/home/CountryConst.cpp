/*
 * Holds the texts shown for the five countries: name, queen and description. The three tables
 * share one order, and a region counts from 1, so its entry is the region less one: region 2 is
 * entry 1, メルクーチェ.
 */
#include "server/records/home/CountryConst.h"

namespace Game {

constexpr CountryConst::Texts CountryConst::COUNTRY_NAME_TBL{
    "ヴォルヴェルグ", "メルクーチェ", "アルゾラム", "クラル", "プルトーラ"};
constexpr CountryConst::Texts CountryConst::QUEEN_NAME_TBL{
    "デライラ", "レギーナ", "アーティファ", "コウギョク", "エイレーネー"};

// Neighbouring literals join into one text, and only a comma ends a country. A comma left out
// would merge two countries and leave the last entry empty.
constexpr CountryConst::Texts CountryConst::COUNTRY_DETAIL_TBL{// A line ends with two breaks, a paragraph with four.
    "赤珠の国　ヴォルヴェルグ\n\n"
    "魔女王はデライラ\n\n\n\n"
    "武器を鍛え、みずからも戦う職人たちの工業国。\n\n"
    "職人組合に似た寄り合いが、国の舵を取る。\n\n\n\n"
    "民の多くは小柄な種族で、\n\n"
    "魔力で動く機関を使い、さまざまな品を作っている。",

    "青珠の国　メルクーチェ\n\n"
    "魔女王はレギーナ\n\n\n\n"
    "一年を通して氷に閉ざされた軍事国家。\n\n"
    "痩せた土地を補うために魔法を究め、\n\n"
    "その力を他国へ売っている。\n\n\n\n"
    "幾度も侵攻をくわだてているが、\n\n"
    "険しい地形に阻まれ、いまだ果たせずにいる。",

    "黄珠の国　アルゾラム\n\n"
    "魔女王はアーティファ\n\n\n\n"
    "大都市とオアシスを中心に栄える商業国。\n\n"
    "富を求め、科学の探究にも力を注ぐ。\n\n\n\n"
    "獣の特徴を持つ民が多く暮らし、\n\n"
    "交易の要として、訪れる者をもてなして稼ぐ。\n\n"
    "軍事技術は青珠の国と肩を並べる。",

    "緑珠の国　クラル\n\n"
    "魔女王はコウギョク\n\n\n\n"
    "自然と共に生きる官僚国家。\n\n"
    "小さな町々と、わずかな大都市から成る。\n\n\n\n"
    "豊かな大地のおかげで、飢える者はいない。\n\n"
    "その実りを、青珠の国が狙っている。",

    "紫珠の国　プルトーラ\n\n"
    "魔女王はエイレーネー\n\n\n\n"
    "教団が治める、勤勉な宗教国家。\n\n"
    "信徒がそのまま国民である。\n\n\n\n"
    "ほかの信仰への関心は薄く、\n\n"
    "布教に出向くこともない。\n\n"
    "改宗を迫るなど、思いもよらない。"};

} // namespace Game
