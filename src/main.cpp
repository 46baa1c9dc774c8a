#include "engine/app/application.h"
#include "game/shell/morvane.h"

int main()
{
    Services services;
    auto& application = Services::start<engine::Application>(engine::WindowOptions{.title = "Morvane"});
    Services::start<Morvane>();
    return application.run();
}
