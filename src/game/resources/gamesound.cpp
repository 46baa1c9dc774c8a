/*
 * Plays the looping music, a second piece beside it and the sound effects, and keeps their
 * volumes. The stored volumes apply to whatever starts next, while separate calls change a channel
 * that is already playing. Going to the background silences the channels of both pieces but keeps
 * the music's stored volume, from which returnGame restores it.
 */
#include "game/resources/gamesound.h"
#include "game/base/gameinfo.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr int Endlessly = 999999;

void setVolume(const GameSound::Channel& channel, double volume)
{
    if (channel) channel->volume(volume);
}

void stop(GameSound::Channel& channel)
{
    // The field is emptied first, so the next request finds no channel and starts a new piece,
    // even one of the same name.
    if (const auto last = std::exchange(channel, nullptr)) last->stop();
}

double usualEffectVolume() { return gameInfo().isEffectSound() ? GameSound::forceVolume : 0; }

} // namespace

GameSound::GameSound() : effVolume(usualEffectVolume())
{
    // The stored music volume begins at 0; this call gives the first piece its real one, 0.76 if
    // the option is on.
    gameBgmSoundVolume(1);
    gameInfo().bgmSoundChanged.on(this, [this] { gameBgmSoundVolume(1); });
    gameInfo().effectSoundChanged.on(this, [this](bool on) { effVolume = on ? 1 : 0; });
}

GameSound::Channel GameSound::playGameBgm(const std::string& name)
{
    if (bgm_ && bgmName_ == name) return bgm_;
    stopGameBgm();
    logDebug("GameSound", name);
    bgmName_ = name;
    // A piece that starts while the game is away gets volume 0, and returnGame raises it to the
    // stored volume.
    return bgm_ = resources().assets.playSound(name, 0, Endlessly, isAway_ ? 0 : bgmVolume_);
}

void GameSound::stopGameBgm() { stop(bgm_); }

void GameSound::bgmVolume(double volume) { bgmVolume_ = gameInfo().isBgmSound() ? volume * forceVolume : 0; }

void GameSound::gamePlayBgmSoundVolume(double volume) { setVolume(bgm_, volume); }

void GameSound::gameBgmSoundVolume(double volume)
{
    bgmVolume(volume);
    // While the game is away the new volume is only stored, so a change of the option cannot make
    // the music heard in the background.
    if (!isAway_) gamePlayBgmSoundVolume(bgmVolume_);
}

// The factor is applied once more in bgmVolume: 0.76 * 0.76 * 0.76 is about 0.44, against 0.76 at
// the start.
void GameSound::gameBgmSoundResume() { gameBgmSoundVolume(forceVolume * forceVolume); }

GameSound::Channel GameSound::effectSound(const std::string& name, int loops)
{
    logDebug("GameSound", name);
    return resources().assets.playSound(name, 0, loops, effVolume);
}

GameSound::Channel GameSound::playMenuOst(const std::string& name, double startTime, int index)
{
    if (menuOst_) return menuOst_;
    ostIndex = index;
    return menuOst_ = resources().assets.playSound(name, startTime, Endlessly, menuOstVolume_);
}

void GameSound::menuOstSoundVolume(double volume)
{
    menuOstVolume(volume);
    setVolume(menuOst_, volume);
}

void GameSound::menuOstStop() { stop(menuOst_); }

void GameSound::exitGame()
{
    isAway_ = true;
    effVolume = 0;
    menuOstSoundVolume(0);
    gamePlayBgmSoundVolume(0);
}

void GameSound::returnGame()
{
    isAway_ = false;
    effVolume = usualEffectVolume();
    menuOstSoundVolume(forceVolume);
    gamePlayBgmSoundVolume(bgmVolume_);
}
