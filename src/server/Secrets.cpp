/*
 * Wraps libsodium for three jobs: random secrets, salted password hashes, and unsalted token
 * hashes that can serve as lookup keys.
 */
#include "server/Secrets.h"

#include <sodium.h>

#include <stdexcept>

namespace server {
namespace {

template <size_t N>
std::string ToHex(const uint8_t (&bytes)[N]) {
    // Two digits for each byte and the terminating zero, so 16 bytes need 33 characters.
    char text[2 * N + 1];
    return sodium_bin2hex(text, sizeof text, bytes, N);
}

}  // namespace

std::string MakeSecret() {
    uint8_t bytes[16];
    randombytes_buf(bytes, sizeof bytes);
    return ToHex(bytes);
}

std::string HashPassword(std::string_view password) {
    char hash[crypto_pwhash_STRBYTES];
    if (crypto_pwhash_str(hash, password.data(), password.size(), crypto_pwhash_OPSLIMIT_MIN,
                          crypto_pwhash_MEMLIMIT_MIN) != 0)
        throw std::runtime_error("There is no memory for a password's hash");
    // The string includes the salt and the cost settings, so IsPassword() needs nothing else.
    return hash;
}

bool IsPassword(std::string_view password, const std::string& hash) {
    return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

std::string HashToken(std::string_view token) {
    uint8_t hash[crypto_generichash_BYTES];
    // Without a key or salt, equal tokens give equal hashes.
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const uint8_t*>(token.data()), token.size(),
                       nullptr, 0);
    return ToHex(hash);
}

}  // namespace server
