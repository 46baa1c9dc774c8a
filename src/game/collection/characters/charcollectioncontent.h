#pragma once
#include "game/collection/collectioncontent.h"
#include "game/menu/sortlists.h"

// One card of the album: dimmed and locked until the player has owned it, crowned once they have raised it to the top level.
class CollectionCharSlot : public ScrollItem {
public:
    explicit CollectionCharSlot(Ref<CollectionCharData>);

    const Ref<CollectionCharData> collectCharData;

private:
    void build() override;
};

// Every character card that there is, in the order that the player chooses, and how many of them they have owned.
class CharCollectionContent : public CollectionContent {
public:
    CharCollectionContent();

private:
    void sortList();
    void choose(int index) override;

    std::vector<Ref<CollectionCharData>> entries_;                     // as the grid shows them
    std::map<Ref<CollectionCharData>, Ref<CollectionCharSlot>> slots_; // each is drawn once a visit, however often it moves
    Ref<SortLists> sorts_;
};
