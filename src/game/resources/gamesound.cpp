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
    if (const auto last = std::exchange(channel, nullptr)) last->stop();
}

double usualEffectVolume() { return gameInfo().isEffectSound() ? GameSound::forceVolume : 0; }

} // namespace

GameSound::GameSound() : effVolume(usualEffectVolume())
{
    gameBgmSoundVolume(1);
    gameInfo().bgmSoundChanged.on(this, [this] { gameBgmSoundVolume(1); });
    gameInfo().effectSoundChanged.on(this, [this](bool on) { effVolume = on ? 1 : 0; });
}

GameSound::Channel GameSound::playGameBgm(const std::string& name)
{
    if (bgm_ && bgmName_ == name) return bgm_;
    stopGameBgm();
    bgmName_ = name;
    return bgm_ = resources().assets.playSound(name, 0, Endlessly, bgmVolume_);
}

void GameSound::stopGameBgm() { stop(bgm_); }

void GameSound::gameBgmSoundVolume(double volume)
{
    bgmVolume_ = gameInfo().isBgmSound() ? volume * forceVolume : 0;
    setVolume(bgm_, bgmVolume_);
}

void GameSound::gameBgmSoundResume() { gameBgmSoundVolume(forceVolume * forceVolume); }

GameSound::Channel GameSound::effectSound(const std::string& name, int loops)
{
    logDebug("GameSound", name);
    return resources().assets.playSound(name, 0, loops, effVolume);
}

GameSound::Channel GameSound::playMenuOst(const std::string& name, double startTime)
{
    if (!menuOst_) menuOst_ = resources().assets.playSound(name, startTime, Endlessly, forceVolume);
    return menuOst_;
}

void GameSound::menuOstStop() { stop(menuOst_); }

void GameSound::exitGame()
{
    effVolume = 0;
    setVolume(menuOst_, 0);
    setVolume(bgm_, 0);
}

void GameSound::returnGame()
{
    effVolume = usualEffectVolume();
    setVolume(menuOst_, forceVolume);
    setVolume(bgm_, bgmVolume_);
}
