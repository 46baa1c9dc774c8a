#pragma once
#include "engine/core/owner.h"
#include <type_traits>
#include <vector>

namespace engine {

// The one container of everything process-wide; `main` or a test owns it. A service is made on first use and all are ended in
// reverse, so a fresh game can start in the same process. Game thread only.
class Services {
public:
    Services();
    ~Services();
    Services(const Services&) = delete;
    Services& operator=(const Services&) = delete;

    template <class T> static T& get() { return slot<T> ? *slot<T> : start<T>(); }

    // Makes the service with arguments, before anybody has asked for it.
    template <class T, class... A> static T& start(A&&... a)
    {
        auto made = make<T>(std::forward<A>(a)...);
        Owner* owner = nullptr;
        if constexpr (std::is_base_of_v<Owner, T>) owner = made.get();
        keep({made, owner, [] { slot<T> = nullptr; }, &slot<T>});
        return *(slot<T> = made.get());
    }

    // The service if it is running, else none. Destructors ask this way: making a service while all end is an error.
    template <class T> static T* find() { return slot<T>; }

    // Ends the service; the next `get` makes a new one. The old one's memory stays until the end of the frame.
    template <class T> static void renew() { drop(&slot<T>); }

private:
    struct Entry {
        Ref<void> service;
        Owner* owner;
        void (*forget)();
        const void* key;
    };
    static void keep(Entry);
    static void drop(const void* key);

    template <class T> static inline T* slot = nullptr;
    std::vector<Entry> entries_;
    bool ending_ = false;
};

// Gives a class its `getInstance()`: `class PopupManager : public engine::Service<PopupManager>`.
template <class T> class Service : public Owner {
public:
    static T& getInstance() { return Services::get<T>(); }
};

} // namespace engine
