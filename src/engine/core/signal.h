#pragma once
#include "engine/core/callback.h"
#include <algorithm>
#include <vector>

namespace engine {

// What an object announces. Listeners run in the order in which they were added; the same method of the same owner counts once.
// Listeners, their owners and the sender may go while it is under way; one added meanwhile hears the next time.
template <class... A> class Signal {
public:
    Signal() = default;
    Signal(const Signal&) { }                          // the copy of a record starts without listeners,
    Signal& operator=(const Signal&) { return *this; } // and a record that is overwritten keeps its own

    void on(Callback<A...> listener)
    {
        if (!listener) return;
        if (!state_) state_ = make<State>();                                                 // most objects never have a listener
        if (!state_->depth) std::erase_if(state_->list, [](auto& known) { return !known; }); // a record outlives the pages that listened
        for (auto& known : state_->list)
            if (known && known.sameAs(listener)) return;
        state_->list.push_back(std::move(listener));
    }
    template <class T, class F> void on(T* owner, F run) { on(Callback<A...>(owner, std::move(run))); }

    // Drops every listener of that owner.
    void off(const Owner* owner)
    {
        if (!state_) return;
        for (auto& known : state_->list)
            if (known.owner() == owner) known = nullptr;
    }
    void clear()
    {
        if (state_) std::ranges::fill(state_->list, nullptr);
    }

    void emit(A... a) const
    {
        if (!state_) return;
        const auto state = state_; // the sender may go
        ++state->depth;
        for (size_t i = 0, n = state->list.size(); i < n; ++i) state->list[i](a...);
        --state->depth;
    }

    // Whether anybody listens.
    bool heard() const
    {
        return state_ && std::ranges::any_of(state_->list, [](auto& known) { return bool(known); });
    }

private:
    struct State {
        std::vector<Callback<A...>> list;
        int depth = 0;
    };
    Ref<State> state_;
};

} // namespace engine
