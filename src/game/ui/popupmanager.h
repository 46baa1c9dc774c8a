#pragma once
#include "game/ui/basegpupopup.h"
#include <map>

// Opens the dialogs. The oldest open one is current; newer ones wait behind it in the queue, but are drawn above it and can be used at
// once.
class PopupManager : public Service<PopupManager> {
public:
    PopupManager();

    Ref<Container> view; // where they are put: the popup layer

    // By class where the room can see it: never none, and ready to be filled.
    template <class P> Ref<P> getPopup() { return open(make<P>(), P::type, Queued); }
    template <class P> Ref<P> getExceptionPopup() { return open(make<P>(), P::type, Apart); } // never current, never waiting
    // By type where it cannot: none, and a line in the log, for a type that no room has added.
    Ref<BaseGpuPopup> getPopup(const std::string& type);
    Ref<BaseGpuPopup> getExceptionPopup(const std::string& type);
    template <class... P> void add()
    {
        ((makers_[P::type] = []() -> Ref<BaseGpuPopup> { return make<P>(); }), ...);
    }

    // One that the caller has made and initialised.
    template <class P> void show(Ref<P> popup)
    {
        place(popup, P::type);
        setQueue(popup);
    }
    void showMessagePopup(const std::string& message, const std::string& title = {});
    // For one that is on the stage already: to the end of the queue, or to its head.
    void setQueue(Ref<BaseGpuPopup>);
    void statackQueue(Ref<BaseGpuPopup>);

    Ref<BaseGpuPopup> currentPopup() const { return open_.empty() ? nullptr : open_.front(); }
    bool isActivePopup() const { return !open_.empty(); }
    bool isQueuePopup() const { return open_.size() > 1; }
    std::vector<Ref<BaseGpuPopup>> all() const; // also those outside the queue
    void removeCurrentPopup();                  // asks it to `close`
    void removePopup(const std::string& type);  // ends the oldest of that type
    // For what lies beneath them: once none is open, nor has the last one made way for a question of its own.
    void afterAll(Callback<> next) { afterAllBut({}, std::move(next)); }
    // Opens one, and goes on once it is gone, and all that it has asked. What is open already stays.
    void getPopup(const std::string& type, Callback<> next);
    void leaveScene(); // ends all but plain messages: they may be what tells the player why it has ended

private:
    friend class BaseGpuPopup;
    enum Standing { Queued, Apart };
    template <class P> Ref<P> open(Ref<P> popup, const std::string& type, Standing standing)
    {
        place(popup, type);
        popup->init();
        if (standing == Queued)
            setQueue(popup);
        else if (!popup->ended())
            apart_.push_back(popup);
        return popup;
    }
    Ref<BaseGpuPopup> open(const std::string& type, Standing);
    void place(const Ref<BaseGpuPopup>&, const std::string& type);
    void letGo(const BaseGpuPopup&);
    void afterAllBut(const std::deque<Ref<BaseGpuPopup>>& staying, Callback<> next);

    std::map<std::string, Ref<BaseGpuPopup> (*)()> makers_;
    std::deque<Ref<BaseGpuPopup>> open_;   // the current one first
    std::vector<Ref<BaseGpuPopup>> apart_; // the topmost last
};

inline PopupManager& popups() { return PopupManager::getInstance(); }
