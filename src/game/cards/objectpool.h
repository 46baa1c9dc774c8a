#pragma once
#include "game/base/prelude.h"
#include <deque>

// Keeps things that are needed again and again. The first that was returned is the first to be handed out again.
template <class T> class ObjectPool {
public:
    Ref<T> getInstance()
    {
        if (idle_.empty()) return active_.emplace_back(make<T>());
        active_.push_back(std::move(idle_.front()));
        idle_.pop_front();
        return active_.back();
    }
    void returnInstance(Ref<T> thing) // one that is not out changes nothing
    {
        if (std::erase(active_, thing)) idle_.push_back(std::move(thing));
    }

    const std::vector<Ref<T>>& activeList() const { return active_; }
    const std::deque<Ref<T>>& deactiveList() const { return idle_; }

private:
    std::vector<Ref<T>> active_;
    std::deque<Ref<T>> idle_;
};
