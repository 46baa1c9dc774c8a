#pragma once
#include "game/base/factory.h"
#include "game/base/scenes.h"
#include "game/chapter/baseinvestgame.h"

// Makes a game by the number of its chapter (`BonusGameInfo::IG_RUSH` and the like). None has been added.
class InvestGameFactory : public Factory<BaseInvestGame> {
public:
    Ref<BaseInvestGame> getBonusGame(int gameType) const { return knows(gameType) ? create(gameType) : nullptr; }
};

// The place for a small game inside a chapter. Nothing leads here, and it stays empty until somebody calls `startGame`.
class InvestGameScene : public IScene {
public:
    InvestGameFactory factory;
    int bonusGameType = 0;

    void init() override { }
    int currentSceneId() const override { return 0; }
    void backKeyPress() override { gameStop(); }
    void gameStop() override;
    void resume() override;
    void remove() override;

    void startGame(int gameType); // behind the loading banner, which stays if there is no such game

private:
    void downloaded();
    void onGameStartComplete();
    void update(double seconds);
    void endServerConnect(const UserDataServer::ChapterEnd&);

    Ref<BaseInvestGame> game_;
};
