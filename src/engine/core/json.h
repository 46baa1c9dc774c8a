#pragma once
#include "engine/core/strings.h"
#include <nlohmann/json.hpp>

namespace engine {

// Careful with braces: `Json a{b}` is a list that holds b. Copy with `=`.
using Json = nlohmann::json;

// Reading what comes from outside. Nothing here throws: numbers may come as text and texts as numbers, and what is missing or
// of the wrong kind reads as none, 0 or empty. Use these and never `operator[]`, `at` or `get` on a reply or a stored record.
namespace json {

Json parse(std::string_view); // null for what is not JSON, or is nested absurdly deep
std::string write(const Json&);

const Json& field(const Json& object, std::string_view key);
inline bool has(const Json& object, std::string_view key) { return !field(object, key).is_null(); }

std::string text(const Json&);
double number(const Json&);
int integer(const Json&);
int64_t integer64(const Json&);
bool flag(const Json&); // true, a number other than 0, or "true"
const Json::array_t& list(const Json&);

inline std::string text(const Json& object, std::string_view key) { return text(field(object, key)); }
inline double number(const Json& object, std::string_view key) { return number(field(object, key)); }
inline int integer(const Json& object, std::string_view key) { return integer(field(object, key)); }
inline int64_t integer64(const Json& object, std::string_view key) { return integer64(field(object, key)); }
inline bool flag(const Json& object, std::string_view key) { return flag(field(object, key)); }
inline const Json::array_t& list(const Json& object, std::string_view key) { return list(field(object, key)); }

} // namespace json
} // namespace engine
