#pragma once
#include "game/base/prelude.h"
#include <map>

// Makes a new object of the class that a higher room has added for an id.
template <class Base> class Factory {
public:
    template <class Made> void add(int id)
    {
        makers_[id] = [] { return make<Made>(); };
    }
    bool knows(int id) const { return makers_.contains(id); }

protected:
    Ref<Base> create(int id) const { return makers_.at(id)(); }

private:
    std::map<int, std::function<Ref<Base>()>> makers_;
};
