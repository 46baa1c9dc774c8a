#pragma once
#include "game/guide/texts.h"
#include "game/title/settings/optiontoggle.h"
#include "game/ui/menupagecontent.h"

// What stands beneath a tab of the settings. It belongs at the top left corner of their frame.
class OptionMenuContent : public MenuPageContent {
protected:
    // A label with a dot before it, centred in the height of its box.
    void addLabel(Rect box, const std::string& text);
    // The next of up to four panels, which fill the left column first.
    Ref<OptionToggle> addOption(PopupText label, const char* icon, bool on, const OptionToggle::Look& = OnOffToggle);

private:
    int optionCount_ = 0;
};

// Music, effects, vibration and push messages. A switch changes nothing until `setOptionData` writes them all into `GameInfo`.
class GameOptionMenuContent : public OptionMenuContent {
public:
    GameOptionMenuContent();
    bool isChangeOption() const;
    void setOptionData() const; // also tells the server if push messages have been switched

private:
    Ref<OptionToggle> music_, effects_, vibration_, push_;
};

// The same for the size, the subtitles and the sound of movies.
class MovieOptionMenuContent : public OptionMenuContent {
public:
    MovieOptionMenuContent();
    bool isChangeOption() const;
    void setOptionData() const;

private:
    Ref<OptionToggle> fullSize_, captions_, sound_;
};
