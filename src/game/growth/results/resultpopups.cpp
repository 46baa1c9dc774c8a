/*
 * Shows how a level-up, an upgrade or an evolution came out. In a `ResultPopup`, `init` builds the
 * frame with a disabled OK and starts the opening timer; `setChar` or `setItem` must add the face
 * and the stat rows before that timer ends, when `opened` looks for them. After a success `opened`
 * starts the effects and the counting, `awaitRows` waits for its end, and a further delay enables
 * OK and emits `change`. A failure enables OK as soon as the opening is over. `EvolveSuccessPopup`
 * has no rows and does everything in its own `setChar`.
 */
#include "game/growth/results/resultpopups.h"
#include "engine/core/scheduler.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/itemslot.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"
#include <numbers>

namespace {

constexpr double Width = 1068, Height = 504;
constexpr Rect Header{11, 9, 1046, 72}, Divider{340, 108, 335, 1};
constexpr Point OkPlace{740, 392}, StageCentre{640, 360};
const TextStyle Name{.width = 290, .height = 34, .size = 24, .colour = Palette::Cream};
constexpr double LeftCentre = 176;

constexpr Skin CardPlate{"chapter_card_bg", {5, 5, 40, 40}}, LevelPlate{"login_main_id_bg", {20, 19, 580, 2}};
// Both are centred on `LeftCentre`: 94.5 + 163 / 2 and 76.5 + 199 / 2 each make 176. The card is
// scaled to a width of 151 and starts at 100.5, which leaves 6 of the plate on either side.
constexpr Rect CardPlateBox{94.5, 138, 163, 241}, LevelBox{76.5, 396, 199, 63};
constexpr Point CardPlace{100.5, 144}, CardRowsPlace{384, 112};
constexpr double CardScale = 151 / CharInfoSlot::Width, CardNameY = 98;

constexpr Rect ItemBox{76, 140, 200, 200}, ItemRowsPlate{378, 122, 664, 247};
constexpr Point ItemRowsPlace{414, 135};
constexpr double ItemRowsScale = 0.88, ItemNameY = 356;

constexpr double EvolvedScale = 1.45, EvolvedY = -10, EvolvedTitleY = 96, EvolvedOkY = 270;

constexpr double OpeningSeconds = 0.3, OkSeconds = 0.5, LightBackdrop = 0.7;
constexpr Point RaysSize{943, 936};
constexpr double RaysTurn = 0.01;                 // a frame
constexpr double GlowRest = 0.6, GlowPull = 0.05; // its alpha swings about the one as on a spring of the other's strength

Ref<Image> light(const std::string& name, double width, double height) { return untouchable(sized(width, height, centred(image(name)))); }

// They come to their size while they fade in.
void bringIn(Image& rays)
{
    const Rect own = rays.contentBounds();
    rays.alpha = 0;
    // The rays go from whatever scale the caller gave them to 943 x 936. The target is worked out
    // from the picture's own size: one 500 wide would end at a scale of 1.886.
    tween(rays, OpeningSeconds, {{rays.alpha, 1}, {rays.scaleX, RaysSize.x / own.width}, {rays.scaleY, RaysSize.y / own.height}});
}

void turn(Image& rays)
{
    // The angle is in radians, so a full turn takes about 628 frames.
    rays.onFrame({&rays, [&rays] { rays.rotation += RaysTurn; }});
}

void pulse(Image& glow)
{
    // The speed lives in the lambda between frames, hence `mutable`. It changes first and is then
    // added to the alpha: from 1 at rest, the speed becomes -0.02 and the alpha 0.98, then -0.039
    // and 0.941. Nothing damps it, so the glow keeps swinging between about 0.2 and 1.
    glow.onFrame({&glow, [&glow, speed = 0.]() mutable { glow.alpha += speed += (GlowRest - glow.alpha) * GlowPull; }});
}

} // namespace

void ResultPopup::init()
{
    // The order has to be that of the enum: Upgraded, Failed, LevelGained.
    constexpr const char* Titles[] = {"kr_txt_upgrade_success", "kr_txt_upgrade_fail", "kr_txt_levelup"}; // by outcome
    setBg(Width, Height);
    // The base's title bar gives way to the header picture, which has a version of its own for a
    // failure.
    titleBG_->visible = false;
    popupContainer_->add(at(Header, outcome_ == Failed ? image("img_upgrade_bg_2") : image("img_upgrade_bg_1")));
    popupContainer_->add(at(Header.centre(), centred(image(Titles[outcome_]))));
    const auto divider = popupContainer_->add(at(Divider, image("main_login_bg_1_line")));
    // A quarter turn makes the flat line, 335 x 1, run down from 108 to 443, between the face and
    // the rows.
    divider->rotation = std::numbers::pi / 2;
    divider->alpha = 0.4;
    ok_ = popupContainer_->add(at(OkPlace, make<BaseButton>(OKButton)));
    // Stays off until `opened` or `awaitRows` enables it, so that this button cannot cut the
    // counting short.
    ok_->touchable = false;
    ok_->button_click.on(this, &ResultPopup::close);
    engine::after(OpeningSeconds, {this, &ResultPopup::opened});
}

void ResultPopup::setChar(const Card& card, const StatData& before, int levelsGained)
{
    Container& frame = *popupContainer_;
    // Added before the plate and the face, so that it lies behind them.
    addGlow(CardPlateBox.centre(), 458, 425);
    frame.add(at(CardPlateBox, scale9(CardPlate)));
    const auto face = frame.add(at(CardPlace, charInfoSlot(card)));
    face->scale(CardScale);
    face->setLevelUpPop();
    face->removeMotion();
    frame.add(at(LeftCentre - Name.width / 2, CardNameY, make<Text>(Name, card->charInfo().charName)));
    addLevel(card->level(), levelsGained);
    // For a card the flag is false after a failure: the rows then show the old values without
    // arrows or gains, and `opened` never starts them.
    rows_ = frame.add(at(CardRowsPlace, make<SFStatusBarList>(before, card->statData, outcome_ != Failed)));
}

