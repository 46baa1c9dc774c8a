#pragma once
#include "game/collection/collectioncontent.h"
#include "game/guide/menurecords.h"

// One keycut in its frame, with its title.
class HiddenCollectionKeycutSlot : public ScrollItem {
public:
    explicit HiddenCollectionKeycutSlot(KeycutModel);

    const Ref<const KeycutModel> keycutModel;

private:
    void build() override;
};

// Every keycut that there is, beneath the reward for finding them all.
class KeycutCollectionContent : public CollectionContent {
public:
    KeycutCollectionContent();

private:
    void choose(int index) override;
};
