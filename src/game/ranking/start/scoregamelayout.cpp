/*
 * Lays out the start page of a score game, all in the constructor. What every game has comes
 * first: character, title, board and buttons. With an equipped card, its total stats are then
 * turned into the game's bonus stats, which go both to the player's data and to the board, so the
 * two agree. The board gets the matching skills last.
 */
#include "game/ranking/start/scoregamelayout.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/participationpanel.h"
#include "game/menu/chapterstartbutton.h"
#include "game/player/playerdatamanager.h"
#include "game/ranking/start/selectminigamebg.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

namespace {

constexpr ButtonText Manage{1};
constexpr Rect Shade{0, 0, 1280, 720};
constexpr Point CharacterPlace{154, 140}, TitlePlace{24, 470}, BoardPlace{480, 108}, ManagerPlace{816, 615}, StartPlace{962, 613};

// The main character under their ribbon.
struct MiniGameEquipChapter : Container {
    explicit MiniGameEquipChapter(const Card& card)
    {
        const auto ribbon = add(at(CharInfoSlot::Width / 2, 12, centred(make<ParticipationPanel>())));
        ribbon->scale(0.5);
        // Without a card the ribbon stands alone.
        if (!card) return;
        const auto face = add(at(0, 30, charInfoSlot(card)));
        face->visibleCharType(false);
        face->bSlotEffect(false);
    }
};

// Division and title on one line, centred over the subtitle and the underline. A long title shrinks.
struct MiniGameChapterTitle : Container {
    static constexpr double Width = 432, Gap = 12;

    explicit MiniGameChapterTitle(const MiniGameData& game)
    {
        add(at({0, 76, Width, 61}, image("common_img_title_underline")));
        // Division and title are laid out with no width of their own, and their measured widths
        // decide the places below.
        const auto division = add(label({0, 14, 0, 40}, 25, 0x9BBBC3, game.division));
        const auto title = add(label({0, 0, 0, 62}, 45, Palette::White, game.title));
        const double room = Width - division->width() - Gap;
        // With a division 80 wide, room is 432 - 80 - 12 = 340. A title 400 wide at size 45 then
        // drops to floor(38.25) = 38; rounding down keeps it from growing past the room.
        if (title->width() > room) title->style.size = std::floor(title->style.size * room / title->width());
        // Measured again after any shrinking. A title 240 wide puts the division at (340 - 240) /
        // 2 = 50 and the title at 50 + 80 + 12 = 142, which leaves 50 on the right as well.
        division->x = (room - title->width()) / 2;
        title->x = division->x + division->width() + Gap;
        // Wider than the title's 432, so it starts at -34 and hangs over equally on both sides.
        add(label({(Width - 500) / 2, 62, 500, 30}, 20, 0x798D92, game.subTitle))->style.html = true;
    }
};

constexpr auto ChapterManagerButton = ButtonTypeB.as(ButtonType::MANAGER_BUTTON).sized(130, 83).labelled(Manage).coloured(0x9ECDDA);

} // namespace

ScoreGameLayout::ScoreGameLayout(int bonusType)
{
    // The type has to be one that the manager knows, as the result is dereferenced below.
    const auto game = MiniGameInfoManager::getInstance().getMiniGameData(bonusType);
    const Card& card = player().equipCharData;

    add(at(Shade, untouchable(image("bg_black"))))->alpha = 0.6; // the words stand on the game's picture
    add(at(CharacterPlace, make<MiniGameEquipChapter>(card)));
    add(at(TitlePlace, make<MiniGameChapterTitle>(*game)));
    const auto board = add(at(BoardPlace, make<SelectMiniGameBg>(*game)));

    const auto start = add(at(StartPlace, onBus(make<ChapterStartButton>(ButtonType::MINIGAME_START_BUTTON))));
    start->stateCanEnter();
    start->setText("");
    start->setCount(game->ticket);
    add(at(ManagerPlace, onBus(make<BaseButton>(ChapterManagerButton))));

    // Cleared before the card is tested, so that without a card no stats of an earlier game
    // remain.
    player().bonusGameStatData.clear();
    if (!card) return;
    StatTotals totals;
    // All totals are gathered first because bonusStats takes them as one set.
    for (int stat = 0; stat < StatData::COUNT; ++stat) totals[stat] = card->getTotalStat(stat);
    const auto stats = BonusGameInfo::bonusStats(bonusType, totals);
    for (const auto& stat : stats) player().bonusGameStatData[stat.kind] = stat.value;
    board->showStats(stats);
    board->showSkills(skillsFor(*game, card->charInfo()));
}
