// Playing a case by real taps, in the names that its rules use.
#include "devserver/world.h"
#include "engine/motion/armature.h"
#include "game/api/userdataserver.h"
#include "game/base/events.h"
#include "game/chapter/hud/bag/tools.h"
#include "game/chapter/hud/bag/toolslot.h"
#include "game/chapter/hud/dialogue/monologue.h"
#include "game/chapter/hud/dialogue/scriptcontroller.h"
#include "game/chapter/hud/investigationui.h"
#include "game/chapter/investigationcontroller.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/chapter/storymodescene.h"
#include "game/guide/guidemanager.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/server/tsmanager.h"
#include "game/services/moviemanager.h"
#include "game/shell/scenemanager.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include <iostream>

namespace {

constexpr double LongestReading = 300; // seconds
constexpr Point Anywhere{640, 150};
constexpr int Probes = 9; // across a thing and down it, for a place where nothing covers it

// In the order of `Wait`.
const std::vector<std::string> WaitNames{"nothing", "dialogue", "choice", "film", "scene", "monologue", "popup", "penalty",
                                         "mission", "banner",   "hint",   "hint", "flash", "revival",   "fail",  "clear"};

// Null in any scene other than a `StoryModeScene`, so it can be asked at any time, and `dice`
// polls it until a case is there.
InvestigationController* controller()
{
    const auto* scene = dynamic_cast<StoryModeScene*>(SceneManager::getInstance().getCurrentScene().get());
    return scene ? scene->controller().get() : nullptr;
}

// None until the case has begun.
const RuleState* state() { return controller() && controller()->visible ? &controller()->engine().state : nullptr; }

// The topmost visible view of this class, or null. Ask again after each step of the game rather
// than keep the pointer, since the view may be gone by then.
template <class View> View* shown()
{
    const auto all = screen::all<View>();
    return all.empty() ? nullptr : all.front();
}

// Being on the screen is not enough: a view that is still shown but no longer running does not
// count.
template <class View> bool isOpen() { return shown<View>() && shown<View>()->isRunning(); }

// Starts a case without a walk through the menu. The account gets the chapter in the server's
// world first, then the server is asked to start it, and the token from its reply and the start
// time go into the run before the scene changes.
void chapter(Scenario& scenario, Words& words)
{
    const std::string code = words.word();
    if (!guideSheet("Chapter").row(code)) throw Failure("there is no such chapter");
    const auto info = run().nowChapterInfo = make<const ChapterInfoModel>(ChapterInfoWorker::getChapter(code));
    const devserver::Serial me = scenario.game.account().idx;
    // Main chapters and sub chapters are kept in separate maps. `try_emplace` leaves an entry that
    // is already there as it is, so starting a chapter again keeps what the account has on it.
    scenario.game.server().edit([&](devserver::World& world) {
        devserver::Account& account = world.accounts.at(me);
        (info->isMainChapter() ? account.chapters : account.subChapters).try_emplace(info->idx);
    });

    Owner waiting;
    std::optional<Reply> answer;
    api().startChapter(info->idx, false, {&waiting, [&](const Reply& reply) { answer = reply; }});
    // A refusal and a reply that does not come in time end in the same failure. The reply is
    // looked at only once there is one.
    if (!scenario.game.until([&] { return answer.has_value(); }, Scenario::DefaultLimit) || !answer->ok())
        throw Failure("the server will not start it");
    run().nowChapterToken = json::text(json::field(answer->response, "gameInfo"), "gameToken");
    run().nowChapterStartTime = gameInfo().getGameServerTime();
    changeScreen({.id = SceneInfo::SCENE_STORYMODE, .bRefresh = true});
    scenario.game.step();
}

// True when the game waits for a decision and not just for reading. `state()` is tested first,
// because the lines below dereference it.
bool isPlayersTurn()
{
    if (!state() || MovieManager::getInstance().isPlay() || transport().busy()) return false;
    // These panels are left by a choice of the player, so `readOn` has to stop at them and not tap
    // on.
    if (state()->wait == Wait::FailPanel || state()->wait == Wait::ClearPanel) return true;
    if (isOpen<SelectScript>()) return true;
    return controller()->engine().isIdle() && !SkillMotionManager::getInstance().isWorking();
}

// Taps through all that is only to be read, and skips films.
void readOn(
    Scenario& scenario, const std::function<bool()>& stops = [] { return false; })
{
    Game& game = scenario.game;
    // `engine::now` counts milliseconds, so the 300 seconds become 300000. `stops` is asked before
    // the turn is checked and in every round, which lets `readAloud` use it to listen along.
    for (const double limit = engine::now() + LongestReading * 1000; !stops() && !isPlayersTurn();) {
        if (engine::now() > limit || game.exitCode()) throw Failure("the player's turn does not come");
        // A popup is closed by its own button; the other things to read take a tap at any place.
        // While the button cannot be reached, the tap goes to `Anywhere` and the next round looks
        // again.
        const bool isPopup = state() && state()->wait == Wait::Popup;
        if (MovieManager::getInstance().isPlay()) {
            // If the skip button is not within reach yet, the film itself is tapped, and a later
            // round finds the button.
            game.tap(screen::reachButton("skip_btn").value_or(Anywhere));
            game.step(10); // its controls slide in
        } else if (isPopup || isOpen<ScriptController>() || isOpen<Monologue>() || isOpen<MentScript>() || tutorials().isShown()) {
            game.tap(isPopup ? screen::reachButton("ok_button").value_or(Anywhere) : Anywhere);
        } else {
            game.step();
        }
    }
}

// Prints each speech, and stops at a picture that is held up, too.
void readAloud(Scenario& scenario, Words&)
{
    std::string said;
    // Speech may appear bit by bit. While the new words begin with the old ones, as `Who is` does
    // after `Who`, it is the same speech; once `Who is there?` gives way to `Nobody.`, the
    // finished one is printed. Silence prints nothing of its own, as any words begin with no
    // words.
    const auto listen = [&] {
        std::string words;
        // The list runs from the top down, so reversed it gives the texts in the order in which
        // they are drawn.
        for (const Text* text : screen::all<Text>() | std::views::reverse)
            for (const DisplayObject* view :
                 std::array<DisplayObject*, 3>{shown<ScriptController>(), shown<Monologue>(), shown<MentScript>()})
                if (const auto* box = dynamic_cast<const Container*>(view); box && box->contains(text)) words += text->plainText() + ' ';
        // Blanks for line breaks, so that a speech which wraps differently as it grows is not
        // taken for a new one.
        words = engine::trim(engine::replaceAll(words, "\n", " "));
        if (!words.starts_with(said)) std::cout << said << '\n';
        said = words;
        return state() && state()->wait == Wait::Popup;
    };
    readOn(scenario, listen);
    listen();
    // A speech is printed above only when something else follows it, so the last one is still held
    // here.
    if (!said.empty()) std::cout << said << '\n';
}

// Brings the case to the point where a command can act, and fails if it waits for something else.
// `Wait::Nothing` stands for free investigation. `readOn` without a `stops` returns only on the
// player's turn, which requires a state, so `state()` is not null afterwards.
void awaitTurn(Scenario& scenario, Wait wanted = Wait::Nothing)
{
    readOn(scenario);
    if (state()->wait != wanted) throw Failure("the case waits for: ", WaitNames[size_t(state()->wait)]);
}

// Tries up to 81 places on each bone that has this code, until a hit test lands on the bone's
// display or on something inside it. If one bone is covered all over, the search goes on to the
// next with the same code.
std::optional<Point> reachObject(const std::string& code)
{
    const auto* scene = shown<SceneController>();
    if (!scene) return {};
    for (const auto& bone : scene->bones()) {
        if (SceneController::objectCode(*bone) != code) continue;
        const Rect box = bone->display->boundsIn(nullptr).intersected(WholeStage);
        for (int i = 0; i < Probes * Probes; ++i) {
            // Gives the middle of one of nine equal strips. 0 gives strip 4 and so 0.5, 1 gives
            // about 0.61, 4 gives about 0.94, and 5 wraps round to strip 0 at about 0.06. The
            // places are never on the very edge.
            const auto share = [](int n) { return ((n + Probes / 2) % Probes + 0.5) / Probes; }; // the middle first
            const Point place{box.x + box.width * share(i % Probes), box.y + box.height * share(i / Probes)};
            if (!box.empty() && bone->display->contains(engine::stage().root->hitTest(place))) return place;
        }
    }
    return {};
}

void tapObject(Scenario& scenario, Words& words)
{
    awaitTurn(scenario);
    scenario.tapOnce([code = words.word()] { return reachObject(code); });
}

// Taps the button whose own label is one of these, word for word. It is looked for again until the
// limit of a tap, so the list may still be opening when this is called.
void tapListButton(Scenario& scenario, const std::set<std::string>& labels)
{
    scenario.tapOnce([&]() -> std::optional<Point> {
        for (const Text* text : screen::all<Text>())
            if (auto* button = dynamic_cast<Btn_selectScene*>(text->parent()); button && labels.contains(text->text()))
                return screen::reach(*button);
        return {};
    });
}

// Rules name a scene by its code and the list shows its name, so the code is translated first.
// That comes before the wait for the turn, and a wrong code fails at once.
void go(Scenario& scenario, Words& words)
{
    const auto scene = SceneWorker::getScene(words.word(), run().nowChapterInfo->code);
    if (!scene) throw Failure("the chapter has no such scene");
    awaitTurn(scenario);
    scenario.tapOnce([] { return screen::reach(*shown<InvestigationUi>()->btn_changeScene); });
    tapListButton(scenario, {scene->Name});
}

// Rules name an answer by its code and the buttons show its text. So the texts of all answers with
// this code are gathered from the chapter's scripts, and the button that shows one of them is
// tapped.
void answer(Scenario& scenario, Words& words)
{
    const std::string code = words.word(), chapterCode = run().nowChapterInfo->code;
    awaitTurn(scenario, Wait::Selection);
    // Here no answer is the answer: the game runs on until the event for the end of the time ends
    // `waiting`, which is what the loop looks at.
    if (code == "nothing") {
        Owner waiting;
        InvestigationEvent::getInstance().SelectTimeOver.on(&waiting, &Owner::end);
        if (!scenario.game.until([&] { return waiting.ended(); }, Scenario::DefaultLimit)) throw Failure("the time does not run out");
        return;
    }
    std::set<std::string> labels;
    const GuideSheet& lines = GuideManager::getInstance().chapterSheet(GuideManager::ChapterData::Sctipts, chapterCode);
    // Goes from 0 up to and including the length, which covers numbering from 0 as well as from 1.
    // Numbers that give no choice are passed over.
    for (int number = 0; number <= lines.length(); ++number)
        if (const auto choice = SelectScriptText::read(ScriptWorker::getScript(concat(number), chapterCode)))
            for (const auto& one : choice->answers)
                if (one.code == code) labels.insert(one.text);
    tapListButton(scenario, labels);
}

// Does nothing if the bag is open, so `use` and `mix` can be called either way. Otherwise it waits
// for free investigation and taps the character's panel.
void openBag(Scenario& scenario)
{
    if (shown<Tools>()) return;
    awaitTurn(scenario);
    scenario.tapOnce([] { return shown<CharacterInfo>() ? screen::reach(*shown<CharacterInfo>()) : std::nullopt; });
}

// All the bag's buttons are of one type; the cross is the one farthest to the right.
void closeBag(Scenario& scenario, Words&)
{
    // Among buttons within reach at x = 300, 900 and 1200 the last one is taken. While no bag is
    // shown none qualifies, so the command waits and in the end fails.
    scenario.tapOnce([] {
        std::optional<Point> cross;
        for (BaseButton* button : screen::all<BaseButton>())
            if (const auto place = screen::reach(*button); place && shown<Tools>() && (!cross || place->x > cross->x)) cross = place;
        return cross;
    });
}

// Leaves a tool that is already selected alone; otherwise waits for an unselected slot with this
// tool and taps it.
void pick(Scenario& scenario, const std::string& tool)
{
    if (std::ranges::any_of(screen::all<ToolSlot>(), [&](ToolSlot* slot) { return slot->tool() == tool && slot->isSelect(); })) return;
    scenario.tapOnce([&]() -> std::optional<Point> {
        for (ToolSlot* slot : screen::all<ToolSlot>())
            if (slot->tool() == tool && !slot->isSelect()) return screen::reach(*slot);
        return {};
    });
}

// The button acts on the selected tool, so `pick` comes before it. The last step is played as a
// line of a scenario, and a failure in it carries the source `use`.
void use(Scenario& scenario, Words& words)
{
    openBag(scenario);
    pick(scenario, words.word());
    scenario.playLines("tap Button:126", "use");
}

void mix(Scenario& scenario, Words& words)
{
    openBag(scenario);
    scenario.playLines("tap Button:74", "mix");
    pick(scenario, words.word());
    pick(scenario, words.word());
    scenario.playLines("tap Button:124", "mix");
}

// After the press it waits until the case has left the fail panel, so that the next line of the
// scenario does not meet the old state.
void payForContinue(Scenario& scenario, Words&)
{
    awaitTurn(scenario, Wait::FailPanel);
    scenario.playLines("press chapter_replay_button\nuntil no case waits fail", "continue");
}

void dice(Scenario& scenario, Words& words)
{
    // With the bag open the dice are set at once, as reading on could not be relied on to leave it
    // as it is.
    if (state() && !shown<Tools>()) readOn(scenario);
    if (!scenario.game.until(controller, Scenario::DefaultLimit)) throw Failure("no case is being played");
    std::deque<int> throws;
    while (!words.empty()) throws.push_back(words.integer());
    // Scenarios give the faces as a player sees them, from 1, and the rules count from 0: `dice 6
    // 1` yields 5 and then 0. The function owns its copy of the throws and uses them up; after the
    // last one the dice are random again.
    controller()->engine().dice = [throws](int sides) mutable {
        if (throws.empty()) return engine::randomBelow(sides);
        const int shows = throws.front();
        throws.pop_front();
        return shows - 1;
    };
}

// Compares one fact about the case with a word. `holding` may give several facts, and one that
// matches is enough; before the case has begun there are none, and the test is false.
Condition about(Game& game, Words& words)
{
    using Facts = std::vector<std::string>;
    static const std::map<std::string, Facts (*)(const RuleState&)> Subjects{
        {"in", [](const RuleState& now) { return Facts{now.sceneCode}; }},
        {"points", [](const RuleState& now) { return Facts{concat(now.investigator.action())}; }},
        {"holding", [](const RuleState& now) { return now.bag.tools; }},
        {"mission", [](const RuleState& now) { return Facts{now.missionCode}; }},
        {"waits", [](const RuleState& now) { return Facts{WaitNames[size_t(now.wait)]}; }},
    };
    const std::string subject = words.word();
    if (!Subjects.contains(subject)) throw Failure("ask about in, points, holding, mission or waits");
    return [&game, subject, wanted = words.word()] {
        const Facts facts = state() ? Subjects.at(subject)(*state()) : Facts();
        // Written at each asking, so that the report of a failed wait shows the value found last.
        game.remark = concat("case ", subject, ' ', engine::joined(facts, " "));
        return std::ranges::count(facts, wanted) > 0;
    };
}

// None of these commands names a need, so each is `Playing`: the game is started if necessary, and
// one that has ended is a failure.
const Topic Chapter{
    {
        {"chapter", chapter},
        {"read", [](Scenario& scenario, Words&) { readOn(scenario); }},
        {"read aloud", readAloud},
        {"tap object", tapObject},
        {"go", go},
        {"answer", answer},
        {"open bag", [](Scenario& scenario, Words&) { openBag(scenario); }},
        {"close bag", closeBag},
        {"use", use},
        {"mix", mix},
        {"continue", payForContinue},
        {"dice", dice},
    },
    {
        {"case", about},
        {"object", [](Game&, Words& words) -> Condition { return [code = words.word()] { return reachObject(code).has_value(); }; }},
    },
};

} // namespace
