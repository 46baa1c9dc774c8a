/*
 * Checks the digests, Base64 and AES against known results, then feeds damaged input to the two
 * decoders. Input that cannot be decoded must come back as nullopt.
 */
#include "engine/system/crypto.h"
#include "tests/support/fuzz.h"

using namespace engine;
using namespace std::string_literals;

TEST(Crypto, Md5)
{
    EXPECT_EQ(md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5Hex("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(Crypto, Base64)
{
    for (const auto& [bytes, text] : {std::pair{""s, ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe\0\0"s, "//4AAA=="}}) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    // In turn: padding missing, nothing but padding, a letter after padding, a second text after
    // the end, a character outside the alphabet.
    for (const char* text : {"Zg", "====", "Zg=A", "Zg==Zg==", "Z!8="}) EXPECT_EQ(fromBase64(text), std::nullopt) << text;
    fuzz(toBase64("a lantern in the fog"), [](const Bytes& bad) { fromBase64(bad); });
}

TEST(Crypto, Aes)
{
    // The 32 byte key selects AES-256. The 16 letters fill a block exactly, so padding adds a
    // whole one: 32 bytes, or 44 characters of Base64.
    const std::string key = "0123456789abcdef0123456789abcdef", iv = "fedcba9876543210", plain = "sixteen letters!";
    const Bytes cipher = aesEncrypt(plain, key, iv).value();
    EXPECT_EQ(toBase64(cipher), "nGMo3Vx6lXAtZT533Yjznu0LmYN4BPqpCJ2ZDgw7FUE="); // as `openssl enc -aes-256-cbc` has it
    EXPECT_EQ(aesDecrypt(cipher, key, iv), plain);
    EXPECT_EQ(aesEncrypt(plain, "short", iv), std::nullopt);
    // 31 bytes are not a multiple of the 16 byte block.
    EXPECT_EQ(aesDecrypt(cipher.substr(1), key, iv), std::nullopt);
    fuzz(cipher, [&](const Bytes& bad) { aesDecrypt(bad, key, iv); });
}
