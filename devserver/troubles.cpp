#include "devserver/troubles.h"
#include "engine/core/json.h"

namespace devserver {
namespace {

using engine::Json;
namespace json = engine::json;

void turnNumbersToText(Json& value)
{
    if (value.is_number())
        value = json::text(value);
    else if (value.is_structured())
        for (auto& member : value) turnNumbersToText(member);
}

// Objects stay, so that the damage reaches whoever reads their members.
void confuseTypes(Json& value)
{
    if (value.is_object())
        for (auto& member : value) confuseTypes(member);
    else if (value.is_array())
        value = "no list";
    else if (value.is_string())
        value = Json::array({1, nullptr});
    else
        value = {{"no", "number"}};
}

} // namespace

std::string Trouble::spoil(std::string body) const
{
    if (kind == Empty) return "";
    if (kind == Garbage) return "\x1f\x8b\x08{\"resultCode\":\xff\xfe";
    if (kind == Html) return "<html><body><h1>Sign in to use this network</h1></body></html>";
    if (kind != WrongTypes && kind != NumbersAsText) return body;

    Json envelope = json::parse(body);
    if (!envelope.is_object()) return body; // a download
    for (auto& [key, value] : envelope.items()) {
        if (kind == NumbersAsText)
            turnNumbersToText(value);
        else if (key != "resultCode")
            confuseTypes(value);
    }
    return json::write(envelope);
}

void Troubles::strikeAtRandom(int oneIn, unsigned seed)
{
    oneIn_ = oneIn;
    dice_.seed(seed);
}

Trouble Troubles::roll()
{
    constexpr int Codes[] = {-1, -2, -3, -4, -7, -11, -51, -999}, Delays[] = {2, 10, 31};
    if (!oneIn_ || dice_() % oneIn_) return {};
    const auto oneOf = [this](const auto& list) { return double(list[dice_() % std::size(list)]); };
    const auto kind = Trouble::Kind(1 + dice_() % Trouble::NumbersAsText);
    return {kind, kind == Trouble::Code ? oneOf(Codes) : oneOf(Delays)};
}

Trouble Troubles::take(std::string_view path)
{
    // The game's log leaves at any time, beside the queue: it must not catch what was meant for a call.
    const auto fits = [path](auto& trouble) {
        return trouble.word.empty() ? !path.starts_with("log/") : path.find(trouble.word) != path.npos;
    };
    const auto found = std::ranges::find_if(waiting_, fits);
    // Downloads come side by side, in no order: dice that they shared with the calls would not fall the same way twice.
    if (found == waiting_.end()) return path.starts_with("log/") || path.starts_with("assets/") ? Trouble() : roll();
    const Trouble taken = *found;
    if (--found->times == 0) waiting_.erase(found);
    return taken;
}

} // namespace devserver
