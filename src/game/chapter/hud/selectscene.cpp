#include "game/chapter/hud/selectscene.h"
#include "game/chapter/hud/listbuttons.h"
#include "game/guide/chapterrecords.h"
#include "game/resources/gamesound.h"

namespace {

constexpr auto Opened = "Sound_42_1";
constexpr double Gap = 5;

} // namespace

void SelectScene::show(const std::vector<std::string>& sceneCodes, const std::string& chapterCode)
{
    visible = true; // the HUD keeps it hidden until the first dialogue has closed, but the move button may come before that
    open("bg_select", 1, {this, &Overlay::close});

    const auto list = sheet_->add(make<ListButtons>(Gap, WholeStage.height));
    for (const std::string& code : sceneCodes)
        if (const auto scene = SceneWorker::getScene(code.substr(0, code.find(';')), chapterCode)) list->addButton(scene->Name, code);
    at(WholeStage.width / 2, (WholeStage.height - list->height()) / 2, list);
    list->picked.on(this, [this](const std::string& code) {
        close();
        picked.emit(code);
    });
    effectSound(Opened);
}
