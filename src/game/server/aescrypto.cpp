#include "game/server/aescrypto.h"
#include "engine/system/crypto.h"

namespace AesCrypto {

// Part of the format, and no secret: every key serves one game only.
constexpr std::string_view InitialisationVector = "morvane.bonus.iv";

std::optional<std::string> encrypt(std::string_view text, std::string_view key)
{
    const auto cipher = engine::aesEncrypt(text, key, InitialisationVector);
    if (!cipher) return {};
    return engine::toBase64(*cipher);
}

std::optional<std::string> decrypt(std::string_view base64, std::string_view key)
{
    const auto cipher = engine::fromBase64(base64);
    if (!cipher) return {};
    return engine::aesDecrypt(*cipher, key, InitialisationVector);
}

} // namespace AesCrypto
