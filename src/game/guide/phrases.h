#pragma once
#include <string>

// The few fixed words that no text table holds: `phrase(Phrases::On)`.
struct Phrase {
    const char* ko;
    const char* en = ko;
    const char* ja = en;
};

namespace Phrases {
constexpr Phrase GuestMode{"게스트 모드", "Guest Mode", "ゲストモード"};
constexpr Phrase Withdrawn{"탈퇴한 계정입니다.", "This account has been closed.", "退会済みのアカウントです。"};
constexpr Phrase EnterId{"아이디를 입력해 주세요.", "Please enter an ID.", "IDを入力してください。"};
constexpr Phrase On{"ON"}, Off{"OFF"}, Max{"MAX"}, Wide{"16:9"}, Level{"Lv."};
} // namespace Phrases

std::string phrase(const Phrase&); // in the player's language
