#pragma once
#include "game/base/display.h"
#include "game/guide/menurecords.h"
#include "game/resources/dynamictexturemanager.h"
#include <deque>

// The pages with which a screen explains itself. It takes every touch, and a tap turns the page once that is ready.
class TutorialBook : public Container {
public:
    TutorialBook(const std::vector<SystemTutorialModel>& pages, Callback<> read);

private:
    void drawPage();
    void showPicture(const std::string& name);
    void turn(const Touch&);

    std::deque<SystemTutorialModel> pages_; // those still to come
    const Callback<> read_;
    DynamicTextureManager pictures_{"tutorialBg/"};
    bool ready_ = false;
};
