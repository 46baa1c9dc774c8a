#pragma once
#include "game/base/prelude.h"

namespace engine {
class SoundChannel;
}

// The game's music, one looping piece at a time, and its effects, each on a channel of its own. Sounds are named like their files;
// one that is not loaded is silence, and has no channel.
class GameSound : public Service<GameSound> {
public:
    using Channel = Ref<engine::SoundChannel>;
    static constexpr auto MAIN_BGM = "menu", READY_CHAPTER = "readyChapter", SOUND_CLICK = "Sound_00";
    static constexpr double forceVolume = 0.76; // scales every volume that is asked for

    GameSound();

    Channel playGameBgm(const std::string& name); // the piece that is playing just goes on
    void stopGameBgm();
    void gameBgmSoundVolume(double);     // at 0 the music runs on unheard
    void gameBgmSoundResume();           // after a movie or an advertisement it comes back softer than it began
    void gamePlayBgmSoundVolume(double); // of the piece that is playing only, unscaled and whatever the option says
    double bgmVolume() const { return bgmVolume_; }
    void bgmVolume(double); // from the next piece on

    Channel effectSound(const std::string& name, int loops = 1);
    double effVolume; // of the effects that start from now on

    // A second piece beside the game's music. While there is one, asking for another changes nothing.
    Channel playMenuOst(const std::string& name, double startTime = 0, int index = 0);
    void menuOstStop();
    void menuOstSoundVolume(double); // the piece that is playing takes it unscaled
    double menuOstVolume() const { return menuOstVolume_; }
    void menuOstVolume(double volume) { menuOstVolume_ = volume * forceVolume; }
    int ostIndex = 0; // what that piece was started with

    // Silence while the game is in the background, also of what starts there.
    void exitGame();
    void returnGame();

private:
    Channel bgm_, menuOst_;
    std::string bgmName_;
    bool isAway_ = false;
    double bgmVolume_ = 0, menuOstVolume_ = forceVolume;
};

inline void effectSound(const std::string& name, int loops = 1) { GameSound::getInstance().effectSound(name, loops); }
inline void playGameBgm(const std::string& name) { GameSound::getInstance().playGameBgm(name); }
inline void stopGameBgm() { GameSound::getInstance().stopGameBgm(); }
inline void gameBgmSoundVolume(double volume) { GameSound::getInstance().gameBgmSoundVolume(volume); }
inline void gameBgmSoundResume() { GameSound::getInstance().gameBgmSoundResume(); }
