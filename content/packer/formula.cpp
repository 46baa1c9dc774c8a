/*
 * Fills the braces in a text with parameters or with results worked out on the spot, and holds the
 * number helpers that go with it. fillIn tries the inside of a brace as a parameter's name first
 * and hands what is no name to Formula. There sum calls product, product calls factor, and factor
 * goes back to sum for brackets and arguments, all of them eating the same rest_ from the front.
 */
#include "formula.h"

#include <charconv>
#include <cmath>
#include <numbers>

namespace {

// Works out a formula while reading it.
class Formula {
public:
    Formula(std::string_view text, const Parameters& parameters) : text_(text), rest_(text), parameters_(parameters) { }

    double result()
    {
        const double value = sum();
        // The last skip that found no sign has still eaten the spaces at the end, so what is left
        // here is text that no rule took.
        if (!rest_.empty()) fail("cannot be read");
        return value;
    }

private:
    double sum()
    {
        for (double value = product();;)
            if (skip('+'))
                value += product();
            else if (skip('-'))
                value -= product();
            else
                return value;
    }

    // Binds tighter than sum, and both loops work from the left: 8 - 6 / 2 - 1 is (8 - 3) - 1 = 4.
    double product()
    {
        for (double value = factor();;)
            if (skip('*'))
                value *= factor();
            else if (skip('/'))
                value /= factor();
            else if (skip('%'))
                value = std::fmod(value, factor());
            else
                return value;
    }

    double factor()
    {
        if (skip('-')) return -factor();
        if (skip('(')) return closed(sum());

        // The two skips above have already eaten the spaces in front of the name or number.
        const auto name = rest_.substr(0, rest_.find_first_of(" +-*/%(),"));
        rest_.remove_prefix(name.size());
        if (name.empty() || (!std::isalpha(name[0]) && name[0] != '_')) return toNumber(std::string(name));
        if (skip('(')) return closed(call(name));
        const auto parameter = parameters_.find(name);
        if (parameter == parameters_.end()) fail("knows no " + std::string(name));
        return toNumber(parameter->second);
    }

    double call(std::string_view function)
    {
        const double a = sum();
        if (function == "sin") return std::sin(a * std::numbers::pi / 180);
        if (function == "cos") return std::cos(a * std::numbers::pi / 180);
        if (function == "abs") return std::abs(a);
        if (function == "floor") return std::floor(a);
        if (function == "rand") return scatter(a);
        // Without a comma this falls through to the failure below, so min(3) is refused.
        if (function == "min" && skip(',')) return std::min(a, sum());
        if (function == "max" && skip(',')) return std::max(a, sum());
        fail("cannot call " + std::string(function));
    }

    double closed(double value)
    {
        if (!skip(')')) fail("lacks a closing bracket");
        return value;
    }

    bool skip(char sign)
    {
        while (rest_.starts_with(' ')) rest_.remove_prefix(1);
        if (!rest_.starts_with(sign)) return false;
        rest_.remove_prefix(1);
        return true;
    }

    [[noreturn]] void fail(const std::string& why) const { throw Mistake("{" + std::string(text_) + "} " + why); }

    std::string_view text_, rest_;
    const Parameters& parameters_;
};

} // namespace

std::string fillIn(std::string_view text, const Parameters& parameters)
{
    std::string filled;
    for (size_t open; (open = text.find('{')) != text.npos;) {
        const size_t close = text.find('}', open);
        if (close == text.npos) throw Mistake("a brace is not closed in \"" + std::string(text) + '"');
        auto inside = text.substr(open + 1, close - open - 1);
        // What follows a bar is used only if the name before it is known and empty. An unknown
        // name goes to Formula together with its bar and fails there.
        auto parameter = parameters.find(inside.substr(0, inside.find('|')));
        if (const size_t bar = inside.find('|'); bar != inside.npos && parameter != parameters.end() && parameter->second.empty())
            parameter = parameters.find(inside = inside.substr(bar + 1));
        filled += text.substr(0, open);
        filled += parameter != parameters.end() ? parameter->second : toText(Formula(inside, parameters).result());
        // Moves past the brace, so braces within an inserted value are not filled in again.
        text.remove_prefix(close + 1);
    }
    return filled += text;
}

std::string toText(double value)
{
    char digits[400];
    // Rounds to thousandths, so a third becomes 0.333; adding 0.0 turns -0 into 0.
    return {digits, std::to_chars(digits, std::end(digits), std::round(value * 1000) / 1000 + 0.0, std::chars_format::fixed).ptr};
}

double scatter(double seed)
{
    // Seeds count in thousandths, so 1 and 1.0001 give the same result.
    uint64_t bits = std::llround(seed * 1000) + 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    // Keeps 53 bits, which a double holds exactly, so the result can be 0 but stays below 1.
    return (bits >> 11) * 0x1p-53;
}
