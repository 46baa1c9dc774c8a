/*
 * Plays a draw's reveal from a single frame counter. `setChar` or `setItem` turns the draw into
 * results that wait off the screen, and `play` starts the motion and sets `frame_` below zero.
 * `step` counts up, and from zero on it lets the results land in turn. The buttons exist from the
 * start, transparent, until `bringButtons` slides them in.
 */
#include "game/shop/reveal/revealpopup.h"
#include "engine/core/scheduler.h"
#include "game/base/gameinfo.h"
#include "game/cards/chardisplays.h"
#include "game/cards/itemslot.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/resources/pictures.h"
#include "game/shop/reveal/onemorechancebutton.h"
#include "game/shop/reveal/shopgachacharcontainer.h"
#include "game/ui/buttonmanager.h"
#include <numbers>

namespace {

constexpr double Darkness = 0.7, GradientHeight = 400;
constexpr Point ItemSize{ItemSlot::Width, 160}; // with its name
constexpr double ButtonStep = 320, ButtonSeconds = 0.3;
constexpr double GloryScaleByGrade = 0.05, GloryTurn = 0.9, GlorySeconds = 0.8;

// The frames in which the results set out. The eleventh keeps the player waiting.
constexpr int AppearFrames[] = {0, 3, 6, 9, 12, 15, 18, 21, 24, 27, 36};

Ref<Image> floorOf(RevealLook::Floor kind)
{
    constexpr double Width = GameInfo::GAME_WIDTH, Height = GameInfo::GAME_HEIGHT;
    if (kind == RevealLook::Strip) {
        const auto strip = image("txt_bg");
        return at({0, Height - strip->height(), Width, strip->height()}, strip);
    }
    // A half turn about its upper left corner, which lies on the screen's lower right one, makes
    // the gradient cover the lowest 400 across the full width, upside down.
    const auto gradient = at({Width, Height, Width, GradientHeight}, image("common_bg_gradient"));
    gradient->rotation = std::numbers::pi;
    return gradient;
}

} // namespace

void RevealPopup::init()
{
    add(darkSheet(Darkness));
    add(sized(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, untouchable(image("shop_gloom"))));
    if (look_.floor != RevealLook::Bare) add(untouchable(floorOf(look_.floor)));
    addButton(make<BaseButton>(OKButton), look_.buttons.okX);
    buttons_.back()->touchable = look_.okAtOnce;
}

void RevealPopup::offerOneMore(const ShopData& draw, const std::string& shopKey)
{
    const auto button = make<OneMoreChanceButton>();
    button->setItemIndex(draw.priceType, shopKey.empty() ? repeatPrice(draw.priceValue()) : draw.priceValue(), draw.id);
    addButton(button, look_.buttons.okX - ButtonStep);
}

void RevealPopup::addButton(const Ref<BaseButton>& button, double x)
{
    add(at(x, look_.buttons.fromY, untouchable(button)))->alpha = 0;
    button->button_click.on(this, &RevealPopup::pressed);
    buttons_.push_back(button);
}

void RevealPopup::setChar(const std::vector<Card>& cards, bool isDemon)
{
    for (const Card& card : cards) {
        if (!card || !hasPlace()) continue;
        const auto framed = make<ShopGachaCharContainer>(card);
        place({framed, framed->charSlot, card->grade()}, ShopGachaCharContainer::Size);
        if (look_.landing != RevealLook::DropsOnItself) continue;
        // The copy stands at its own size with no pivot, so it takes the corner as it is. It stays
        // off the screen until `land` puts it beneath the falling card.
        const auto copy = at(look_.places.front(), make<ShopGachaCharContainer>(card));
        copy->charSlot->bSlotEffect(false);
        copy_ = copy;
    }
    play(isDemon);
}

void RevealPopup::setItem(const std::vector<Item>& items)
{
    for (const Item& item : items) {
        if (!item || !hasPlace()) continue;
        const auto slot = itemSlot(item);
        place({slot, slot, item->grade()}, ItemSize);
    }
    play(false);
}

