#include "engine/app/application.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "engine/system/memory.h"
#include "game/guide/phrases.h"
#include "game/shell/morvane.h"

constexpr auto Name = "Morvane";
constexpr Phrase AlreadyRunning{"모르베인이 이미 실행 중입니다.", "Morvane is already running.", "モルヴェインはすでに起動しています。"};

int main()
{
    engine::shareOneHeap();
    Services services;
    if (engine::Files::getInstance().storageIsTaken()) {
        engine::Device::getInstance().alert(Name, phrase(AlreadyRunning));
        return EXIT_FAILURE;
    }
    auto& application = Services::start<engine::Application>(engine::WindowOptions{.title = Name});
    Services::start<Morvane>();
    return application.run();
}
