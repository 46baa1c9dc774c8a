/*
 * Draws the rows of the friends page and keeps them in step with the list they come from. A row is
 * built according to its kind, and its buttons carry the person with them onto the bus, where the
 * handlers pick them up. FriendSlotList listens to its FriendDataList, dropping and, for friends,
 * adding rows without rebuilding those that stay. Only the ticket button goes on changing by
 * itself, frame by frame.
 */
#include "game/friends/friendslot.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/cards/friendcharslot.h"
#include "game/guide/timetexts.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

using namespace ButtonType;

namespace {

constexpr MenuText Online{123}, LastSeen{124}, Hours{161}, Minutes{162}, Seconds{163};
constexpr ButtonText AcceptLabel{0}, RejectLabel{14}, RequestLabel{15}, WithdrawLabel{30};
constexpr PopupText PiecesUnit{11};
constexpr double Minute = 60'000, Hour = 60 * Minute;
constexpr uint32_t Brown = 0xBA974C, Count = 0xBCB7B0;

constexpr Skin Refusing{"bt_friend_reject", {20, 20, 36, 41}};
constexpr auto RequestGameFriendButton =
    ButtonLook{REQUEST_FRIEND_BUTTON, {"login_bt1", {20, 20, 74, 26}}, "login_bt2"}.sized(114, 66).labelled(RequestLabel, 20);
constexpr auto AcceptGameFriendButton =
    ButtonLook{ACCEPT_FRIEND_BUTTON, {"bt_friend_accept", {20, 20, 36, 41}}}.labelled(AcceptLabel, 20).coloured(0xFFC878);
constexpr auto RejectGameFriendButton = ButtonLook{REJECT_FRIEND_BUTTON, Refusing}.labelled(RejectLabel, 20).coloured(Palette::Red);
constexpr auto RequestSendedGameFriendButton =
    ButtonLook{REQUEST_SEND_CANCEL_BUTTON, Refusing}.sized(100, 52).labelled(WithdrawLabel, 20).coloured(Palette::Red);
constexpr ButtonLook RemoveGameFriendButton{REMOVE_FRIEND_BUTTON, {"bt_friend_delete"}};

bool isPlayer(const FriendData& person) { return person.id == player().yappoId(); }

// Counts down while the friend can be sent no further ticket.
class SendTicketButton : public BaseButton {
public:
    SendTicketButton() : BaseButton({SEND_TICKET_BUTTON, {"bt_friend_send"}})
    {
        // Taken before the overlay is added, so that the time plate is centred on the button's own
        // picture.
        const Rect whole{0, 0, width(), height()};
        waiting_ = add(untouchable(make<Container>()));
        waiting_->add(image("bt_friend_send_disable"));
        const Rect plate = waiting_->add(at(whole.centre(), centred(image("menu_bg_ticket_time"))))->boundsIn(this);
        time_ = waiting_->add(label({plate.x, plate.y + 1, plate.width, plate.height}, 15, Palette::Text, ""));
        time_->alpha = 0.7;
        onFrame({this, &SendTicketButton::count});
    }

    void count()
    {
        const double left = data.friendData->remainTime();
        // Assigns as well as compares: the button can be pressed once no time is left, and the
        // grey overlay shows exactly while it cannot.
        waiting_->visible = !(touchable = left <= 0);
        // Only the largest unit is shown, cut to a whole number: 5,400,000 ms is 1 hour and 90,000
        // ms is 1 minute. The bounds are strict, so exactly one hour still reads as 60 minutes.
        if (left > 0)
            time_->text(left > Hour         ? concat(int(left / Hour), Hours())
                            : left > Minute ? concat(int(left / Minute), Minutes())
                                            : concat(int(left / 1000), Seconds()));
    }

private:
    Ref<Container> waiting_;
    Ref<Text> time_;
};

} // namespace

void FriendSlot::build()
{
    add(scale9(Skins::Inset, widthOf(kind_), Height));
    // Friends have the wide row with its own columns; the other three kinds share the narrow
    // layout below.
    if (kind_ == Friend) return buildFriend();

    const std::string& name = friendData->name;
    showPerson({17, 7}, {84, 21}, kind_ == Asked ? Rect{84, 39, 44, 43} : Rect{72, 39, 72, 43},
               kind_ == Asking ? label({141, 18, 226, 40}, 30, Palette::White, name, Align::Left)
                               : label({141, 21, 274, 30}, 24, Palette::Text, name, Align::Left),
               {141, 55});
    if (kind_ == Asking) {
        addButton({373, 6}, make<BaseButton>(AcceptGameFriendButton));
        addButton({473, 6}, make<BaseButton>(RejectGameFriendButton));
        return;
    }
    const auto button = kind_ == Asked ? addButton({480, 16}, make<BaseButton>(RequestSendedGameFriendButton))
                                       : addButton({457, 13}, make<BaseButton>(RequestGameFriendButton));
    // Reached by strangers and by those already asked; a received request has returned above with
    // both its buttons enabled.
    if (friendData->state != 0) button->disable();
}

