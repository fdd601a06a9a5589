// How long the master tables take from the bytes of their replies until the game can look things up, against what
// decrypting and parsing the same bytes takes with the two libraries alone.
#include "Timing.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Report.h"
#include "engine/data/Format.h"
#include "engine/net/HttpStandIn.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

#include <openssl/evp.h>

using namespace Game;

namespace {
// The tables of 5000, 20000 and 2000 rows thus make 5 + 20 + 2 = 27 pages, which both sides work
// through in each round.
constexpr int rowsOfPage = 1000;
const int rounds = Enough(21);
// It must have exactly 16 characters: EVP_aes_128_cbc reads that many from a bare pointer.
// MakeTable encrypts with it, and Measure hands it to the game as the common key.
const std::string key = "a key of 16 byte";

// The same index in both lists means the same page. What counts the pages already served is next,
// which Load sets back to 0.
struct Table {
    const char* path;
    std::vector<std::string> pages = {}; // as they come from the server
    std::vector<std::string> data = {};  // their hidden part, as the library wants it
    size_t next = 0;
};

template <class Reply, class Row, class Make>
Table MakeTable(const char* path, std::vector<Row> Reply::* rows, int total, Make make) {
    Table table{path};
    Lumo::LumoAes cipher;
    cipher.SetKey(key);
    for (int row = 0; row < total;) {
        Reply page;
        page.total = total;
        // Each page carries the total of the whole table but the count of its own rows. Of 5000
        // rows the first page gets 0 to 999, the second goes on at 1000, and the outer loop ends
        // after the fifth.
        for (; row < total && page.count < rowsOfPage; ++row, ++page.count) (page.*rows).push_back(make(row));
        std::string hidden = cipher.Encrypt(ToJson(page));
        table.pages.push_back(fmt::format(R"({{"code":"0","client_code":"0","data":"{}"}})", hidden));
        // The reply above already has its copy in the server's alphabet. From here on the text is
        // turned into plain base64, before any clock runs.
        std::ranges::replace(hidden, '-', '+');
        std::ranges::replace(hidden, '_', '/');
        // Fills up to a multiple of four: 43 characters get one sign, 44 get none. Without the
        // outer remainder, 44 would get four.
        table.data.push_back(hidden.append((4 - hidden.size() % 4) % 4, '='));
    }
    return table;
}

// The ids run from 100000 to 104999 for 5000 rows, and Load looks for the last of them. Four units
// in a row share a personal id.
MasterCharacterCardResponse Unit(int i) {
    return {.character_card_id = 100000 + i,
        .character_personal_id = 1000 + i / 4,
        .image_id = 10000 + i,
        .voice_id = i % 60,
        .character_rarity = RARITY(i % 5 + 1),
        .character_evolution = i % 4,
        .character_category = UNIT_TYPE::NORMAL_UNIT,
        .character_region = ATTRIBUTE(i % 5 + 1),
        .character_album_no = i,
        .character_name = Format("紅蓮の剣姫 第{0}の姿", i),
        .character_name_short = "紅蓮の剣姫",
        .character_deck_cost = 12,
        .character_hp_init = 812,
        .character_hp_max = 4120,
        .character_atk_init = 120,
        .character_atk_max = 900,
        .skill_id_leader = i,
        .skill_id1 = 5000 + i,
        .skill_id2 = 10000 + i,
        .character_card_id_evolution = 100001 + i,
        .evolution_item_id = i % 40,
        .character_voice = "星野ひかり",
        .illustrator_name = "月影工房",
        .illustrator_url = "https://example.com/artists/tsukikage",
        .character_level_max = 70,
        .composition_experience = 500,
        .base_sell_gold = 30,
        .base_cost_gold_skill = 200,
        .base_cost_evolution = 10000};
}

// Load depends on the last rows made here: item 1999 + 10 = 2009, and for effect 19999 the pair
// 19999 / 10 + 1 = 2000 and 19999 % 10 + 1 = 10.
std::vector<Table> MakeTables() {
    return {
        MakeTable("/master/charactercard", &MasterCharacterCardListResponse::master_character_card_list, 5000, Unit),
        MakeTable("/master/skilleffect", &MasterSkillEffectResponse::master_skill_effect_list, 20000,
            [](int i) { return MasterSkillEffectList{i / 10 + 1, i % 10 + 1, 1000 + i % 500, 20}; }),
        MakeTable("/master/item", &MasterItemListResponse::master_item_list, 2000, [](int i) {
            return MasterItemDataResponse{i + 10, Format("進化の宝珠{0}", i), "https://example.com/orb.png"};
        })};
}

// ---- the two libraries alone
void DecryptAndParse(const std::string& page, const std::string& data) {
    // One context serves all calls, so making it is paid for only once.
    static const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const auto bytes = [](const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    auto reply = nlohmann::json::parse(page);

    // EVP_DecodeBlock writes three bytes for every four characters and counts the padding as zero
    // bytes, so this is the full room it needs.
    std::string hidden(data.size() / 4 * 3, '\0'), text(hidden.size(), '\0');
    auto* target = reinterpret_cast<unsigned char*>(text.data());
    int size = 0, last = 0;
    EVP_DecodeBlock(reinterpret_cast<unsigned char*>(hidden.data()), bytes(data), int(data.size()));
    EVP_DecryptInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(hidden));
    // The first 16 bytes are the initialisation vector, and rounding down cuts off the zeros from
    // the padding. For example, 44 characters decode to 33 bytes; 33 / 16 * 16 = 32, less the
    // vector, leaves one block of 16.
    EVP_DecryptUpdate(cipher.get(), target, &size, bytes(hidden) + 16, int(hidden.size() / 16 * 16) - 16);
    // The final step checks and removes the cipher's own padding, so a key that doesn't fit
    // usually shows here. Only size + last bytes are text.
    if (!EVP_DecryptFinal_ex(cipher.get(), target + size, &last)) throw FatalError("the cipher does not fit");
    text.resize(size_t(size + last));
    auto rows = nlohmann::json::parse(text);
    if (rows["count"] < 1) throw FatalError("a page is empty");
}

// ---- the game
void Run(Routine routine) {
    // The frames have no length, so game time stands still and only the work itself moves the
    // routine on.
    MasterDataManager::Get()->StartRoutine(routine);
    while (!routine.IsOver()) GameLoop::Frame(0);
}

void Load(std::vector<Table>& tables) {
    for (auto& table : tables) table.next = 0;
    auto masters = MasterDataManager::Get();
    Run(masters->RequestMasterCharacterCardData(nullptr));
    Run(masters->RequestMasterSkillEffectData(nullptr));
    Run(masters->RequestMasterItemData(nullptr));
    // These are the last rows of the three tables, so they are found only if the last pages have
    // arrived and been read too.
    if (!MasterDataManager::GetMasterCharacterData(104999) || !MasterDataManager::GetItemData(2009) ||
        !masters->masterSkillEffectData->skillEffectList.Find(2000, 10))
        throw FatalError("a row is missing");
}

// Nanoseconds to find one of a hundred ids that lie all over a table.
double LookUp(int rows) {
    // Takes rows in hundreds: with 20000 the ids asked for are 0, 200, 400 up to 19800, with 100
    // they are 0 to 99.
    std::vector<MasterItemDataResponse> items;
    for (int i = 0; i < rows; ++i) items.push_back({.item_id = i});
    MasterItemListData table;
    table.itemList.Add(std::move(items));

    constexpr int times = 1000000;
    std::vector<double> milliseconds;
    for (int round = 0; round < rounds; ++round)
        milliseconds.push_back(TimeOf([&] {
            for (int i = 0; i < times; ++i) {
                const int id = i % 100 * (rows / 100);
                if (table.itemList.Find(id)->itemId != id) throw FatalError("the wrong row was found");
            }
        }));
    // A million nanoseconds to the millisecond, shared by a million look-ups: 25 ms for a round
    // means 25 ns for each.
    return Median(milliseconds) * 1e6 / times;
}

void Measure(Results& results) {
    auto tables = MakeTables();
    // The answers hold references into this vector, so it must neither grow nor go away while the
    // game still asks for pages.
    for (auto& table : tables)
        HttpStandIn::Set(
            table.path, [&table](auto&) { return HttpStandIn::Answer{.body = table.pages[table.next++]}; });
    HttpStandIn::Set(
        "/version_url/Android/" + ServerApiManager::client_version + "/apiurl.txt", {.body = "http://game"});
    Settings::Read("", {"--content-host", "http://content"});
    // The game has to learn its server's address from the file set above before Load can ask for
    // any table.
    Run(ServerApiManager::GetServerUrl(nullptr));
    UserDataManager::Get()->userLoginData->commonKey = key;

    std::vector<double> plainTimes, gameTimes, ratios;
    for (int i = 0; i < rounds; ++i) {
        plainTimes.push_back(TimeOf([&] {
            for (auto& table : tables)
                for (size_t page = 0; page < table.pages.size(); ++page)
                    DecryptAndParse(table.pages[page], table.data[page]);
        }));
        gameTimes.push_back(TimeOf([&] { Load(tables); }));
        ratios.push_back(gameTimes.back() / plainTimes.back());
    }
    results["plain_ms"] = Median(plainTimes);
    results["load_ms"] = Median(gameTimes);
    results["ratio"] = Median(ratios);
    // The sizes differ 200-fold, which shows how the cost of finding a row grows with the table.
    for (int rows : {100, 2000, 20000}) results[fmt::format("lookup_ns_{}", rows)] = LookUp(rows);
}
} // namespace

int main(int count, char** arguments) {
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    });
    GameLoop::Start("", "");
    Results results;
    const bool isWell = Guard([&] { Measure(results); });
    // Reached after a failure as well, so the game is shut down before the exit code is decided.
    GameLoop::End();
    if (!isWell) return 1;
    Print(results, count > 1 && std::string_view(arguments[1]) == "--json");
}
