#pragma once
#include "game/cards/itemdisplays.h"
#include "game/menu/basemenupage.h"

// What the pages of a character and of an item share: the picture above its plate at the left, grey if the player has never owned
// it, and a frame at the right that begins with four stats.
class EntryPage : public BaseMenuPage {
protected:
    using StatPlaces = std::array<int, StatData::COUNT>; // the stats in the order of reading, two to a row

    void addFrame(const std::string& titlePicture);
    void showEntry(const CollectionEntry&, Ref<Image> picture, Ref<CollectionPlate>, const StatPlaces&);
};

// A character's plate also tells the grade that they can evolve to.
struct CollectionCharInfoSlot : CollectionPlate {
    explicit CollectionCharInfoSlot(const CharInfoData&);
};

// A character as they are at the top level, and their story. Until the picture has come it shows only its frame.
class CollectionInfoPage : public EntryPage {
public:
    void init() override;
    void setData(Ref<MenuPageData>) override;

private:
    void pictureArrived();

    Ref<Image> picture_;
    Ref<Text> description_;
};

// An item, and the places where it can be had.
class CollectionItemInfoPage : public EntryPage {
public:
    void init() override;
    void setData(Ref<MenuPageData>) override;
};
