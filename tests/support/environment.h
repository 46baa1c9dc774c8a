#pragma once
#include "engine/core/strings.h"
#include <cstdlib>
#include <ctime>
#include <optional>

// While it lives, an environment variable has this value; none unsets it.
class Variable {
public:
    Variable(const char* name, const char* value) : name_(name)
    {
        if (const char* former = std::getenv(name)) former_ = former;
        set(value);
    }
    ~Variable() { set(former_ ? former_->c_str() : nullptr); }

private:
    void set(const char* value)
    {
        value ? setenv(name_, value, 1) : unsetenv(name_);
        tzset();
    }

    const char* name_;
    std::optional<std::string> former_;
};

// While it lives, the device's clock is so many minutes ahead of UTC.
struct TimeZone : Variable {
    explicit TimeZone(int minutes)
        : Variable("TZ", engine::concat("TEST", minutes > 0 ? "-" : "+", std::abs(minutes) / 60, ":", std::abs(minutes) % 60).c_str())
    {
    }
};
