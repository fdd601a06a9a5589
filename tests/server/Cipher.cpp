/*
 * Checks LumoAes against the openssl command line in both directions, then its treatment of keys
 * and damaged input. Stored openssl results must decrypt to their plain text, and a fresh result
 * of Encrypt is piped through a shell into openssl. The hidden texts are URL-safe base64 without
 * padding and hold a 16-byte IV followed by the encrypted blocks.
 */
#include "engine/core/Report.h"
#include "server/cipher/LumoAes.h"
#include "server/cipher/LumoBase64.h"

#include <gtest/gtest.h>

using Lumo::LumoAes;
using Lumo::LumoBase64;

namespace {
LumoAes WithKey(const std::string& key) {
    LumoAes aes;
    aes.SetKey(key);
    return aes;
}

// Made with: (printf IV; printf TEXT | openssl enc -aes-128-cbc -K KEY -iv IV) | base64 -w0 | tr +/ -_ | tr -d =
struct Known {
    const char *key, *text, *hidden;
};
const Known known[] = {{"tamvirel", "uuid=0123", "-yBFao-02f4jSG2St9wBJpJHBajusTfgXOJzlAx25AM"},
    {"tamvirel", "", "VnugxeoPNFl-o8jtEjdcgZzeg766b6unt7lvC17esYg"},
    {"0123456789abcdefg", R"({"user_name":"月の魔女"})",
        "sdb7IEVqj7TZ_iNIbZK33P2JK556t7B8ICBgDQjDFn5GnnNsw_AIcZRDUVzukbso"},
    {"k", "xxxxxxxxxxxxxxxx", "DDFWe6DF6g80WX6jyO0SN7DHjn4iZCW64OOgxl9xgHQnU_twqBrdBoYYSWK8p6u2"}};

TEST(Cipher, ReadsWhatOpensslWrote) {
    for (auto& [key, text, hidden] : known) EXPECT_EQ(WithKey(key).Decrypt(hidden), text);
}

TEST(Cipher, WritesWhatOpensslReads) {
    const std::string text = "user_name=%E6%9C%88&x=~";
    std::string hidden = WithKey("tamvirel").Encrypt(text);
    EXPECT_NE(hidden, WithKey("tamvirel").Encrypt(text)) << "each text has a beginning of its own";
    EXPECT_EQ(hidden.find_first_of("+/="), hidden.npos);
    // Even an empty text fills one padding block: 16 bytes of IV and 16 of data make 32 bytes, or
    // 43 characters without "=".
    EXPECT_EQ(WithKey("tamvirel").Encrypt("").size(), 43u);

    // The shell undoes the URL-safe letters and restores the padding; the outer % 4 turns a
    // computed 4 into 0. The first 16 bytes then become the IV in hex, and the data starts at byte
    // 17.
    const std::string command =
        "data=$(printf %s '" + hidden + "' | tr -- -_ +/ ; printf '%.*s' " +
        std::to_string((4 - hidden.size() % 4) % 4) +
        " ===); iv=$(printf %s \"$data\" | base64 -d | head -c 16 | od -An -tx1 | tr -d ' \\n');"
        "printf %s \"$data\" | base64 -d | tail -c +17 |"
        "openssl enc -d -aes-128-cbc -K 74616d766972656c0000000000000000 -iv $iv";
    FILE* openssl = popen(command.c_str(), "r");
    char plain[100] = {};
    const size_t size = fread(plain, 1, sizeof plain - 1, openssl);
    EXPECT_EQ(pclose(openssl), 0);
    EXPECT_EQ(std::string(plain, size), text);
}

TEST(Cipher, TakesTheFirstSixteenCharactersOfAKey) {
    const std::string hidden = WithKey("0123456789abcdefXYZ").Encrypt("text");
    EXPECT_EQ(WithKey("0123456789abcdef").Decrypt(hidden), "text");
    EXPECT_EQ(LumoAes().Decrypt(hidden, LumoBase64::SafeBase64Encode("0123456789abcdef")), "text");
}

TEST(Cipher, DamagedTextsAreErrors) {
    const LumoAes aes = WithKey("tamvirel");
    const std::string good = known[0].hidden;
    // 22 characters hold just the IV. Cutting 1 or 3 of the 43 characters, or adding 4, leaves 31,
    // 30 or 35 bytes, none of them whole blocks.
    for (const std::string& text : {std::string(), std::string("A"), std::string("AAAA"), good.substr(0, 22),
             good.substr(0, good.size() - 1), good.substr(0, good.size() - 3), good + "AAAA", "***" + good})
        EXPECT_THROW(aes.Decrypt(text), FatalError) << text;
}
} // namespace
