/*
 * Parses and writes JSON, and reads any value as the text, number, flag or list that a caller
 * wants. `field` hands back a shared null for what it cannot find, so a missing entry and a null
 * take the same path through the converters. `integer` and `flag` build on `number`, while
 * `integer64` tries `text` first.
 */
#include "engine/core/json.h"
#include <charconv>
#include <cmath>

namespace engine::json {

// Copying and writing a value recurse, so depth is what could overflow the stack.
static bool nestedTooDeep(std::string_view source)
{
    constexpr int Deepest = 100;
    int depth = 0;
    bool quoted = false;
    // Only brackets outside strings count, so `{"a":"[["}` reaches depth 1. A backslash inside a
    // string skips the next character, or an escaped quote would seem to end it.
    for (size_t i = 0; i < source.size() && depth <= Deepest; ++i) {
        const char c = source[i];
        if (c == '"')
            quoted = !quoted;
        else if (quoted)
            i += c == '\\';
        else
            depth += (c == '[' || c == '{') - (c == ']' || c == '}');
    }
    return depth > Deepest;
}

Json parse(std::string_view source)
{
    if (nestedTooDeep(source)) return nullptr;
    Json value = Json::parse(source, nullptr, false);
    if (value.is_discarded()) return nullptr;
    return value;
}

// Bytes that are not UTF-8 are replaced; the default handler would throw.
std::string write(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

const Json& field(const Json& object, std::string_view key)
{
    static const Json none;
    const auto found = object.find(key);
    // `find` gives `end()` for a value that is no object, so that reads as null too.
    return found == object.end() ? none : *found;
}

std::string text(const Json& value)
{
    if (value.is_string()) return value.get<std::string>();
    // Goes through `toText` so that 5.0 reads as "5"; `dump` would give "5.0".
    if (value.is_number_float()) return toText(value.get<double>());
    return value.is_number() || value.is_boolean() ? value.dump() : "";
}

double number(const Json& value)
{
    if (value.is_boolean()) return value.get<bool>();
    const double read = value.is_number() ? value.get<double>() : value.is_string() ? toNumber(value.get_ref<const std::string&>()) : 0;
    // "12px" comes back from `toNumber` as NaN and leaves here as 0.
    return std::isfinite(read) ? read : 0;
}

int integer(const Json& value) { return toInt(number(value)); }

int64_t integer64(const Json& value)
{
    const std::string digits = text(value); // read as digits first: a real would round the longest serial numbers
    int64_t whole = 0;
    const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), whole);
    // "12.5" stops at the point, so it falls through to `number` and gives 12.
    if (read.ec == std::errc{} && read.ptr == digits.data() + digits.size()) return whole;
    const double real = number(value);
    // From 2^63 on the cast would be undefined.
    return std::abs(real) < 0x1p63 ? int64_t(real) : 0;
}

bool flag(const Json& value) { return value == "true" || number(value) != 0; }

const Json::array_t& list(const Json& value)
{
    static const Json::array_t none;
    return value.is_array() ? value.get_ref<const Json::array_t&>() : none;
}

} // namespace engine::json
