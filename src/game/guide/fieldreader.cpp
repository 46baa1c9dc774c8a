/*
 * Walks once through a block of bytes, each read cutting its field off the front of `rest_`. The
 * bytes are not copied, so they must outlive the reader.
 */
#include "game/guide/fieldreader.h"
#include "engine/core/strings.h"
#include <algorithm>
#include <bit>

// `read` copies the bytes into the number as they lie, which is right only on a little-endian
// machine.
static_assert(std::endian::native == std::endian::little);

std::string_view FieldReader::take(size_t size)
{
    // The failure sticks: with 3 bytes left an "int" fails, and a "byte" after it fails too,
    // although it would fit.
    failed_ = failed_ || size > rest_.size();
    if (failed_) return {};
    const std::string_view taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
}

std::string FieldReader::text()
{
    const std::string_view bytes = take(count());
    // Plain ASCII is valid UTF-8 already and skips the decoding.
    if (std::ranges::all_of(bytes, [](unsigned char byte) { return byte < 0x80; })) return std::string(bytes);
    return engine::encodeUtf8(engine::decodeUtf8(bytes));
}

FieldReader::Value FieldReader::getValue(std::string_view typeName)
{
    if (typeName == "bool") return read<uint8_t>() != 0;
    if (typeName == "byte") return double(read<uint8_t>());
    if (typeName == "short") return double(read<int16_t>());
    if (typeName == "ushort") return double(read<uint16_t>());
    if (typeName == "int") return double(read<int32_t>());
    if (typeName == "uint") return double(read<uint32_t>());
    if (typeName == "float") return double(read<float>());
    if (typeName == "long" || typeName == "ulong") return read<double>();
    if (typeName == "char" || typeName == "string") return text();
    return {};
}
