/*
 * Shows one keycut in large and leafs through the list. `setData` takes the list and finds the
 * chosen keycut in it, and `turn` moves `page_` from there; both end in `show`. That sets the
 * texts at once and asks for the picture, and the arrows stay off until it arrives, so that no
 * second request from them can overtake the first.
 */
#include "game/collection/keycuts/keycutcollectioninfopage.h"
#include "game/base/gameinfo.h"
#include "game/menu/tabbedpage.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText WhereTheyAreFound{301};
constexpr ButtonText GoThere{2};

constexpr Rect Picture{60, 117, 856, 459}, Lock{391, 145, 84, 160};
constexpr Rect Number{940, 129, 250, 44}, Name{939, 179, 285, 26}, Where{953, 335, 259, 26}, PageText{1057, 505, 62, 22};
constexpr Rect Description{70, 587, 1140}, GoLabel{45, 18, 134, 26};
constexpr Point Board{935, 269}, GoPlace{972, 376}, PreviousPlace{962, 470}, NextPlace{1213, 468};
constexpr uint32_t Parchment = 0xD1C0A5;

constexpr ButtonLook Arrow{.skin = {"img_keycut_arrow"}, .downSkin = "img_keycut_arrow_on"};

} // namespace

GoCollectionObtainPointButton::GoCollectionObtainPointButton() : BaseButton(ButtonTypeE.as(type).sized(225, 63).labelled(GoThere, 24))
{
    at(GoLabel, label_)->style.colour = Parchment;
}

void KeyCutCollectionInfoPage::init()
{
    add(at(TabbedPage::Frame, scale9(TabbedPage::FrameSkin)));
    picture_ = add(at(Picture.x, Picture.y, make<KeycutPicture>(Picture.width, Picture.height, Lock)));
    number_ = add(label(Number, 40, Palette::Text, "#00", Align::Left));
    name_ = add(label(Name, 24, Palette::Text, "-", Align::Left));
    description_ = add(label(Description, 24, 0xB6B5B3, "-", Align::Left));

    add(at(Board, image("img_keycut_place")));
    add(label(Where, 24, 0xCFA972, WhereTheyAreFound(), Align::Left));
    // Fetched from the button registry by its type, which therefore has to be registered before
    // this page is built.
    add(at(GoPlace, buttons().getButton(GoCollectionObtainPointButton::type)))->disable();
    pageText_ = add(label(PageText, 20, Parchment, "0 / 50"));
    addArrows();
}

void KeyCutCollectionInfoPage::addArrows()
{
    previous_ = add(at(PreviousPlace, make<BaseButton>(Arrow.as(PreviousButton))));
    previous_->button_click.on(this, [this] { turn(-1); });
    next_ = add(at(NextPlace, make<BaseButton>(Arrow.as(NextButton))));
    // Mirrors the arrow in its place. A negative scale alone would flip it to the left of
    // NextPlace; with the pivot at its right edge it still covers the span from NextPlace to the
    // right.
    next_->pivotX = next_->width();
    next_->scaleX = -1;
    next_->button_click.on(this, [this] { turn(1); });
    enableArrows(false);
}

void KeyCutCollectionInfoPage::setData(Ref<MenuPageData> data)
{
    BaseMenuPage::setData(std::move(data));
    // Taken anew with each `setData`; `page_` is an index into this list.
    keycuts_ = KeycutWorker::getKeycuts();
    if (!data_ || !data_->collectKeyCutData) return;
    // By its code, as a blank row in the sheet would put its `index` past its place.
    const auto found = std::ranges::find(keycuts_, data_->collectKeyCutData->code, &KeycutModel::code);
    // If the code is not in the list, this is the size of the list and nothing is shown.
    page_ = int(found - keycuts_.begin());
    if (found != keycuts_.end()) show(*found);
}

void KeyCutCollectionInfoPage::turn(int step)
{
    // The cast makes one test do for both ends: from page 0 a step of -1 becomes a huge number,
    // and from page 49 of 50 a step of 1 gives 50. Neither is below the size, so the pages do not
    // wrap around.
    if (size_t(page_ + step) < keycuts_.size()) show(keycuts_[page_ += step]);
}

void KeyCutCollectionInfoPage::show(const KeycutModel& keycut)
{
    // The title holds two texts: "A_B" puts "A" in the number and "B" in the name. Without an
    // underscore the name is empty, as it is in Japanese.
    const auto title = engine::split(keycut.title, "_");
    number_->text(title[0]);
    name_->text(title.size() > 1 && gameInfo().language != "ja" ? title[1] : "");
    description_->text(keycut.info);
    // `page_` counts from 0, so the first of 50 reads "1/50". It must be set before `show` is
    // called.
    pageText_->text(concat(page_ + 1, "/", keycuts_.size()));

    const bool locked = !isCollected(keycut.code);
    // Runs after `show` may have returned, so it keeps its own copy of `locked`.
    const auto arrived = [this, locked](Texture picture) {
        picture_->show(std::move(picture), locked);
        enableArrows(true);
    };
    // Must come before the request: if the picture were answered at once, turning the arrows off
    // afterwards would leave them off.
    enableArrows(false);
    // A collected keycut loads the picture with "_2" added to its name, a locked one the plain
    // picture.
    resources().getKeycutTexutre(locked ? keycut.resource : keycut.resource + "_2", {this, arrived});
}

void KeyCutCollectionInfoPage::enableArrows(bool on)
{
    for (const auto& arrow : {previous_, next_}) on ? arrow->able() : arrow->disable();
}
