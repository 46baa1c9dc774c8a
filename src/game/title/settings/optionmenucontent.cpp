/*
 * Lays out panels with a labelled switch and carries the switches' states to and from GameInfo. A
 * page's constructor sets each switch from GameInfo, isChangeOption() compares the two again, and
 * setOptionData() writes the switches back. Between these the player's choices live in the
 * switches alone. Neither page saves to the device; the caller has to do that after
 * setOptionData().
 */
#include "game/title/settings/optionmenucontent.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"

namespace {

constexpr PopupText MusicLabel{30}, EffectsLabel{31}, VibrationLabel{32}, NotificationsLabel{34}, ScreenSizeLabel{35}, SubtitlesLabel{36},
    MovieSoundLabel{37};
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
    // The pivot puts the dot's left edge at the box's left and its middle at the box's centre. The
    // text then starts DotWidth further right and is narrower by as much, so both stay inside the
    // box.
    add(at(box.x, box.centre().y, image("common_dot2")))->alignPivot(0, 0.5);
    const TextStyle style{.width = box.width - DotWidth, .height = box.height, .size = 26, .colour = Palette::Cream, .align = Align::Left};
    add(at(box.x + DotWidth, box.y, make<Text>(style, text)));
}

Ref<OptionToggle> OptionMenuContent::addOption(PopupText label, const char* icon, bool on, const OptionToggle::Look& look)
{
    // The running count gives the place: 0 and 1 fill the left column, 2 and 3 the right one. The
    // third option, count 2, lands in column 1, row 0, at x 29 + 391 = 420 and y 183; the fourth
    // is below it at y 398.
    const auto [column, row] = std::div(optionCount_++, Rows);
    const double x = FirstPanel.x + column * (FirstPanel.width + PanelGap), y = FirstPanel.y + row * (FirstPanel.height + PanelGap);
    add(at(x, y, scale9(Skins::Inset, FirstPanel.width, FirstPanel.height)));
    addLabel({x + Label.x, y + Label.y, Label.width, Label.height}, label());
    add(at(x + IconCentre.x, y + IconCentre.y, centred(image(icon))));
    const auto toggle = add(at(x + TogglePlace.x, y + TogglePlace.y, make<OptionToggle>(look)));
    // Replaces the state the switch was built with, so that it starts out equal to the setting.
    toggle->setState(on);
    return toggle;
}

GameOptionMenuContent::GameOptionMenuContent()
{
    const GameInfo& game = gameInfo();
    // The order of these calls decides the places: music above effects on the left, vibration
    // above push messages on the right.
    music_ = addOption(MusicLabel, "option_music", game.isBgmSound());
    effects_ = addOption(EffectsLabel, "option_sound", game.isEffectSound());
    vibration_ = addOption(VibrationLabel, "option_vibration", game.isVibration);
    push_ = addOption(NotificationsLabel, "option_push", game.isPushMessage);
}

bool GameOptionMenuContent::isChangeOption() const
{
    const GameInfo& game = gameInfo();
    // Compares with the settings as they are now, not with a copy from the opening. A switch
    // turned twice counts as unchanged, and after setOptionData() the answer is false again.
    return music_->isOn() != game.isBgmSound() || effects_->isOn() != game.isEffectSound() || vibration_->isOn() != game.isVibration
        || push_->isOn() != game.isPushMessage;
}

void GameOptionMenuContent::setOptionData() const
{
    GameInfo& game = gameInfo();
    // Must come before isPushMessage is overwritten below; after that the two would be equal and
    // the server would hear nothing.
    if (push_->isOn() != game.isPushMessage) api().changePushMessage(push_->isOn());
    game.isBgmSound(music_->isOn());
    game.isEffectSound(effects_->isOn());
    game.isVibration = vibration_->isOn();
    game.isPushMessage = push_->isOn(); // should the server refuse, its next profile puts that right
}

MovieOptionMenuContent::MovieOptionMenuContent()
{
    const GameInfo& game = gameInfo();
    // For this switch on means full size, so it wears its own pair of labels in place of on and
    // off.
    fullSize_ = addOption(ScreenSizeLabel, "option_size", game.isMovieFullSize, MovieToggle);
    captions_ = addOption(SubtitlesLabel, "option_captions", game.isViewCaption);
    sound_ = addOption(MovieSoundLabel, "option_sound", game.isMovieSound);
}

bool MovieOptionMenuContent::isChangeOption() const
{
    const GameInfo& game = gameInfo();
    return fullSize_->isOn() != game.isMovieFullSize || captions_->isOn() != game.isViewCaption || sound_->isOn() != game.isMovieSound;
}

void MovieOptionMenuContent::setOptionData() const
{
    GameInfo& game = gameInfo();
    // These three go into GameInfo alone; no server is told.
    game.isMovieFullSize = fullSize_->isOn();
    game.isViewCaption = captions_->isOn();
    game.isMovieSound = sound_->isOn();
}
