/*
 * Checks in turn whether a game can begin, then hands control to the application's loop. A check
 * that fails leaves main() through refuse(), so the player sees one reason and the process ends
 * with EXIT_FAILURE. Storage, content and server address are looked at before the application is
 * started; display and renderer come after it, since the renderer is asked of the started
 * application.
 */
#include "engine/app/application.h"
#include "engine/net/http.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "engine/system/memory.h"
#include "game/base/settings.h"
#include "game/guide/guidemanager.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/shell/morvane.h"

constexpr auto Name = "Morvane";
constexpr Phrase AlreadyRunning{"모르베인이 이미 실행 중입니다.", "Morvane is already running.", "モルヴェインはすでに起動しています。"};
constexpr Phrase CannotWrite{"이 폴더에 저장할 수 없습니다: {0}", "Nothing can be saved in the folder {0}.",
                             "このフォルダーに保存できません：{0}"};
constexpr Phrase Incomplete{"게임 옆의 content 폴더가 없거나 손상되었습니다.",
                            "The folder \"content\" beside the game is missing or damaged.",
                            "ゲームと同じ場所にあるcontentフォルダーがないか、壊れています。"};
constexpr Phrase NoAddress{"MORVANE_SERVER의 주소는 https://로 시작해야 합니다: {0}",
                           "The address in MORVANE_SERVER must begin with https://, and is {0}",
                           "MORVANE_SERVERのアドレスはhttps://で始まる必要があります：{0}"};
constexpr Phrase NoDisplay{"화면에 연결할 수 없습니다.", "There is no display to play on.", "画面に接続できません。"};
constexpr Phrase NoGraphics{"이 기기에서는 OpenGL ES 3.0을 사용할 수 없습니다.",
                            "Morvane needs OpenGL ES 3.0, which is not available here.", "この環境ではOpenGL ES 3.0を利用できません。"};

// For a start that cannot become a game: says why, in a box or else on the terminal.
static int refuse(const Phrase& why, const std::string& what = {})
{
    // CannotWrite and NoAddress have a {0}, which takes the folder or the address; the other
    // phrases have no place for `what` and leave it empty.
    engine::Device::getInstance().alert(Name, getReplaceScript(phrase(why), what));
    return EXIT_FAILURE;
}

int main()
{
    engine::shareOneHeap();
    // Lives on main's stack, so it outlasts run() and is destroyed on the early returns too.
    Services services;
    const auto& files = engine::Files::getInstance();
    const std::string& server = Settings::getInstance().server;
    if (files.storageIsTaken()) return refuse(AlreadyRunning);
    if (!files.storageIsWritable()) return refuse(CannotWrite, files.storage);
    if (!GuideManager::getInstance().loadLocalGuideData()) return refuse(Incomplete);
    if (!engine::mayBeAsked(server)) return refuse(NoAddress, server);

    // Nothing before this point starts the application, so the four refusals above come before it.
    auto& application = Services::start<engine::Application>(engine::WindowOptions{.title = Name});
    if (!engine::Device::getInstance().hasDisplay()) return refuse(NoDisplay);
    if (!application.renderer()) return refuse(NoGraphics);
    Services::start<Morvane>();
    return application.run();
}
