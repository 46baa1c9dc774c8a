/*
 * Builds the map page once the chapter progress has loaded, then keeps the picture in step with
 * the camera on every frame. The nodes must be made before the lines and the focus, because those
 * steps walk nodes_ and rely on newNode_. A touch goes to the camera first, and one that the
 * camera reports as a tap is then looked up among the nodes. A changed chapter level and a
 * finished click on a node both lead to refresh, which sends a menu click and leaves this page's
 * own state alone.
 */
#include "game/storymap/map/storymappage.h"
#include "game/menu/movetochapterstart.h"
#include "game/menu/pagelayout.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/resources/pictures.h"
#include "game/storymap/map/recallwidgets.h"
#include "game/ui/buttonmanager.h"

namespace {

constexpr Rect Screen{0, 0, 1280, 720};
constexpr Point RecallNoticePlace{18, 92};
constexpr Point NodeCentre{Chapter_nodes::BG_WIDTH / 2, Chapter_nodes::BG_HEIGHT / 2};
constexpr double MapScale = 3, SharpMapWidth = 2400; // a sharp picture is wider than the screen
// The alpha of a line to a main chapter whose index is higher than the player's next one.
constexpr double StillAhead = 0.3;

// The recall to whose end the map has last sent the player. Back from there must not send them again.
struct RecallJump : AccountRecord<RecallJump> {
    std::string token;
};

void refresh() { sendClick({ButtonType::STORY_STANCE_BUTTON}); }

Point placeOf(const ChapterInfoModel& chapter) { return {double(chapter.pos_x), double(chapter.pos_y)}; }

int choosePart()
{
    // A part of -1 means that none has been chosen yet. It is then worked out from the next
    // chapter and stored with the player, so the choice outlives this page. The cap to OPEN_PART
    // applies to the returned value and leaves the stored one as it is.
    UserData& user = player().userData;
    if (user.chapterPart == -1) {
        const Chapter next = catalogue().getChapterInfoModelByIdx(user.nextChapter);
        user.chapterPart = next->code.empty() ? 1 : next->getPartNum();
    }
    return std::min(user.chapterPart, ChapterInfoModel::OPEN_PART);
}

Ref<Image> connect(Ref<Image> line, const ChapterInfoModel& from, const ChapterInfoModel& to)
{
    // The pivot is the middle of the line's left end, so the line turns about the chapter it
    // starts from. From (100, 100) to (400, 500) the way is (300, 400), which gives a width of 500
    // and a rotation of about 0.93 radians.
    const Point way = placeOf(to) - placeOf(from);
    line->alignPivot(0, 0.5);
    line->width(std::trunc(std::hypot(way.x, way.y)));
    line->rotation = std::atan2(way.y, way.x);
    return at(placeOf(from) + NodeCentre, line);
}

// For a part in which nothing is open.
Point fallbackFocus(int part)
{
    // With no last chapter, the first row of the part is used, or the origin if the part has no
    // rows. A last chapter from another part gives way to the latest one in this part.
    const int last = player().userData.lastChapter();
    if (last == -1) {
        const auto rows = catalogue().getChapterInfoModelsByPart(part);
        return rows.empty() ? Point{} : placeOf(*rows.front());
    }
    const Chapter row = catalogue().getChapterInfoModelByIdx(last);
    return placeOf(row->getPartNum() == part ? *row
                                             : *catalogue().getChapterInfoModelByIdx(chapterProgress().getLatestChapterIdx(part, 0)));
}

} // namespace

void StoryMapPage::init()
{
    // If loading fails nothing is built, so map_ and partBar_ stay null. The touch and frame
    // handlers, which use both, are therefore attached in build().
    chapterProgress().load({this, [this](bool loaded) {
                                if (loaded) build();
                            }});
}

void StoryMapPage::build()
{
    const int part = choosePart();
    add(at(Screen, image("bg_map")));
    map_ = add(make<Container>());
    const auto town = map_->add(image(part == 2 ? "map_bg2" : "map_bg1"));
    // Without a texture there is no size to scale by, and the camera keeps its default state. A
    // picture 800 wide is scaled by 3 and one 1600 wide by 1.5, so both end up 2400 across.
    if (town->texture) {
        town->scale(town->width() > Screen.width ? SharpMapWidth / town->width() : MapScale);
        camera_ = MapCamera({town->width(), town->height()});
    }
    // Added before the nodes so that the lines lie beneath them.
    const auto lines = map_->add(untouchable(make<Container>()));
    partBar_ = add(make<StoryMapTitleContainer>());

    makeNodes(part);
    drawMainChain(*lines);
    drawBranches(*lines);
    camera_.focusOn(chooseFocus(part));
    // Applies the focus at once, so the map does not wait for the first frame event to take its
    // place.
    followCamera();

    touched.on(this, &StoryMapPage::onTouch);
    onFrame({this, &StoryMapPage::followCamera});
    player().userData.changedChapterLevel.on(this, refresh);
    tutorials().systemShow(pageLayout(menuPageId).helpTutorial, {this, &StoryMapPage::recallCheck});
}

