#pragma once
#include <random>
#include <string>
#include <vector>

namespace devserver {

// A misbehaviour that waits for requests to befall.
struct Trouble {
    enum Kind { None, Fail, Code, Delay, Drop, Half, Empty, Garbage, Html, WrongTypes, NumbersAsText };

    Kind kind = None;
    double number = 0;   // the result code, or the seconds
    std::string message; // beside the code
    int times = 1;
    std::string word; // in the path

    // The reply's text as it leaves, were it not cut.
    std::string spoil(std::string body) const;
};

class Troubles {
public:
    void add(Trouble trouble) { waiting_.push_back(std::move(trouble)); }
    void strikeAtRandom(int oneIn, unsigned seed); // from now on, any kind
    void clear() { *this = {}; }
    // The oldest that fits the request, if any.
    Trouble take(std::string_view path);

private:
    Trouble roll();

    std::vector<Trouble> waiting_;
    int oneIn_ = 0;
    std::mt19937 dice_;
};

} // namespace devserver
