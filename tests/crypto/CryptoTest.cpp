/*
 * Holds encryption, Base64 and random bytes to fixed answers, and checks that damaged input ends
 * in a FatalError that can be caught. The encrypted cases are compared as Base64 text, so the
 * first test relies on both parts working.
 */
#include "engine/core/Report.h"
#include "engine/crypto/Aes.h"
#include "engine/crypto/Base64.h"
#include "engine/crypto/SecureRandom.h"

#include <gmock/gmock.h>

using namespace std::string_literals;

// The s suffix keeps the length of the literal. Without it the text would end at the zero byte,
// here the very first.
static const std::string key = "\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f"s;
static const std::string iv = "\xf0\xe0\xd0\xc0\xb0\xa0\x90\x80\x70\x60\x50\x40\x30\x20\x10\x00"s;

// printf TEXT | openssl enc -aes-128-cbc -K 000102..0f -iv f0e0..00 -base64 -A
TEST(Aes, GivesTheKnownAnswers) {
    std::pair<std::string, std::string> cases[] = {
        {"", "ZDGZVhHAow9T3xcQz8Prdg=="},
        {"abc", "DbV29N7e6KEfAlNCK58+Pw=="},
        {"0123456789abcdef", "iMdSgdWmnfQidRx/a9fVet1VFmQIoc0U3bV7aebiYlM="},
        {"グロームリフト", "M6dmj8PUyBvn6mJFGI8eWbXP3As4Px6XALTklPiG3pk="},
    };
    // Padding is always added: the 16 bytes of the third case become 32, and even the empty text
    // becomes one block of 16.
    for (auto& [text, encrypted] : cases) {
        EXPECT_EQ(Base64::Encode(Aes::Encrypt(text, key, iv)), encrypted);
        EXPECT_EQ(Aes::Decrypt(Base64::Decode(encrypted), key, iv), text);
    }
}

TEST(Aes, ErrorsCanBeCaught) {
    std::string encrypted = Aes::Encrypt("0123456789abcdef", key, iv);
    EXPECT_THROW(Aes::Decrypt("", key, iv), FatalError);
    // 31 bytes are no whole number of blocks.
    EXPECT_THROW(Aes::Decrypt(encrypted.substr(1), key, iv), FatalError);
    EXPECT_THROW(Aes::Decrypt(encrypted.substr(0, 16), key, iv), FatalError); // ends in "f", no padding
    // A key of 15 bytes and an iv of 5 are refused, not filled up.
    EXPECT_THROW(Aes::Decrypt(encrypted, key.substr(1), iv), FatalError);
    EXPECT_THROW(Aes::Encrypt("a", key, "short"), FatalError);
}

TEST(Base64, GoesBothWaysWithPadding) {
    std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}, {"\xfb\xff\x00\xfe"s, "+/8A/g=="}};
    // The last case needs both + and /, and has a zero byte in the middle that must not end the
    // text.
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64::Encode(bytes), text);
        EXPECT_EQ(Base64::Decode(text), bytes);
    }
}

TEST(Base64, RefusesWhatIsNone) {
    // Wrong lengths, missing or misplaced padding, blanks, line ends and the alphabet for
    // addresses are all refused, not skipped.
    for (auto text : {"Y", "YQ", "YQ=", "=", "====", "YQ==YQ==", "Y=Q=", "Y===", "YQ= ", " YQ==", "YQ==\n",
             "YWJj\n\n\n\n", "-_8A", "YWÄ="})
        EXPECT_THROW(Base64::Decode(text), FatalError) << text;
}

TEST(SecureRandom, MakesIds) {
    std::string id = SecureRandom::Uuid();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]+"));
    // 16 bytes as hex digits, without dashes.
    EXPECT_EQ(id.size(), 32u);
    EXPECT_NE(id, SecureRandom::Uuid());
    EXPECT_EQ(SecureRandom::Bytes(16).size(), 16u);
}
