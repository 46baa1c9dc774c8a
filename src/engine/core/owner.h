#pragma once
#include <memory>
#include <utility>

namespace engine {

template <class T> using Ref = std::shared_ptr<T>;
template <class T, class... A> Ref<T> make(A&&... a) { return std::make_shared<T>(std::forward<A>(a)...); }

// Whoever waits for something: a listener, a delayed call, a load, a reply. When it ends, all that it still waits for is dropped.
// A plain `Owner` member serves as a session: `renew()` cancels whatever was asked in its name.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    virtual ~Owner() { end(); }

    bool ended() const { return ended_; }
    void end()
    {
        ended_ = true;
        if (flag_) *flag_ = true;
    }
    // Drops all that it waits for now, and may wait for new things.
    void renew()
    {
        end();
        ended_ = false;
        flag_ = nullptr;
    }

private:
    template <class...> friend class Callback;
    // A flag, not a weak pointer: a running call must not keep its owner "alive". Most display objects never need one.
    const Ref<bool>& flag() const { return flag_ ? flag_ : flag_ = make<bool>(ended_); }

    mutable Ref<bool> flag_;
    bool ended_ = false;
};

} // namespace engine
