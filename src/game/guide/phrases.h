#pragma once
#include <string>

// The few fixed words that no text table holds: `phrase(Phrases::On)`.
struct Phrase {
    const char* ko;
    const char* en = ko;
    const char* ja = en;
};

namespace Phrases {
constexpr Phrase Withdrawn{"탈퇴한 유저 입니다.", "This account has been closed.", "退会済みのアカウントです。"};
constexpr Phrase EnterId{"ID를 입력해주세요."};
constexpr Phrase On{"ON"}, Off{"OFF"}, Max{"MAX"}, Wide{"16:9"}, Level{"Lv."};
} // namespace Phrases

std::string phrase(const Phrase&); // in the player's language
