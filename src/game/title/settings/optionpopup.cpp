/*
 * Assembles the settings popup from four tabs and four contents, which contentMgr_ pairs by
 * position. The game and movie pages are also kept as members, because the close button asks them
 * whether anything changed and has them write it. The download and info pages act on their own and
 * take no part in that.
 */
#include "game/title/settings/optionpopup.h"
#include "game/api/userdataserver.h"
#include "game/downloads/partdownloadcontent.h"
#include "game/guide/texts.h"
#include "game/menu/menupagedata.h"
#include "game/resources/pictures.h"
#include "game/title/settings/infooptionmenucontent.h"
#include "game/ui/menutab.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr ButtonText SettingsTitle{65}, DownloadsLabel{66};
constexpr PopupText GameLabel{26}, MoviesLabel{27}, InfoLabel{28};
constexpr Point Frame{825, 630};
constexpr Point FirstTab{29, 101};
constexpr Rect Separator{29, 161, 767, 2};
constexpr double TabPitch = 198;

} // namespace

void OptionPopup::init()
{
    setBg(Frame.x, Frame.y);
    setPopupTitle(SettingsTitle());
    usableCloseButton(true);

    std::vector<Ref<MenuPageTab>> tabs;
    // The order must match both the Tab enum and `contents` below. The count so far gives the
    // place: x 29, 227, 425 and 623.
    for (const std::string& label : {DownloadsLabel(), GameLabel(), MoviesLabel(), InfoLabel()})
        tabs.push_back(attachContainer(make<MailMenuTab>(label), FirstTab.x + TabPitch * tabs.size(), FirstTab.y));
    const auto isPauseMenu = [](const auto& popup) { return popup->popupType == PopupType::GAME_PAUSE_POPUP; };
    // The tab is hidden rather than left out, so indices stay valid and InfoTab still finds its
    // page.
    tabs[MovieTab]->visible = std::ranges::none_of(popups().all(), isPauseMenu); // the others keep their places
    popupContainer_->add(at(Separator, untouchable(image("main_login_bg_1_line"))));

    gameOptions_ = make<GameOptionMenuContent>();
    movieOptions_ = make<MovieOptionMenuContent>();
    const std::vector<Ref<MenuPageContent>> contents{make<PartDownLoadContent>(), gameOptions_, movieOptions_,
                                                     make<InfoOptionMenuContent>()};
    for (const auto& content : contents) popupContainer_->add(content);
    contentMgr_.init(tabs, contents);
}

// `data.tab` is an index in the order of the Tab enum.
void OptionPopup::setPopupData(const PopupData& data) { setTabData(data.tab); }

void OptionPopup::onCloseButtonClick()
{
    // A change on either page writes both, which is harmless for the unchanged one, as it writes
    // back equal values. Without a change nothing is stored.
    if (gameOptions_->isChangeOption() || movieOptions_->isChangeOption()) {
        gameOptions_->setOptionData();
        movieOptions_->setOptionData();
        api().saveLocalUserData();
    }
    remove();
}
