#pragma once
#include "game/base/scenes.h"

// What a bonus game has come to: the result page of its kind, or just a way home for a game that has none.
class BonusGameResultScene : public IScene {
public:
    void init() override { }
    void start(const SceneChangeParams&) override;
    int currentSceneId() const override { return 0; }
};
