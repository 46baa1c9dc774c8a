/*
 * Lays out the finder and starts two loads, each of which shows its half as soon as it answers.
 * The controls are connected only after both, in loaded; from then on each button puts a new list
 * into its half. The people themselves stay in the lists of friends(), which the rows and the
 * empty message both read.
 */
#include "game/friends/combinefriendcontent.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/progress/friendmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText FindTitle{130}, ReceivedLabel{131}, NoneReceived{132}, SentLabel{133}, NicknameHint{284}, NoneRecommended{360},
    NoneSent{361};
constexpr ButtonText SearchLabel{60};
// One load is for the recommended people, the other for the received requests. Another load in the
// constructor has to raise this number.
constexpr int FinderTutorial = 6, Loads = 2;
constexpr Rect Field{235, 218, 263, 52};
constexpr Point LeftList{51, 290}, RightList{653, 292};
constexpr double LeftMessage = 101, RightMessage = 723;

constexpr auto FindGameFriendButton =
    ButtonLook{ButtonType::FIND_FRIEND_BUTTON, {"bt_friend_search", {15, 15, 84, 33}}}.labelled(SearchLabel, 20).coloured(Palette::Amber);
constexpr ButtonLook AcceptListButton{.type = ButtonType::FIND_FRIEND_BUTTON, .skin = {"login_bt1"}};
constexpr ButtonLook XButton{.skin = {"common_icon_x"}, .sound = ""};

enum Layer { Left, Right };

} // namespace

CombineFriendContent::CombineFriendContent()
{
    // A quarter turn makes this line, 493 wide and 1 high, the upright divider between the halves.
    add(at({644, 205, 493, 1}, image("main_login_bg_1_line")))->rotation = M_PI / 2;
    add(at(68, 236, image("common_dot2")));
    add(label({91, 232, 138, 26}, 20, Palette::Text, FindTitle(), Align::Left));
    input_ = add(
        at(Field.x, Field.y,
           make<NicknameInput>(TextStyle{Field.width, Field.height, 24}, scale9({"chapter_card_bg", {10, 10, 30, 30}}), NicknameHint())));
    clearButton_ = add(at(Field.right(), Field.centre().y, make<BaseButton>(XButton)));
    // The pivot is the middle of the right edge, so the cross ends where the field does: at x 235
    // + 263 = 498.
    clearButton_->alignPivot(1, 0.5);
    searchButton_ = add(at(510, 212, make<BaseButton>(FindGameFriendButton)));
    receivedButton_ = add(at(759, 208, make<BaseButton>(AcceptListButton.labelled(ReceivedLabel, 20))));
    sentButton_ = add(at(962, 208, make<BaseButton>(AcceptListButton.labelled(SentLabel, 20))));
    message_ = add(label({0, 429, 461, 28}, 22, Palette::Red, ""));
    // Sets both buttons to suit the initial text, since the field's signal is not connected yet.
    typed();

    friends().loadRecommendList({this, [this] {
                                     showRecommended();
                                     loaded();
                                 }});
    friends().loadAcceptList({this, [this] {
                                  showRequests(FriendSlot::Asking);
                                  loaded();
                              }});
}

void CombineFriendContent::viewOn()
{
    MenuPageContent::viewOn();
    tutorials().systemShow(FinderTutorial);
}

void CombineFriendContent::loaded()
{
    // The answers may come in either order; the first stops here and the second connects
    // everything. Were searching possible earlier, a late list of recommendations would replace
    // the person found.
    if (++loads_ < Loads) return;
    input_->accepted.on(this, &CombineFriendContent::typed);
    searchButton_->button_click.on(this, [this] { friends().findFriend(input_->text(), {this, &CombineFriendContent::showFound}); });
    receivedButton_->button_click.on(this, [this] { showRequests(FriendSlot::Asking); });
    sentButton_->button_click.on(this, [this] { showRequests(FriendSlot::Asked); });
    clearButton_->button_click.on(this, [this] {
        input_->text("");
        showRecommended();
    });
}

void CombineFriendContent::typed()
{
    clearButton_->visible = !input_->text().empty();
    input_->isLongEnough() ? searchButton_->able() : searchButton_->disable();
}

void CombineFriendContent::showRecommended()
{
    put(Left, at(LeftList, make<FriendSlotList>(friends().getRequestFriendList(), FriendSlot::Stranger)));
    showEmptyMessage(friends().getRequestFriendList(), NoneRecommended(), LeftMessage);
}

void CombineFriendContent::showFound()
{
    put(Left, at(LeftList, make<FriendSlotList>(friends().getFindFriendList(), FriendSlot::Stranger)));
    showEmptyMessage(friends().getFindFriendList(), "-", LeftMessage);
}

void CombineFriendContent::showRequests(FriendSlot::Kind kind)
{
    const bool received = kind == FriendSlot::Asking;
    for (const auto& button : {receivedButton_, sentButton_}) {
        // The button of the list on show cannot be pressed. For received requests the comparison
        // gives false for receivedButton_ and true for sentButton_, which then also gets the
        // picture of a button that can be pressed.
        button->touchable = (button == sentButton_) == received;
        button->setImage(button->touchable ? texture("login_bt1") : texture("login_bt2"));
    }
    FriendDataList& people = received ? friends().getAcceptFriendList() : friends().getMyRequestList();
    const auto list = put(Right, at(RightList, make<FriendSlotList>(people, kind)));
    // Owned by the new list and not by the page, because each call makes another list and
    // subscribes again. It holds people by reference, which is a list of friends() and no local
    // copy.
    const Callback<> tell{list.get(),
                          [=, this, &people] { showEmptyMessage(people, received ? NoneReceived() : NoneSent(), RightMessage); }};
    people.change.on(tell);
    people.removed.on(tell);
    // The signals tell only of later changes, so a list that is empty from the start needs this
    // call.
    tell();
}

// There is one line for both halves, which speaks of the list that changed last.
void CombineFriendContent::showEmptyMessage(const FriendDataList& people, const std::string& text, double x)
{
    message_->text(people.getList().empty() ? text : "");
    message_->x = x;
}
