/*
 * Fills the album with one cell for each keycut and sets the reward panel above the grid. A cell
 * holds its own copy of the keycut and draws itself in `build`, locked if the keycut has not been
 * collected. A choice in the grid comes to `choose` as an index, and the keycut of that cell goes
 * out as a menu event.
 */
#include "game/collection/keycuts/keycutcollectioncontent.h"
#include "game/collection/keycuts/keycutpicture.h"
#include "game/collection/keycuts/keycutrewardpannel.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

namespace {

// Four columns take 4 * 250 + 3 * 22 = 1066 of the 1093. A row takes 150 with its gap, so a third
// one shows in part and hints at more.
constexpr ScrollLayout Grid{
    .viewWidth = 1093, .viewHeight = 374, .slotWidth = 250, .slotHeight = 134, .col = 4, .colSpace = 22, .rowSpace = 16};
constexpr Point GridPlace{86, 309}, PanelPlace{76, 201};

constexpr Rect Lock{115, 42, 33, 63}, Title{13, 116, 234, 18};
constexpr Point TitleBar{1, 112};

} // namespace

HiddenCollectionKeycutSlot::HiddenCollectionKeycutSlot(KeycutModel keycut) : keycutModel(make<KeycutModel>(std::move(keycut)))
{
    // The cell takes no touches itself; the grid reports which one was chosen.
    touchable = false;
}

void HiddenCollectionKeycutSlot::build()
{
    add(make<KeycutPicture>(Grid.slotWidth, Grid.slotHeight, Lock))->show(texture(keycutModel->resource), !isCollected(keycutModel->code));
    add(at(TitleBar, image("img_keycut_title_bg")));
    add(label(Title, 16, Palette::Text, keycutModel->title, Align::Right));
}

KeycutCollectionContent::KeycutCollectionContent() : CollectionContent(Grid)
{
    add(at(PanelPlace, make<KeycutRewardPannel>()));
    add(at(GridPlace, grid_));

    std::vector<Ref<HiddenCollectionKeycutSlot>> cells;
    for (const KeycutModel& keycut : KeycutWorker::getKeycuts()) cells.push_back(make<HiddenCollectionKeycutSlot>(keycut));
    show(cells);
}

void KeycutCollectionContent::choose(int index)
{
    MenuUIEvent::getInstance().select_collection_keycut.emit(grid_->cell<HiddenCollectionKeycutSlot>(index)->keycutModel);
}
