#pragma once
#include <string>

namespace devserver {

// Hexadecimal digits that nobody can guess: a token, a salt, a guest's id.
std::string newSecret();
// What is kept in place of a token or a password.
std::string digest(std::string_view secret, std::string_view salt = {});

} // namespace devserver
