#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

// Reads the little-endian fields of the game's binary files, one after the other. A field that does not fit reads as 0 or empty,
// and so does all that follows it: ask `failed` before trusting what was read.
class FieldReader {
public:
    explicit FieldReader(std::string_view data) : rest_(data) { }

    bool failed() const { return failed_; }

    int count() { return read<uint16_t>(); }
    std::string text(); // what is not UTF-8 becomes U+FFFD

    // A field by the name of its type: "bool", "byte", "short", "ushort", "int", "uint", "float", "long" and "ulong" (both are
    // doubles), "char" and "string" (both are texts). Any other name reads nothing.
    using Value = std::variant<std::monostate, bool, double, std::string>;
    Value getValue(std::string_view typeName);

private:
    std::string_view take(size_t size);
    template <class T> T read()
    {
        T value{};
        take(sizeof value).copy(reinterpret_cast<char*>(&value), sizeof value);
        return value;
    }

    std::string_view rest_;
    bool failed_ = false;
};
