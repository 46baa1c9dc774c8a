#include "game/chapter/hud/selectscene.h"
#include "game/chapter/hud/listbuttons.h"
#include "game/resources/gamesound.h"

namespace {

constexpr auto Opened = "Sound_42_1";
constexpr double Gap = 5;

} // namespace

void SelectScene::show(const std::vector<Entrance>& places, const std::string& chapterCode)
{
    visible = true; // the HUD keeps it hidden until the first dialogue has closed, but the move button may come before that
    open("bg_select", 1, {this, &Overlay::close});

    const auto list = sheet_->add(make<ListButtons>(Gap, WholeStage.height));
    for (const Entrance& place : places) {
        const auto go = [this, place] {
            close();
            picked.emit(place);
        };
        if (const auto scene = SceneWorker::getScene(place.code, chapterCode)) list->addButton(scene->Name, {this, go});
    }
    at(WholeStage.width / 2, (WholeStage.height - list->height()) / 2, list);
    effectSound(Opened);
}
