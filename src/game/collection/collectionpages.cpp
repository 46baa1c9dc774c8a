/*
 * Puts together the two pages of albums and decides which tab they open on. The tab shown last is
 * kept in the player's data, which both pages read and write through CollectionContentMgr. One
 * page has two tabs; the other has a single tab and builds its decoration first, so that the tab
 * and the album lie over it.
 */
#include "game/collection/collectionpages.h"
#include "game/base/adbrixmanager.h"
#include "game/collection/characters/charcollectioncontent.h"
#include "game/collection/keycuts/keycutcollectioncontent.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText Characters{102};
constexpr ButtonText Keycuts{52};

constexpr int CharacterTab = 0, KeycutTab = 1;
constexpr Rect Separator{43, 189, 1195, 1};
constexpr Point OnlyTab{130, 104}, Hanging{130, 229};

} // namespace

void CollectionContentMgr::selectContent(int index)
{
    int& remembered = player().selectCollectType;
    // Only while nothing is shown yet does the remembered tab replace the one asked for. If 1 is
    // remembered and the page has a single album, `has(1)` fails and the index passed in stands.
    if (!currentContent() && has(remembered)) index = remembered;
    if (index == currentSelectIndex || !has(index)) return;
    if (currentSelectIndex == KeycutTab) retention("collection_item_enter");
    // `remembered` is a reference, so this also stores the new tab in the player's data.
    switchTo(remembered = index);
}

void CollectionPage::init()
{
    add(at(Separator, image("main_login_bg_1_line")));
    addTabs({Characters(), Keycuts()});
    tabs_[CharacterTab]->newMark(CollectionCharManager::getInstance().checkCollectionButtonNewMark());
    tabs_[KeycutTab]->newMark(CollectionItemManager::getInstance().checkCollectionButtonNewMark());
    // In the order of the tabs above, as a tab and its album share an index.
    showContents({make<CharCollectionContent>(), make<KeycutCollectionContent>()});
}

void HiddenCollectionPage::init()
{
    addHanging();
    const auto tab = add(at(OnlyTab, make<MenuTab>(Keycuts())));
    tab->newMark(CollectionCharManager::getInstance().checkCollectionButtonNewMark());
    contents_.init({tab}, {add(make<KeycutCollectionContent>())});
}

void HiddenCollectionPage::addHanging()
{
    const auto top = add(at(Hanging, image("collection_deco_1")));
    // The other pieces are measured from this one: two hang from its ends, and a half transparent
    // black fills the space between them.
    const Rect bar = top->boundsIn(this);
    const Rect left = add(at(bar.x, bar.bottom(), image("collection_deco_2")))->boundsIn(this);
    const auto right = add(at(bar.right(), bar.bottom(), image("collection_deco_3")));
    // Placed with its left edge at the end of the bar, then drawn back by its own width so that
    // the right edges meet.
    right->x -= right->width();
    add(at(Rect::between(left.right(), left.y, right->x, left.bottom()), image("bg_black")))->alpha = 0.5;
}
