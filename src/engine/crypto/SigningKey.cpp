/*
 * Keeps an OpenSSL key pair, shared by all copies of the object and freed with the last, and uses
 * it to write PEM texts and to sign.
 */
#include "engine/crypto/SigningKey.h"
#include "engine/core/Report.h"

#include <openssl/ec.h>
#include <openssl/pem.h>

// The deleter comes with the pointer, as the header only declares the key's type.
SigningKey::SigningKey() : _key(EVP_EC_gen("P-256"), EVP_PKEY_free) {}

SigningKey::SigningKey(std::string_view privateKey) {
    // Reads the caller's memory in place and by its length, so the view needs no closing NUL.
    const std::unique_ptr<BIO, decltype(&BIO_free)> source(
        BIO_new_mem_buf(privateKey.data(), int(privateKey.size())), BIO_free);
    _key = {PEM_read_bio_PrivateKey(source.get(), nullptr, nullptr, nullptr), EVP_PKEY_free};
    if (!_key) throw FatalError("The key for signatures is damaged");
}

template <class Write> static std::string ToText(Write write) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> target(BIO_new(BIO_s_mem()), BIO_free);
    write(target.get());
    char* text = nullptr;
    const long size = BIO_get_mem_data(target.get(), &text);
    // The text belongs to the BIO and must be copied before that is freed on return.
    return {text, size_t(size)};
}

std::string SigningKey::PrivateKey() const {
    // No cipher and no password are given, so the text holds the key unencrypted.
    return ToText(
        [this](BIO* target) { PEM_write_bio_PrivateKey(target, _key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
}

std::string SigningKey::PublicKey() const {
    return ToText([this](BIO* target) { PEM_write_bio_PUBKEY(target, _key.get()); });
}

std::string SigningKey::Sign(std::string_view text) const {
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // This is the most a signature can take. One from an elliptic curve varies by a few bytes, so
    // the string is cut to the size reported back.
    std::string signature(size_t(EVP_PKEY_get_size(_key.get())), '\0');
    size_t size = signature.size();
    if (EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, _key.get()) != 1 ||
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size,
            reinterpret_cast<const unsigned char*>(text.data()), text.size()) != 1)
        throw FatalError("A text could not be signed");
    signature.resize(size);
    return signature;
}