void StoryMapPage::makeNodes(int part)
{
    for (const Chapter& chapter : catalogue().getChapterInfoModelsByPart(part)) {
        const bool isNew = chapterProgress().isNewChapter(chapter->idx); // before its node can announce it
        nodes_.push_back(map_->add(make<Chapter_nodes>(chapter)));
        // If several chapters are new, the last one in catalogue order is kept.
        if (isNew) newNode_ = nodes_.back();
    }
}

void StoryMapPage::drawMainChain(Container& lines)
{
    const int playersNext = player().userData.nextChapter;
    for (const auto& node : nodes_) {
        const ChapterInfoModel& from = node->getChapterModel();
        const int next = engine::toInt(from.nextChapter);
        if (!from.isMainChapter() || next == -1) continue;
        // The front node is the first one visited, so no main line has been drawn yet when this
        // returns.
        if (node == nodes_.front() && node == newNode_) return announceNewChapter(); // a new part shows only its beginning

        const Chapter to = catalogue().getChapterInfoModelByIdx(next);
        // Lines stay within one part, and a chapter that names itself as its successor gets none.
        if (!to->isMainChapter() || to->getPartNum() != from.getPartNum() || to->idx == from.idx) continue;
        if (to->idx == playersNext && newNode_) announceNewChapter();
        // If the player's next chapter is 12, the line to 12 is fully opaque and the line to 13
        // has an alpha of 0.3.
        lines.add(connect(image("img_nav_line_1"), from, *to))->alpha = to->idx > playersNext ? StillAhead : 1;
    }
}

void StoryMapPage::drawBranches(Container& lines) const
{
    // The chapter a branch starts from is looked up in the catalogue, so it need not have a node
    // on this map.
    for (const auto& node : nodes_)
        if (const ChapterInfoModel& side = node->getChapterModel(); side.type == "2")
            lines.add(connect(image("img_nav_line_2"), *catalogue().getChapterInfoModelByIdx(side.chapterFrom), side));
}

// Needs newNode_ to be set; both callers make sure of that.
void StoryMapPage::announceNewChapter()
{
    ChapterObjectiveManager::initNewChapter(newNode_->getChapterModel().idx, true);
    newNode_->lockToOpen();
}

Point StoryMapPage::chooseFocus(int part)
{
    // A new chapter wins over everything else, then the last chosen one if it is open, then the
    // last open node. With nodes 1 to 3 open, a last chapter of 2 gives node 2, while one from
    // another part gives node 3. That last fallback is centred but not marked active.
    Ref<Chapter_nodes> current = newNode_, lastOpen;
    for (const auto& node : nodes_) {
        if (current || !node->isOpened()) continue;
        lastOpen = node;
        if (node->getChapterModel().idx == player().userData.lastChapter()) current = node;
    }
    if (current) current->setActiveChapter();
    const auto focus = current ? current : lastOpen;
    return focus ? placeOf(focus->getChapterModel()) : fallbackFocus(part);
}

void StoryMapPage::followCamera()
{
    camera_.follow();
    at(camera_.position, map_)->scale(camera_.scale);
    map_->pivotX = camera_.pivot.x;
    map_->pivotY = camera_.pivot.y;
}

void StoryMapPage::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::Began) return camera_.press(touch.id, touch.stage);
    if (touch.phase == Touch::Moved) {
        if (camera_.move(touch.id, touch.stage)) partBar_->showPanel(false);
        return;
    }
    // release() stands first so that the camera hears of the touch's end even when lifted() is
    // false.
    const bool tapped = camera_.release(touch.id) && touch.lifted();
    followCamera();
    partBar_->showPanel(true);
    if (tapped && !touch.over(*partBar_)) tapAt(camera_.toMap(touch.stage)); // the dim half of the bar lets only drags through
}

void StoryMapPage::tapAt(Point onMap)
{
    // Bounds and point are both in map coordinates. Where nodes overlap, the earlier one in nodes_
    // takes the tap.
    const auto hit = std::ranges::find_if(nodes_, [onMap](auto& node) { return node->getBound().contains(onMap); });
    if (hit != nodes_.end()) (*hit)->doClick({this, refresh});
}

void StoryMapPage::recallCheck()
{
    if (!run().nowRecallChapterInfo) return;
    add(at(RecallNoticePlace, make<RecallNotice>()));
    const std::string& token = run().nowRecallChapterToken;
    // The exchange runs only for an ended recall, so a running one does not use up its token. If
    // the stored token is "A" and "B" has ended, the first visit stores "B" and jumps; the next
    // finds "B" and stays.
    if (run().hasEndedRecall && std::exchange(RecallJump::getInstance().token, token) != token)
        moveToChapterStart(run().nowRecallChapterInfo);
}
