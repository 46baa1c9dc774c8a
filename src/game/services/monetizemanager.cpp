/*
 * Sends a request for a video or an offerwall to a connected provider and turns the event it
 * answers with into a message, a retry or the caller's callback. The music is silenced just before
 * the provider is called and resumed on refusal, on a finished video or on a closed offerwall. A
 * closed offerwall also asks the server for the player's new balance.
 */
#include "game/services/monetizemanager.h"
#include "engine/system/device.h"
#include "game/base/dialogs.h"
#include "game/guide/texts.h"
#include "game/player/account.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/server/tsmanager.h"

namespace {

constexpr MenuText NoAdToWatch{279};
constexpr ErrorText NoOffers{34}, VideoCannotPlay{35};

void refuse(const std::string& reason)
{
    dialogs().message(reason, {});
    gameBgmSoundResume();
}

void takePurse(const Reply& reply)
{
    const Json& goods = json::field(reply.response, "userGoodsInfoData");
    if (!goods.is_object()) return;
    player().userData.cash(json::number(goods, "userCash"));
    player().userData.gold(json::number(goods, "userGold"));
    player().ticketData.currentTicket(json::integer(goods, "ticket"));
}

} // namespace

MonetizeManager::MonetizeManager() : IDFA(engine::Device::getInstance().advertisingId.value_or(""))
{
    // A change of account drops a balance reply still under way, so it cannot be written into the
    // next player's data.
    Account::getInstance().reset.on(this, [this] { account_.renew(); });
}

void MonetizeManager::showAd(Company company, std::string_view adType, IADDelegate::Result done)
{
    if (done) done_ = std::move(done);
    request(company, adType, true);
}

void MonetizeManager::loading(bool shown) { shown ? transport().showPreLoader() : transport().hidePreLoader(); }

void MonetizeManager::request(Company company, std::string_view adType, bool mayRetry)
{
    // Just the plain "videoAd" type is counted and sent to VUNGLE; "videoAdRewardToServer" goes to
    // the company that was asked for.
    const bool isVideo = adType == MonetizeType::VIDEO_AD;
    if (isVideo) ++videoRequests;
    const auto provider = providers.find(isVideo ? Company::VUNGLE : company);
    if (provider == providers.end()) return refuse(NoAdToWatch());
    gameBgmSoundVolume(0);
    provider->second->showAd(adType, {this, [=, this](std::string_view event) { conclude(event, mayRetry); }});
}

void MonetizeManager::conclude(std::string_view event, bool mayRetry)
{
    using namespace MonetizeEvent;
    logDebug("MonetizeManager", event);
    // An empty answer is retried once: the second request passes false, so another empty answer
    // ends in the message. The retry raises videoRequests too.
    if (event == EMPTY_VIDEO) return mayRetry ? request(Company::VUNGLE, MonetizeType::VIDEO_AD, false) : refuse(NoAdToWatch());
    if (event == VIDEO_ERROR) return refuse(VideoCannotPlay());
    if (event == EMPTY_OFFERWALL) return refuse(NoOffers());
    if (event != VIDEO_VIEW_FINISHED && event != OFFERWALL_CLOSE) return;

    gameBgmSoundResume();
    if (event == OFFERWALL_CLOSE) transport().excute("updateGoods", {}, {}, {&account_, takePurse});
    done_(event);
}
