#include "game/title/settings/optionmenucontent.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"

namespace {

constexpr double DotWidth = 28;
constexpr int Rows = 2;
constexpr Rect FirstPanel{29, 183, 376, 200};
constexpr double PanelGap = 15;
// Within a panel.
constexpr Rect Label{26, 24, 324, 44};
constexpr Point IconCentre{90, 130}, TogglePlace{176, 100};

} // namespace

void OptionMenuContent::addLabel(Rect box, const std::string& text)
{
    add(at(box.x, box.centre().y, image("common_dot2")))->alignPivot(0, 0.5);
    const TextStyle style{.width = box.width - DotWidth, .height = box.height, .size = 26, .colour = Palette::Cream, .align = Align::Left};
    add(at(box.x + DotWidth, box.y, make<Text>(style, text)));
}

Ref<OptionToggle> OptionMenuContent::addOption(int label, const char* icon, bool on, const OptionToggle::Look& look)
{
    const auto [column, row] = std::div(optionCount_++, Rows);
    const double x = FirstPanel.x + column * (FirstPanel.width + PanelGap), y = FirstPanel.y + row * (FirstPanel.height + PanelGap);
    add(at(x, y, scale9(Skins::Inset, FirstPanel.width, FirstPanel.height)));
    addLabel({x + Label.x, y + Label.y, Label.width, Label.height}, popupText(label));
    add(at(x + IconCentre.x, y + IconCentre.y, centred(image(icon))));
    const auto toggle = add(at(x + TogglePlace.x, y + TogglePlace.y, make<OptionToggle>(look)));
    toggle->setState(on);
    return toggle;
}

GameOptionMenuContent::GameOptionMenuContent()
{
    const GameInfo& game = gameInfo();
    music_ = addOption(30, "option_music", game.isBgmSound());
    effects_ = addOption(31, "option_sound", game.isEffectSound());
    vibration_ = addOption(32, "option_vibration", game.isVibration);
    push_ = addOption(34, "option_push", game.isPushMessage);
}

bool GameOptionMenuContent::isChangeOption() const
{
    const GameInfo& game = gameInfo();
    return music_->isOn() != game.isBgmSound() || effects_->isOn() != game.isEffectSound() || vibration_->isOn() != game.isVibration
        || push_->isOn() != game.isPushMessage;
}

void GameOptionMenuContent::setOptionData() const
{
    GameInfo& game = gameInfo();
    if (push_->isOn() != game.isPushMessage) api().changePushMessage(push_->isOn());
    game.isBgmSound(music_->isOn());
    game.isEffectSound(effects_->isOn());
    game.isVibration = vibration_->isOn();
    game.isPushMessage = push_->isOn(); // should the server refuse, its next profile puts that right
}

MovieOptionMenuContent::MovieOptionMenuContent()
{
    const GameInfo& game = gameInfo();
    fullSize_ = addOption(35, "option_size", game.isMovieFullSize, MovieToggle);
    captions_ = addOption(36, "option_captions", game.isViewCaption);
    sound_ = addOption(37, "option_sound", game.isMovieSound);
}

bool MovieOptionMenuContent::isChangeOption() const
{
    const GameInfo& game = gameInfo();
    return fullSize_->isOn() != game.isMovieFullSize || captions_->isOn() != game.isViewCaption || sound_->isOn() != game.isMovieSound;
}

void MovieOptionMenuContent::setOptionData() const
{
    GameInfo& game = gameInfo();
    game.isMovieFullSize = fullSize_->isOn();
    game.isViewCaption = captions_->isOn();
    game.isMovieSound = sound_->isOn();
}
