#pragma once

// What the top bar shows.
enum class TopBarLayout {
    InfoPanel,   // the player, the counters, mail and settings: the home page
    StatusPanel, // back button, title and counters; so do the next two
    StoryMap,
    StartChapter,
    Making, // nothing
    Intro,  // nothing
    Camera, // only help, in the lower right corner
};

// What stands and sounds around one page of the menu.
struct PageLayout {
    static constexpr int NO_BACKGROUND = -1, HOME_BACKGROUND = 0, BONUSMODE_BACKGROUND = 1;
    static constexpr int KEEP_MODE = 0;

    int page;          // of `MenuPageInfo`
    int background;    // one of the above; or the page's own id, if it depends on the chosen chapter or game, or the page draws it
    const char* music; // none leaves playing what is
    TopBarLayout topBar;
    int statusPanelMode;
    bool helpVisible;
    int helpTutorial = 0; // the system tutorial that explains it
};

const PageLayout& pageLayout(int page);
