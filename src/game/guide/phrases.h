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
constexpr Phrase GuestUnknown{"이 게스트는 더 이상 없습니다.\n가입하셨다면 이메일로 로그인해 주세요.",
                              "This guest account no longer exists.\nIf you have joined, log in by email.",
                              "このゲストはもういません。\n登録済みの方はメールでログインできます。"};
constexpr Phrase BeginAnew{"새 게스트로 시작하시겠습니까?", "Start again as a new guest?", "新しいゲストとして始めますか？"};
constexpr Phrase EnterId{"아이디를 입력해 주세요.", "Please enter an ID.", "IDを入力してください。"};
constexpr Phrase On{"ON"}, Off{"OFF"}, Max{"MAX"}, Wide{"16:9"}, Level{"Lv."};
} // namespace Phrases

std::string phrase(const Phrase&); // in the player's language