void FriendSlot::buildFriend()
{
    const FriendData& person = *friendData;
    // Added before the texts and the card, so that the highlight lies beneath them.
    if (isPlayer(person)) add(at(3, 3, scale9({"img_list_over", {20, 20, 45, 45}}, 1177, 85)));
    add(label({29, 22, 60, 46}, 40, person.rank <= 3 ? 0xCFA972 : 0x695B45, concat(person.rank)));
    showPerson({116, 7}, {186, 21}, {186, 39, 46, 43}, label({245, 17, 274, 30}, 24, Palette::Text, person.name, Align::Left), {245, 52});
    add(label({538, 33, 128, 30}, 24, 0xCFB06E, concat(person.nextChapter(), PiecesUnit())));
    add(label({671, 33, 128, 30}, 24, Count, concat(person.subChapterCount, PiecesUnit())));
    add(label({798, 33, 128, 30}, 24, Count, concat(0, PiecesUnit())));
    // The player can neither remove themselves nor send themselves a ticket, so their row ends
    // here.
    if (isPlayer(person)) return;
    addButton({943, 13}, make<BaseButton>(RemoveGameFriendButton));
    const auto ticket = make<SendTicketButton>();
    addButton({1060, 13}, ticket);
    // Must come after addButton, which sets the friendData that count reads. Calling it now gives
    // the button its right look without waiting for a frame.
    ticket->count();
}

void FriendSlot::showPerson(Point card, Point caption, Rect level, Ref<Text> name, Point seen)
{
    const FriendData& person = *friendData;
    add(at(card, make<FriendCharSlot>(person.equipCharId)));
    add(label({caption.x, caption.y, 44, 20}, 16, Brown, "Level"));
    add(label(level, 34, Brown, insertZero(person.level)));
    add(std::move(name));

    // The last visit is in seconds and the server's time in milliseconds. Someone last seen 50
    // minutes ago is 3,000,000 away, under an hour, and counts as online; after two hours the row
    // names 7,200 seconds as a formatted time. A visit of 0 means none is known, and the second
    // test below keeps its away of 0 from passing for online.
    const double away = person.lastConnectTime ? gameInfo().getGameServerTime() - person.lastConnectTime * 1000 : 0;
    const bool online = isPlayer(person) || (person.lastConnectTime && away < Hour);
    const std::string state =
        online ? Online() : concat(LastSeen(), ' ', TimeStringUtil::getTimeStringBySecond(engine::toInt(away / 1000)));
    add(label({seen.x, seen.y - 1, 226, 22}, 18, online ? Palette::Amber : Brown, state, Align::Left));
}

Ref<BaseButton> FriendSlot::addButton(Point place, Ref<BaseButton> button)
{
    // Set before the button goes on the bus: FriendHandler ignores a click that brings no person.
    button->data.friendData = friendData;
    return add(at(place, onBus(std::move(button))));
}

FriendSlotList::FriendSlotList(FriendDataList& people, FriendSlot::Kind kind)
    : ScrollView({.viewWidth = FriendSlot::widthOf(kind),
                  .viewHeight = kind == FriendSlot::Friend ? 430. : 378.,
                  .slotWidth = FriendSlot::widthOf(kind),
                  .slotHeight = FriendSlot::Height,
                  .rowSpace = kind == FriendSlot::Friend ? 2. : 0.}),
      people_(people),
      kind_(kind)
{
    fill();
    people.removed.on(this, &FriendSlotList::follow);
    // A step later, when the newcomer has a rank.
    if (kind == FriendSlot::Friend) people.change.on(this, [this] { engine::later({this, &FriendSlotList::fill}); });
}

// Serves both the first filling and later additions. People who already have a row are skipped, so
// rows keep their place and a new friend stands last, whatever their rank, until the list is made
// anew. It removes nothing; that is left to follow.
void FriendSlotList::fill()
{
    for (const auto& person : people_.getList()) {
        const auto isTheirs = [&](const auto& row) { return static_cast<FriendSlot&>(*row).friendData == person; };
        if (std::ranges::none_of(scrollItemList, isTheirs)) scrollItemList.push_back(make<FriendSlot>(person, kind_));
    }
    setScrollItemPosition();
}

void FriendSlotList::follow()
{
    // Two passes, because erasing inside this loop would invalidate its iterators. The first ends
    // the rows of those who left, the second drops the ended rows from the list, and the remaining
    // ones are then placed again to close the gaps.
    for (const auto& row : scrollItemList)
        if (!people_.isFriendData(static_cast<FriendSlot&>(*row).friendData->id)) row->remove();
    std::erase_if(scrollItemList, [](const auto& row) { return row->ended(); });
    setScrollItemPosition();
}
