#pragma once
#include "game/chapter/hud/bag/toolbuttons.h"
#include "game/chapter/hud/bag/toolslot.h"
#include "game/chapter/rules/toolbag.h"

// The bag, over the whole screen: look at a tool, use it, or combine two. It starts closed; closing keeps its mode and what is picked.
class Tools : public Container {
public:
    explicit Tools(ToolBag&); // which outlives it; combining changes it

    Signal<const std::string& /* code */> equipTool;                     // Use, just before it closes
    Signal<const std::string& /* the tool used, or empty */> closeTools; // it has hidden itself

    void open();
    void close(const std::string& usedTool = {});
    // Whoever else changes the bag says so.
    void toolAdded() { show(); }
    void toolRemoved(int slot); // -1 for none
    void toolsLoaded();         // all may be different

private:
    void touchSlot(size_t slot);
    void setMode(bool isMixMode);
    void use();
    void view();
    void mix();
    bool isPicked(size_t slot) const;
    void show();

    ToolBag& bag_;
    const ToolBag::Recipes recipes_;
    bool isMixMode_ = false;
    std::vector<size_t> picks_; // slots: one at most, or two while combining
    std::array<Ref<ToolSlot>, ToolBag::SLOT_COUNT> slots_;
    Ref<Container> normalLook_, mixLook_, detail_;
    Ref<ToolButton> mode_, view_, mix_, use_;
};
