#pragma once
#include "game/base/prelude.h"

// The one gateway to analytics. An event is a name and nothing else. No outside service is connected: reports go to the log
// and to whoever listens to `reported`.
class AdbrixManager : public Service<AdbrixManager> {
public:
    enum class Kind { ApplicationStart, SessionStart, SessionEnd, FirstTime, Retention, Buy };
    struct Report {
        Kind kind;
        std::string name{};
        bool operator==(const Report&) const = default;
    };
    Signal<const Report&> reported;

    void startApplication();
    void appActivated() { report({Kind::SessionStart}); }
    void appDeactivated() { report({Kind::SessionEnd}); }
    bool isInit() const { return isInit_; }

    void firstTimeExperience(const std::string& name) { report({Kind::FirstTime, name}); }
    void retention(const std::string& name) { report({Kind::Retention, name}); }
    void buy(const std::string& name) { report({Kind::Buy, name}); }

private:
    void report(const Report&);

    bool isInit_ = false;
};

inline void firstTimeExperience(const std::string& name) { AdbrixManager::getInstance().firstTimeExperience(name); }
inline void retention(const std::string& name) { AdbrixManager::getInstance().retention(name); }
