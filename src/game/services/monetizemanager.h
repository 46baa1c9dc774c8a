#pragma once
#include "game/base/prelude.h"
#include <map>

enum class Company { VUNGLE = 1, TAPJOY, ADPOPCORN, NAS };

namespace MonetizeType {
constexpr std::string_view VIDEO_AD = "videoAd", VIDEO_AD_REWARD_TO_SERVER = "videoAdRewardToServer", OFFERWALL = "offerWall";
}

namespace MonetizeEvent {
constexpr std::string_view EMPTY_VIDEO = "empty_video", VIDEO_VIEW_FINISHED = "video_view_finished", VIDEO_ERROR = "video_error";
constexpr std::string_view OFFERWALL_CLOSE = "offerwall_close", EMPTY_OFFERWALL = "empty_offerwall";
} // namespace MonetizeEvent

// An ad network.
struct IADDelegate {
    using Result = Callback<std::string_view /* MonetizeEvent */>;

    virtual ~IADDelegate() = default;
    virtual void showAd(std::string_view adType, Result) = 0; // answers once
};

// Shows video ads and offerwalls with the music silenced, and tells the player if there is none.
class MonetizeManager : public Service<MonetizeManager> {
public:
    MonetizeManager();

    std::map<Company, Ref<IADDelegate>> providers; // none is connected. Videos come from the first company, whichever is asked for.
    int videoRequests = 0;
    std::string IDFA; // the device's advertising id, where it has one

    // `done` hears only of a video that was watched to its end, or an offerwall that was closed. Without one the last caller's does.
    void showAd(Company, std::string_view adType, IADDelegate::Result done = {});
    void loading(bool); // the spinner, for a network that takes its time

private:
    void request(Company, std::string_view adType, bool mayRetry);
    void conclude(std::string_view event, bool mayRetry);

    IADDelegate::Result done_;
    Owner account_; // waits for the purse of whoever is signed in
};
