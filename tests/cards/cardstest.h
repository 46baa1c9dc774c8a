#pragma once
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "tests/ui/uitest.h"

inline Card cardOf(int charInfoId, int level = 1, int enchant = 0, StatData stats = {})
{
    const Card card = make<CharData>();
    card->charInfoDataId = charInfoId;
    card->level(level);
    card->enchant(enchant);
    card->statData = stats;
    return card;
}

inline Item itemOf(StatData stats)
{
    const Item item = make<ItemInvenData>();
    item->statData = stats;
    return item;
}

// The game's pictures and texts, with three characters: 0 is an S that can become SSS, 1 an SSS, and 2 has no picture.
class CardsTest : public UiTest {
protected:
    explicit CardsTest(const char* language = "en") : UiTest(language)
    {
        installSheet("Char", {"0,char_01,Ann,0,0,1,3,5", "1,char_02,Bo,1,1,4,5,5", "2,nobody,Cy,2,2,0,0,0"});
        MenuUIEvent::getInstance().select_desc_panel.on(this, [this](const MenuDescriptionRequest& asked) { tooltips_.push_back(asked); });
    }

    // The tooltip that a tap on it asks for, as "text @ x,y side"; "none" if it asks for none.
    std::string tooltipOf(const DisplayObject& widget)
    {
        tooltips_.clear();
        tap(widget);
        return tooltips_.empty() ? "none" : concat(tooltips_[0].desc, " @ ", tooltips_[0].fX, ",", tooltips_[0].fY, " ", tooltips_[0].dir);
    }

    // The image in it that shows that picture, or none.
    static Ref<Image> pictureIn(const Ref<DisplayObject>& view, const std::string& name)
    {
        for (const auto& image : allOf<Image>(view))
            if (image->texture == texture(name)) return image;
        return nullptr;
    }

private:
    std::vector<MenuDescriptionRequest> tooltips_;
};
