#pragma once
#include "engine/core/strings.h"
#include <optional>

namespace engine {

std::string toHex(std::string_view bytes); // in lower case
std::string toBase64(std::string_view bytes);
std::optional<Bytes> fromBase64(std::string_view text);

std::string md5Hex(std::string_view bytes); // a fingerprint, not a protection

// AES-256 in CBC mode with PKCS#5 padding. None unless the key has 32 bytes and the initialisation vector 16, and for what
// does not decrypt.
std::optional<Bytes> aesEncrypt(std::string_view plain, std::string_view key, std::string_view iv);
std::optional<Bytes> aesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv);

} // namespace engine
