#pragma once
#include "game/base/scenes.h"

class BaseBonusGame;
struct Reply;

// A bonus game from the server's leave to begin it to the report of its end. Whatever its type, the game is a team battle.
class BonusGameScene : public IScene {
public:
    void init() override;
    void start(const SceneChangeParams&) override;
    int currentSceneId() const override { return 0; }
    void backKeyPress() override { gameStop(); }
    void gameStop() override;
    void resume() override;
    void remove() override;

private:
    bool onLadder() const;
    void askToStart();
    void startAnswered(const Reply&, const Json& battleData);
    void refuse(const Reply&);
    void loadPvpTextures();
    void runGame();
    void frame();
    void endServerConnect(Json report);
    void endAnswered(const Reply&);

    int bonusGameType_ = 0;
    Ref<BaseBonusGame> game_;
    std::string gameToken_;
    double startTime_ = 0; // seconds on the server's clock
    double lastFrame_ = 0;
};
