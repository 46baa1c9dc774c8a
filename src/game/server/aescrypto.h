#pragma once
#include <optional>
#include <string>

// Text to Base64 and back, by AES-256 in CBC mode. None unless the key has 32 characters, and for what does not decrypt.
namespace AesCrypto {

std::optional<std::string> encrypt(std::string_view text, std::string_view key);
std::optional<std::string> decrypt(std::string_view base64, std::string_view key);

} // namespace AesCrypto
