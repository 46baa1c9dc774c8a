/*
 * Wraps OpenSSL's block functions so that they take string views and return strings of the right
 * size. Both AES directions go through `aes`, which differs for them only in a flag. Input that
 * cannot be decoded or decrypted gives no value.
 */
#include "engine/system/crypto.h"
#include <memory>
#include <openssl/evp.h>
#include <openssl/md5.h>

namespace engine {

static const unsigned char* in(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
static unsigned char* out(Bytes& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

std::string toHex(std::string_view bytes)
{
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    // The bytes are read as unsigned, since a negative one would index before the digits. 0xAF
    // gives 10 and 15, hence "af".
    for (const unsigned char byte : bytes) text += {Digits[byte >> 4], Digits[byte & 15]};
    return text;
}

std::string toBase64(std::string_view bytes)
{
    // Every started group of three bytes takes four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    // The library also writes a null after them, which lands on the string's own terminator.
    std::string text((bytes.size() + 2) / 3 * 4, 0);
    EVP_EncodeBlock(out(text), in(bytes), int(bytes.size()));
    return text;
}

std::optional<Bytes> fromBase64(std::string_view text)
{
    // The library decodes padding as zeros, wherever it stands.
    text = trim(text);
    // Counts from the first "=" to the end: "QQ==" gives 2, and its three decoded bytes are cut to
    // one below. "Q=Q=" gives 3 and is refused, as is "QQ=Q", which does not end in "=".
    const size_t padding = text.size() - std::min(text.find('='), text.size());
    if (text.size() % 4 || padding > 2 || (padding && text.back() != '=')) return {};
    Bytes bytes(text.size() / 4 * 3, 0);
    if (EVP_DecodeBlock(out(bytes), in(text), int(text.size())) != int(bytes.size())) return {};
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string md5Hex(std::string_view bytes)
{
    Bytes digest(MD5_DIGEST_LENGTH, 0);
    EVP_Digest(bytes.data(), bytes.size(), out(digest), nullptr, EVP_md5(), nullptr);
    return toHex(digest);
}

static std::optional<Bytes> aes(std::string_view input, std::string_view key, std::string_view iv, bool encrypt)
{
    constexpr size_t KeySize = 32, BlockSize = 16;
    // The library is not told these lengths and would read past a shorter key.
    if (key.size() != KeySize || iv.size() != BlockSize) return {};
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so 16 bytes of input become 32.
    Bytes output(input.size() + BlockSize, 0);
    int most = 0, rest = 0;
    if (!cipher || !EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, in(key), in(iv), encrypt)
        || !EVP_CipherUpdate(cipher.get(), out(output), &most, in(input), int(input.size()))
        || !EVP_CipherFinal_ex(cipher.get(), out(output) + most, &rest))
        return {};
    output.resize(most + rest);
    return output;
}

std::optional<Bytes> aesEncrypt(std::string_view plain, std::string_view key, std::string_view iv) { return aes(plain, key, iv, true); }
std::optional<Bytes> aesDecrypt(std::string_view cipher, std::string_view key, std::string_view iv) { return aes(cipher, key, iv, false); }

} // namespace engine
