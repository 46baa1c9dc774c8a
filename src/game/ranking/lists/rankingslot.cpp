/*
 * Draws one row of a ranking list from its entry. The base's build does what both lists share and
 * calls showPerson on the way, where the subclasses differ: one draws a character card and a
 * nickname, the other a picture with two lines of names. Whose row it is follows from comparing
 * the entry's player id with the current player's.
 */
#include "game/ranking/lists/rankingslot.h"
#include "game/base/formatting.h"
#include "game/cards/friendcharslot.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/friendmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"
#include "game/ui/userpicture.h"

using StringUtil::deleteLength;

namespace {

constexpr Skin Highlight{"menu_user", {12, 12, 16, 16}};
constexpr const char* Medals[] = {"menu_icon_rank1", "menu_icon_rank2", "menu_icon_rank3"};
constexpr Point MedalPlace{38, 32}, CardPlace{117, 15};
constexpr Rect Divider{38, 110, 555, 2}, Rank{11, 30, 84, 54}, Score{264, 34, 300, 40};
constexpr Rect Nickname{210, 29, 218, 50};
constexpr Rect Picture{105, 16, 82, 82}, PictureFrame{104, 15, 84, 84}, FirstLine{210, 20, 198, 40}, SecondLine{210, 60, 198, 30};
constexpr size_t NicknameLetters = 7, LineLetters = 9;

} // namespace

bool RankingSlot::isPlayer() const { return rankingData->playerId == player().yappoId(); }

void RankingSlot::build()
{
    // Added first, so that the rest of the row stands on top of it.
    if (isPlayer()) add(scale9(Highlight, Width, Height));
    if (divided_) add(at(Divider, scale9(Skins::Divider)));

    const int rank = rankingData->rank;
    // Ranks 1 to 3 take the medals at indices 0 to 2. Everything else, a rank of 0 included, is
    // written as a number.
    if (rank >= 1 && rank <= std::ssize(Medals))
        add(at(MedalPlace, image(Medals[rank - 1])));
    else
        add(label(Rank, 35, 0x696969, concat(rank)));
    showPerson();
    add(label(Score, 25, Palette::White, insertComma(rankingData->score) + phrase(PointsUnit), Align::Right));
}

void MiniGameTotalRankingSlot::showPerson()
{
    add(at(CardPlace, make<FriendCharSlot>(rankingData->charId)));
    add(label(Nickname, 30, Palette::White, deleteLength(rankingData->nick, NicknameLetters), Align::Left));
}

void MiniGameFriendRankingSlot::showPerson()
{
    // The names from the entry hold for the player and for someone who is not in the friend list.
    // Only a known friend's data replaces them.
    std::string name = rankingData->name, nick = rankingData->nick;
    Ref<UserPicture> picture;
    if (isPlayer()) {
        picture = playerPicture();
        picture->initialize();
    } else if (const auto known = friends().getYappoFriendList().getFriendData(rankingData->playerId)) {
        name = known->name;
        nick = known->nick;
        picture = known->pic;
    }

    // The row gets a copy, as the picture itself is held elsewhere. Where there is no picture, or
    // it yields no image, the frame stays empty.
    if (const auto face = picture ? picture->cloneImage() : nullptr) add(at(Picture, face));
    add(at(PictureFrame, image("menu_ypoprofile_outline")));
    add(label(FirstLine, 30, Palette::White, deleteLength(name, LineLetters), Align::Left));
    // Without a nickname the name stands on both lines.
    add(label(SecondLine, 20, 0x85B3C1, deleteLength(nick.empty() ? name : nick, LineLetters), Align::Left));
}