void ResultPopup::setItem(const Item& item, const StatData& before)
{
    Container& frame = *popupContainer_;
    addGlow(ItemBox.centre(), 476, 310);
    const auto face = frame.add(at(ItemBox.x, ItemBox.y, itemSlot(item)));
    face->scale(ItemBox.width / ItemSlot::Width);
    face->removeItemName();
    face->bSlotEffect(outcome_ == Upgraded);
    frame.add(at(LeftCentre - Name.width / 2, ItemNameY, make<Text>(Name, item->getItemData().itemName)));
    frame.add(at(ItemRowsPlate, scale9(Skins::Inset)));
    rows_ = frame.add(at(ItemRowsPlace, make<SFStatusBarList>(before, item->statData, true))); // an item's failure, too, has its arrows
    rows_->scale(ItemRowsScale);
    if (outcome_ == Upgraded) addRays();
}

void ResultPopup::addGlow(Point centre, double width, double height)
{
    // For other outcomes `glow_` stays null, which `opened` checks.
    if (outcome_ == Upgraded) glow_ = popupContainer_->add(at(centre, light("upgrade_card_eff", width, height)));
}

void ResultPopup::addLevel(int level, int gained)
{
    const auto line = make<Container>();
    const auto append = [&](const Ref<DisplayObject>& piece) {
        // Each piece starts 6 past the right edge of what the line holds so far: if that is 66,
        // the next begins at 72. Moving it up by half its height puts all pieces on one middle
        // line, whatever their heights.
        line->add(at(line->contentBounds().right() + 6, -piece->height() / 2, piece));
    };
    append(make<Text>(TextStyle{.size = 28, .colour = Palette::Amber}, concat(phrase(Phrases::Level), level)));
    // An upgrade that passes no gain shows the level alone.
    if (gained > 0) {
        append(image("stat_up_arrow"));
        append(make<Text>(TextStyle{.size = 26, .colour = 0x8FDC9B}, concat(gained)));
    }
    popupContainer_->add(at(LevelBox, scale9(LevelPlate)));
    popupContainer_->add(at(LevelBox.centre(), centred(line)));
}

void ResultPopup::addRays()
{
    addAt(indexOf(popupContainer_.get()), at(StageCentre, light("upgrade_success_ef_bg", 1280, 717)));
    // Inserting at the frame's own index pushes the frame up by one, so both pictures lie behind
    // it. The index is asked for again because the first insertion has moved it; the rays thus
    // come to lie over the light.
    rays_ = addAt(indexOf(popupContainer_.get()), at(StageCentre, light("bg_effect_line_2", 1064, 1052)));
    bringIn(*rays_);
    tween(*backImage_, OpeningSeconds, {{backImage_->alpha, LightBackdrop}});
}

void ResultPopup::opened()
{
    // Without rows there is nothing to count, so OK is enabled as after a failure, and `change` is
    // not emitted.
    if (outcome_ == Failed || !rows_) return ok_->btnEnable();
    if (glow_) pulse(*glow_);
    if (rays_) turn(*rays_);
    rows_->start();
    onFrame({&counting_, [this] { awaitRows(); }});
}

void ResultPopup::awaitRows()
{
    if (!rows_->isEndMotion()) return;
    // Stops the check in each frame; otherwise every further frame would start another timer and
    // emit `change` again.
    counting_.end();
    engine::after(OkSeconds, {this, [this] {
                                  ok_->btnEnable();
                                  change.emit();
                              }});
}

void EvolveSuccessPopup::setChar(const Card& card)
{
    const auto backdrop = add(darkSheet(0));
    tween(*backdrop, OpeningSeconds, {{backdrop->alpha, LightBackdrop}});
    const auto rays = add(at(StageCentre, untouchable(centred(image("chapter_box_effect_1")))));
    rays->scale(1.6);
    bringIn(*rays);

    const auto group = add(at(StageCentre, make<Container>()));
    group->scale(1.3);
    tween(*group, OpeningSeconds, {{group->scaleX, 1}, {group->scaleY, 1}});
    const auto face = group->add(at(0, EvolvedY, charInfoSlot(card)));
    // With the pivot in its middle the card is placed by its centre and grows evenly around it.
    std::tie(face->pivotX, face->pivotY) = std::pair(CharInfoSlot::Width / 2, CharInfoSlot::Height / 2);
    face->scale(EvolvedScale);
    const auto glow = group->add(at(0, EvolvedY, light("upgrade_card_eff", 650, 646)));
    const auto ok = group->add(at(0, EvolvedOkY, centred(make<BaseButton>(OKButton.sized(335, 95)))));
    ok->alpha = 0;
    // An alpha of 0 only hides the button, so its touch is switched off as well until the opening
    // is over.
    ok->touchable = false;
    ok->button_click.on(this, &EvolveSuccessPopup::close);

    const auto title = add(at(StageCentre.x, EvolvedTitleY, centred(image("txt_evolve_success"))));
    title->alpha = 0;
    tween(*title, OkSeconds, {{title->alpha, 1}});

    // The lambda holds references of its own, as these locals end with the function. OK can be
    // tapped from here on, while it is still fading in.
    engine::after(OpeningSeconds, {this, [rays, glow, ok] {
                                       turn(*rays);
                                       pulse(*glow);
                                       ok->btnEnable();
                                       tween(*ok, OkSeconds, {{ok->alpha, 1}});
                                   }});
}
