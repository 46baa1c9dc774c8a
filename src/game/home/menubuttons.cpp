/*
 * Describes the looks of the buttons in the menu's bars and enters them in the button registry.
 * The looks are constants derived from one another, so a change to a base reaches those built on
 * it. Some are registered as a bare look, others with a function that builds the button from a
 * class which adjusts the base layout. The story and ghost buttons also carry a sign that follows
 * the state of the player's run from frame to frame.
 */
#include "game/home/menubuttons.h"
#include "game/guide/texts.h"
#include "game/home/advideobutton.h"
#include "game/menu/backmenubutton.h"
#include "game/player/chapterrun.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr MenuText RecallDone{350}, CollectionLabel{359};
constexpr ButtonText TeamLabel{70}, MissionsLabel{127}, FriendsLabel{128}, ShopLabel{129};

using namespace ButtonType;
using enum NewMark;

constexpr ButtonLook TopButton{.skin = {"menu_btn_top_02"}};
constexpr ButtonLook HelpButton{.type = MENU_HELP_BUTTON, .skin = {"btn_main_help"}, .sound = "Sound_03"};
constexpr auto MailButton = TopButton.as(MAIL_BUTTON).withIcon("menu_icon_mail").marked(bMailButton);
constexpr auto OptionButton = TopButton.as(OPTION_BUTTON).withIcon("menu_icon_set");

constexpr auto ManagerButton = ButtonTypeA.as(MANAGER_BUTTON).skinned({"menu_btn_main_circle1"}).marked(bManageButton);
constexpr auto CollectionButton = ButtonTypeA.as(COLLECTION_BUTTON).skinned({"menu_btn_main_circle2"}).marked(bCollectionButton);
constexpr auto StoryBookButton = ButtonTypeA.as(STORYBOOK_BUTTON).skinned({"menu_btn_main_circle3"}).marked(bStoryBookButton);
constexpr auto FriendButton = ButtonTypeA.as(FRIEND_BUTTON).skinned({"menu_btn_main_circle4"}).marked(bFriendButton);
constexpr auto ShopButton = ButtonTypeA.as(SHOP_BUTTON).skinned({"menu_btn_main_circle5"}).marked(bShopButton);

// The ghost, camera and story buttons derive from this look and take over its mark and the
// switched-off `markPulses`. The ranking button starts from `ButtonTypeB` again, so a change here
// doesn't reach it.
constexpr auto StoryMode = ButtonTypeB.marked(bStoryMode).with(&ButtonLook::markPulses, false);
constexpr auto GhostButton = StoryMode.as(GHOST_BUTTON).skinned({"menu_btn_camera_mode"});
constexpr auto CameraButton = GhostButton.as(CAMERA_BUTTON).withIcon("kr_txt_camera");
constexpr auto StoryStanceButton = StoryMode.as(STORY_STANCE_BUTTON).skinned({"menu_btn_story_mode"}).withIcon("kr_txt_storymode");
constexpr auto BonusStanceButton =
    ButtonTypeB.as(BONUS_STANCE_BUTTON).skinned({"menu_btn_rank_mode"}).withIcon("kr_txt_rankingmode").marked(bBonusMode);

constexpr double CaptionSize = 19, CaptionHeight = 30, CaptionMargin = 7, CaptionBottom = 2;
// Measured from the button's own corner: the y of -7 lets the mail badge stand out above the top
// edge.
constexpr Point MailMarkPlace{47, -7}, WideMarkPlace{187, 45};
constexpr Point RecallCaptionCentre{124, -2}, RecallDecoCentre{100, 60};
constexpr double RecallIconGap = 6;
constexpr int BlinkFrames = 11;
const TextStyle RecallWords{.size = 22, .colour = Palette::Lamp};

// A medallion above its name.
class RoundButton : public BaseButton {
public:
    RoundButton(const ButtonLook& look, const std::string& caption) : BaseButton(look)
    {
        label_->style.size = CaptionSize;
        label_->style.colour = Palette::White;
        setText(caption);
    }

private:
    void layOut() override
    {
        BaseButton::layOut();
        // Comes after the base layout, which would otherwise have the last word on the label. A
        // button 100 wide and 120 high gets its caption at x 7, y 120 - 2 - 30 = 88, with a width
        // of 100 - 14 = 86.
        at(Rect{CaptionMargin, height() - CaptionBottom - CaptionHeight, width() - 2 * CaptionMargin, CaptionHeight}, label_);
    }
};

