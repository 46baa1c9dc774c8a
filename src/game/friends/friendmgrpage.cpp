/*
 * Opens the friends page in two steps: init draws the line and asks for the friends, and loaded
 * builds the tabs once they are there. The friends' tab sets its header above a FriendSlotList and
 * keeps a line with the number of friends and remaining gifts, rewritten whenever one of three
 * signals comes.
 */
#include "game/friends/friendmgrpage.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/friends/combinefriendcontent.h"
#include "game/friends/friendslot.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/progress/friendmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText FriendsTab{106}, FinderTab{107}, PeopleUnit{135}, FriendsCounted{149}, GiftsLeft{305};
constexpr int FriendsTutorial = 5;
constexpr double HeaderY = 194.5, HeaderHeight = 52;

constexpr ButtonText RankHeading{55}, PlayerHeading{56};
constexpr MenuText AtCaseHeading{302}, SideStoriesHeading{303}, HiddenHeading{304}, RemoveHeading{147}, TicketHeading{146};
// The columns stand 4 apart, and the words keep 4 from either edge: the first, 108 wide at 53, has
// its label at 57 with a width of 100. The aside moves only the words, not the plate.
constexpr struct {
    double x, width;
    GameText words;
    double aside = 0; // of the words
} Header[] = {{53, 108, RankHeading},    {165, 425, PlayerHeading, 5.5}, {594, 125, AtCaseHeading}, {723, 125, SideStoriesHeading},
              {852, 125, HiddenHeading}, {981, 125, RemoveHeading},      {1110, 125, TicketHeading}};

} // namespace

void FriendMgrPage::init()
{
    add(at({43, 189, 1195, 1}, image("main_login_bg_1_line")));
    friends().loadFriend({this, &FriendMgrPage::loaded});
    retention("friends_enter");
}

void FriendMgrPage::loaded()
{
    addTabs({FriendsTab(), FinderTab()});
    // In the order of the tabs above. Neither content may be made before the load has answered, as
    // the first reads the friends while it is built.
    showContents({make<GameFriendContent>(), make<CombineFriendContent>()});
}

GameFriendContent::GameFriendContent()
{
    const double leading = gameInfo().language == "ja" ? -6 : 0;
    for (const auto& [x, width, words, aside] : Header) {
        add(at({x, HeaderY, width, HeaderHeight}, image("img_pvp_bg")));
        add(label({x + 4 + aside, HeaderY, width - 8, HeaderHeight}, 20, 0xA6937C, words()))->style.leading = leading;
    }
    FriendDataList& people = friends().getGameFreindList();
    add(at(53, 246, make<FriendSlotList>(people, FriendSlot::Friend)));
    counter_ = add(label({684, 127, 544, 26}, 20, Palette::Text, "", Align::Right));
    for (Signal<>* signal : {&people.change, &people.removed, &friends().updated}) signal->on(this, &GameFriendContent::updateSlate);
    updateSlate();
    retention("gameFriends_enter");
}

void GameFriendContent::viewOn()
{
    MenuPageContent::viewOn();
    tutorials().systemShow(FriendsTutorial);
}

void GameFriendContent::updateSlate()
{
    // Leaves out the player, who is in the list: 21 entries are 20 friends. The size is signed, so
    // an empty list gives -1 and not a huge number.
    const auto others = std::ssize(friends().getGameFreindList().getList()) - 1;
    counter_->text(concat(FriendsCounted(), ' ', others, PeopleUnit(), '(', GiftsLeft(), " : ", friends().friendTicketCount(), ')'));
}
