#pragma once
#include "game/player/collections.h"
#include "game/ui/menupagecontent.h"
#include "game/ui/scrollview.h"

// An album beneath its tab: a grid in which every cell, found or not, opens its page. Both albums keep their place in one record,
// so a new grid starts where the one that was shown last has stood.
class CollectionContent : public MenuPageContent {
protected:
    explicit CollectionContent(const ScrollLayout& layout) : grid_(make<ScrollView>(layout))
    {
        grid_->select_scroll_item.on(this, &CollectionContent::choose);
    }

    template <class Cells> void show(const Cells& cells)
    {
        grid_->scrollItemList = {cells.begin(), cells.end()};
        grid_->fCurrentViewPositionY(CollectionCharManager::getInstance().fScrollYPosition);
    }

    const Ref<ScrollView> grid_; // for the album to place

private:
    virtual void choose(int index) = 0;
    void update(double) override { CollectionCharManager::getInstance().fScrollYPosition = grid_->fCurrentViewPositionY(); }
};
