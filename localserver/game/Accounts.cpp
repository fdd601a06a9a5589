#include "game/Call.h"
#include "game/Days.h"
#include "game/Secrets.h"

// Before the login: these calls are encrypted with a key that every client knows.

// The account stays with its old device until the new one logs in. This answer may get lost: then the player sends his
// code again, as another new device.
static Player LetTakeOver(Call& call, const std::string& device) {
    int64_t account =
        call.world.database.Number("SELECT account_id FROM account WHERE pass_code = ? AND is_pass_code_used = 0",
            Secrets::Hash(call.query.Text("pass_code")));
    if (!account) throw Refusal{"250"};
    Player player(call.world, account);
    player.Set("next_uuid", device);
    return player;
}

static Json Create(Call& call) {
    const std::string& device = call.query.Text("uuid");
    if (device.size() != 32 || device.find_first_not_of("0123456789abcdefABCDEF") != device.npos) throw Refusal{};
    call.player.id = call.query.Has("pass_code") ? LetTakeOver(call, device).id : Player::Create(call.world, device).id;
    return {{"user_unique_name", call.player.Text("user_unique_name")}};
}

static Json Login(Call& call) {
    if (call.query.Text("client_version") != GLOAMRIFT_VERSION) throw Refusal{"203"};
    Json row = call.world.database.Row("SELECT account_id, uuid, next_uuid FROM account WHERE user_unique_name = ?",
        call.query.Text("user_unique_name"));
    if (row.is_null()) throw Refusal{"205"};
    const std::string& device = call.query.Text("uuid");
    const bool takesOver = row.at("next_uuid") == device;
    if (!takesOver && row.at("uuid") != device) throw Refusal{"210"};

    Player& player = call.player;
    player.id = row.at("account_id");
    if (takesOver)
        call.world.database.Run(
            "UPDATE account SET uuid = next_uuid, next_uuid = NULL, is_pass_code_used = 1 WHERE account_id = ?",
            player.id);
    Days::Begin(player);
    std::string commonKey = Secrets::RandomText(32);
    return {{"key", call.world.sessions.Open(player.id, commonKey, call.world.rules.Now())}, {"common_key", commonKey},
        {"user_name", player.Text("user_name")}, {"asset_url", call.world.assetAddress},
        {"tutorial_no", player.Get("tutorial_no")}};
}

const Paths accountPaths = {{"/user/create/android", Create}, {"/user/login/android", Login}};
