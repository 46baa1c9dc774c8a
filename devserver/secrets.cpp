/*
 * Makes random secrets and derives the digests that are kept in their place, both as hexadecimal
 * digits.
 */
#include "devserver/secrets.h"
#include "engine/system/crypto.h"
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace devserver {

static unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string newSecret()
{
    std::string bytes(16, 0);
    // Without random bytes the program ends, rather than hand out a secret of zeros.
    if (RAND_bytes(bytesOf(bytes), bytes.size()) != 1) std::abort();
    return engine::toHex(bytes);
}

std::string digest(std::string_view secret, std::string_view salt)
{
    // One round without a salt, 20,000 with one.
    const int rounds = salt.empty() ? 1 : 20'000; // only what a person has thought up needs slowing down
    std::string salted(salt), bytes(32, 0);
    PKCS5_PBKDF2_HMAC(secret.data(), secret.size(), bytesOf(salted), salted.size(), rounds, EVP_sha256(), bytes.size(), bytesOf(bytes));
    return engine::toHex(bytes);
}

} // namespace devserver