void RevealPopup::place(Result result, Point size)
{
    const Point pivot = look_.landing == RevealLook::FadesInFromCorner ? Point{} : Point{size.x / 2, size.y / 2};
    // The index is the number of results so far, so a skipped gap leaves no hole in the layout.
    // Adding the pivot brings the corner back to its place at scale 1: a card of 190 by 290 for
    // 539, 126 is put at 634, 271.
    Container& view = *at(look_.places[results_.size()] + pivot, untouchable(result.view));
    view.pivotX = pivot.x;
    view.pivotY = pivot.y;
    view.scale(2);
    view.alpha = look_.landing == RevealLook::Drops || look_.landing == RevealLook::DropsOnItself;
    result.slot->bSlotEffect(false);
    results_.push_back(std::move(result));
}

// One result waits for the motion's end; eleven come out of its burst.
void RevealPopup::play(bool isDemon)
{
    const auto motion = add(make<GetShopItemMotion>(look_.motion, isDemon));
    if (look_.sound) motion->soundName = look_.sound;
    // `step` adds one before it compares, so a start of -83 reaches zero on the 83rd step, and an
    // eleventh result sets out 36 steps later, on the 119th.
    frame_ = -(isSingle() ? look_.motion.length() : GetShopItemMotion::ChangeRow);
    onFrame({this, &RevealPopup::step});
}

void RevealPopup::step()
{
    ++frame_;
    // `hasPlace` keeps the results within the look's places, so a look may have eleven at most,
    // one for each entry of `AppearFrames`.
    for (size_t index = 0; index < results_.size(); ++index)
        if (frame_ == AppearFrames[index]) land(index);

    // With many results the last to land brings the buttons. An empty draw has none to land, so
    // they come at zero, or the player would be left without them.
    if (frame_ == 0 && (results_.empty() || isSingle())) bringButtons();
    if (frame_ == 0 && look_.leadsTutorial) forcedTutorial().advance();
    // One frame after the last has set out, while it is still landing: frame 37 for eleven
    // results, frame 1 for one.
    if (look_.sparkles && !results_.empty() && frame_ == AppearFrames[results_.size() - 1] + 1)
        for (const Result& result : results_) result.slot->bSlotEffect(true);
}

void RevealPopup::land(size_t index)
{
    if (isSingle()) addGlory(results_[index]);
    if (copy_) add(copy_);
    Container& view = *add(results_[index].view);
    const bool lastOfMany = !isSingle() && index + 1 == results_.size();
    const auto landed = [this, lastOfMany] {
        discard(copy_);
        if (lastOfMany) bringButtons();
    };
    tween(view, look_.landingSeconds, {{view.scaleX, look_.endScale}, {view.scaleY, look_.endScale}, {view.alpha, 1}},
          {.done = {this, landed}});
}

// A circle of light in the colour of its grade, the wider the higher that is.
void RevealPopup::addGlory(const Result& result)
{
    // The clamp keeps the grade within the palette's range. A grade of 2 gives a reach of 1.1, so
    // the circle shrinks from 2.2 to 1.1.
    const int grade = std::clamp(result.grade, CharInfo::C_GRADE, CharInfo::SSS_GRADE);
    const double reach = 1 + grade * GloryScaleByGrade;
    // OK was added first, in `init`, so the circle goes beneath the buttons and beneath the
    // result, which `land` adds afterwards.
    Image& glory = *addAt(indexOf(buttons_.front().get()), at(result.view->x, result.view->y, untouchable(centred(image("shop_glory")))));
    glory.colour = Palette::Grade[grade];
    glory.blend = engine::Blend::Add;
    glory.scale(2 * reach);
    tween(glory, GlorySeconds, {{glory.scaleX, reach}, {glory.scaleY, reach}, {glory.rotation, GloryTurn}}, {.ease = Ease::Out});
}

void RevealPopup::bringButtons()
{
    for (const auto& held : buttons_) {
        BaseButton* const button = held.get();
        tween(*button, ButtonSeconds, {{button->y, look_.buttons.toY}, {button->alpha, 1}},
              {.done = {button, [button] { button->touchable = true; }}});
    }
}

// It closes first, so that the question about one more is the dialog that the back key reaches.
void RevealPopup::pressed(const ButtonClickData& click)
{
    close();
    sendClick(click);
    if (look_.leadsTutorial) forcedTutorial().advance();
}
