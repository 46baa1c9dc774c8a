#pragma once
#include "game/title/anesnsmanager.h"

// A social network in which one person logs in with a fixed token, a second after being asked. Without a token they cancel.
class FixedSocialService : public SocialService {
public:
    explicit FixedSocialService(std::string token) : token_(std::move(token)) { }

    bool initFacebook(const std::string&) override { return true; }
    std::string accessToken() const override { return session_; }
    void login(const std::string&) override { engine::after(1, {this, &FixedSocialService::answer}); }
    void logout() override
    {
        session_.clear();
        loggedOut.emit();
    }

    void answer()
    {
        session_ = token_;
        (token_.empty() ? loginCancelled : loggedIn).emit();
    }

private:
    std::string token_, session_;
};