// Wears its badge on its edge, clear of what it shows.
class EdgeMarkButton : public BaseButton {
public:
    // While the base constructor runs, a virtual call can't reach this class's `layOut`, and
    // `markPlace_` isn't set yet. The layout is therefore done here, once both are ready. The
    // qualified name says that exactly this version is meant.
    EdgeMarkButton(const ButtonLook& look, Point markPlace) : BaseButton(look), markPlace_(markPlace) { EdgeMarkButton::layOut(); }

private:
    void layOut() override
    {
        BaseButton::layOut();
        // Without a badge image the base layout stands as it is.
        if (markImage_) at(markPlace_, markImage_);
    }

    const Point markPlace_;
};

// Words after a blinking icon.
class StoryButtonRecallDeco : public Container {
public:
    // The icon is added in the initialiser list, so the body can already measure it to place the
    // words.
    StoryButtonRecallDeco() : icon_(add(image("icon_recall")))
    {
        // The pivot at the left edge and half the height keeps the words one gap away from the
        // icon and level with its middle, however long the translated text is.
        add(at(icon_->width() + RecallIconGap, icon_->height() / 2, make<Text>(RecallWords, RecallDone())))->alignPivot(0, 0.5);
        onFrame({this, &StoryButtonRecallDeco::blink});
    }

private:
    // Integer division cuts the count into phases of 11 frames: 1 to 10 give 0 and show the icon,
    // 11 to 21 give 1 and hide it, 22 to 32 give 2 and show it again.
    void blink() { icon_->visible = ++frames_ / BlinkFrames % 2 == 0; }

    const Ref<Image> icon_;
    int frames_ = 0;
};

Ref<BaseButton> wideButton(const ButtonLook& look) { return make<EdgeMarkButton>(look, WideMarkPlace); }

// The sign shows while a recall waits to be collected.
Ref<BaseButton> recallButton(const ButtonLook& look, Ref<DisplayObject> sign, Point signCentre)
{
    const auto button = wideButton(look);
    // Holds a plain reference, not a `Ref`: the listener hangs on the sign itself, and a counted
    // reference would make the sign keep itself alive. The default argument lets the same lambda
    // serve as a frame listener and be called directly below.
    const auto follow = [&sign = *sign](double = 0) { sign.visible = run().hasEndedRecall; };
    button->add(at(signCentre, centred(sign)))->onFrame({sign.get(), follow});
    // Sets the sign before the first frame, so it doesn't flash up when no recall has ended.
    follow();
    return button;
}

} // namespace

void registerMenuButtons()
{
    // These need no layout of their own, so the look alone is enough.
    for (const ButtonLook& look : {BackMenuButton, HelpButton, OptionButton}) buttons().add(look);
    buttons().add(MAIL_BUTTON, [] { return make<EdgeMarkButton>(MailButton, MailMarkPlace); });

    buttons().add(MANAGER_BUTTON, [] { return make<RoundButton>(ManagerButton, TeamLabel()); });
    buttons().add(COLLECTION_BUTTON, [] { return make<RoundButton>(CollectionButton, CollectionLabel()); });
    buttons().add(STORYBOOK_BUTTON, [] { return make<RoundButton>(StoryBookButton, MissionsLabel()); });
    buttons().add(FRIEND_BUTTON, [] { return make<RoundButton>(FriendButton, FriendsLabel()); });
    buttons().add(SHOP_BUTTON, [] { return make<RoundButton>(ShopButton, ShopLabel()); });

    buttons().add(CAMERA_BUTTON, [] { return wideButton(CameraButton); });
    buttons().add(BONUS_STANCE_BUTTON, [] { return wideButton(BonusStanceButton); });
    // The sign is made inside the function, so each button built gets one of its own to attach and
    // to drive.
    buttons().add(STORY_STANCE_BUTTON, [] { return recallButton(StoryStanceButton, image("txt_recall_complete"), RecallCaptionCentre); });
    buttons().add(GHOST_BUTTON, [] { return recallButton(GhostButton, make<StoryButtonRecallDeco>(), RecallDecoCentre); });
    buttons().add<AdVideoButton>();
}
