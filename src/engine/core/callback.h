#pragma once
#include "engine/core/owner.h"
#include <array>
#include <cstring>
#include <functional>
#include <type_traits>

namespace engine {

// A function together with whoever waits for it: `{this, &Page::loaded}` or `{this, [this] { ... }}`. A bare lambda does not
// convert, so nobody can forget the owner. The function takes all of the arguments or none. Calling a callback that is empty,
// or whose owner has ended, does nothing.
template <class... A> class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) { }

    // clang-format off
    template <class F>
        requires std::is_invocable_v<F&, A...> || std::is_invocable_v<F&>
    Callback(const Owner* owner, F run) : call_(make<Call>())
    {
        call_->owner = owner;
        call_->ended = owner->flag();
        if constexpr (std::is_invocable_v<F&, A...>)
            call_->run = std::move(run);
        else
            call_->run = [run = std::move(run)](A...) mutable { run(); };
    }

    template <class T, class M>
        requires std::is_member_function_pointer_v<M> && (std::is_invocable_v<M, T*, A...> || std::is_invocable_v<M, T*>)
    Callback(T* owner, M method) : Callback(static_cast<const Owner*>(owner), bound(owner, method))
    {
        static_assert(sizeof method <= sizeof(Method));
        std::memcpy(call_->method.data(), &method, sizeof method);
    }
    // clang-format on

    // Whether somebody still waits.
    explicit operator bool() const { return call_ && !*call_->ended; }
    const Owner* owner() const { return call_ ? call_->owner : nullptr; }

    void operator()(A... a) const
    {
        const auto call = call_; // the call may replace or drop this very callback
        if (call && !*call->ended) call->run(std::forward<A>(a)...);
    }

    // The same method of the same owner.
    bool sameAs(const Callback& other) const
    {
        return call_ && other.call_ && owner() == other.owner() && call_->method != Method{} && call_->method == other.call_->method;
    }

private:
    using Method = std::array<char, 2 * sizeof(void*)>;
    struct Call {
        const Owner* owner = nullptr;
        Ref<bool> ended;
        std::function<void(A...)> run;
        Method method{};
    };

    template <class T, class M> static auto bound(T* owner, M method)
    {
        if constexpr (std::is_invocable_v<M, T*, A...>)
            return [owner, method](A... a) { (owner->*method)(std::forward<A>(a)...); };
        else
            return [owner, method] { (owner->*method)(); };
    }

    Ref<Call> call_;
};

} // namespace engine
