#include "engine/crypto/Base64.h"
#include "engine/data/JsonWriter.h"
#include "localserver/ServerTest.h"

#include <openssl/evp.h>
#include <openssl/pem.h>

// The store, with a key pair of its own.
class Store {
public:
    Store() : _key(EVP_RSA_gen(2048), EVP_PKEY_free) {}

    std::string PublicKey() const {
        std::unique_ptr<BIO, decltype(&BIO_free)> target(BIO_new(BIO_s_mem()), BIO_free);
        PEM_write_bio_PUBKEY(target.get(), _key.get());
        char* text = nullptr;
        long size = BIO_get_mem_data(target.get(), &text);
        return {text, size_t(size)};
    }

    std::string Sign(const std::string& purchase) const {
        std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
        std::string signature(256, '\0');
        size_t size = signature.size();
        EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, _key.get());
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size,
            reinterpret_cast<const unsigned char*>(purchase.data()), purchase.size());
        return Base64::Encode(signature);
    }

private:
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> _key;
};

TEST_F(ServerTest, GrantsWhatTheStoreSignedAndOnlyOnce) {
    Store store, otherStore;
    std::string key = store.PublicKey();
    for (size_t at = 0; (at = key.find('\n', at)) != key.npos;) key.replace(at, 1, "\\n");
    server.Change(R"({"store_key": ")" + key + R"("})");
    client.Enter();

    const std::string purchase = R"({"productId": "stone_5", "purchaseToken": "t1"})";
    const std::string other = R"({"productId": "stone_5", "purchaseToken": "t2"})";
    struct {
        std::string product, purchase, signature, code;
    } cases[] = {{"stone_5", purchase, otherStore.Sign(purchase), "850"},
        {"stone_5", other, store.Sign(purchase), "850"}, {"stone_50", purchase, store.Sign(purchase), "850"},
        {"stone_5", purchase, store.Sign(purchase), "0"}, {"stone_5", purchase, store.Sign(purchase), "851"},
        {"stone_5", other, store.Sign(other), "0"}};
    for (auto& [product, text, signature, code] : cases)
        EXPECT_EQ(client
                      .Ask("/payment/android/execute", "status=0&charge_article_item_id=" + product +
                                                           "&receipt=" + Base64::Encode(text) +
                                                           "&signature=" + signature + "&portal_point=600")
                      .code,
            code);
    EXPECT_EQ(client.Ask("/user/info")["user_stone_charge"].Integer(), 10);
}

TEST_F(ServerTest, KeepsToWhatAPlayerMaySpend) {
    client.Enter();
    auto reserve = [&](const char* product) {
        return client.Ask("/payment/android/reserve", std::string("charge_article_item_id=") + product).code;
    };
    EXPECT_EQ(reserve("gone"), "850");
    EXPECT_EQ(reserve("stone_5"), "853"); // the age is not known
    client.Ask("/payment/age/save", "age_type=1");
    EXPECT_EQ(reserve("stone_5"), "0");
    server.Change(R"({"monthly_limits": [0, 500, 0, 0]})");
    EXPECT_EQ(reserve("stone_5"), "854");
}
