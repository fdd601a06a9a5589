#pragma once
#include <memory>
#include <string>
#include <string_view>

// A pair of keys: the private one signs a text, and with the public one anybody can check that it did.
class SigningKey {
public:
    SigningKey();                                     // a new pair
    explicit SigningKey(std::string_view privateKey); // one that was kept; a FatalError when it is damaged

    std::string PrivateKey() const; // both as PEM texts
    std::string PublicKey() const;
    std::string Sign(std::string_view text) const; // bytes

private:
    std::shared_ptr<struct evp_pkey_st> _key;
};
