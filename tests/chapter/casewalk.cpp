/*
 * Searches a case breadth first by driving the real rule engine, and turns the result into
 * problems, a cheapest solution and costs. CaseWalk first reads from the rules which variable
 * values, tapped things and used tools matter; a Walker, made anew for each card, uses this to
 * merge states that differ in nothing else. Its steps build on each other: stops and their moves,
 * then visits, which add the checkpoint held, then searches over both. While a move is tried, the
 * engine answers through the RuleScreen overrides, which fill next_ and line_. fired_ outlives the
 * single walks, so that walkAll() can name rules that fired in none.
 */
#include "tests/chapter/casewalk.h"

#include "game/base/prelude.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/guide/chapterinfo.h"
#include <queue>
#include <random>

using Character = RuleEngine::Character;
using Cue = IvtResultCue;

namespace {

// Each try of a move starts with this many points, so that want of them does not get in the way
// and the cost is simply what is missing afterwards. guess() also returns it for a run that got
// stuck.
constexpr int Plenty = 1'000'000; // action points
constexpr int MostWaits = 500;    // between two turns of the player
constexpr int CounterSlack = 10;  // how far beyond its last comparison a number is followed that goes both up and down
// Once the count passes this, explore() stops and leaves the graph unfinished, so run() then
// reports the size alone and searches nothing.
constexpr size_t MostStates = 60'000;
// Stands for no stop, no checkpoint and no earlier visit, which are otherwise indices from 0. It
// is also the id of the first card in kindsOfCard().
constexpr int None = -1;
constexpr auto Ring = "#"; // in place of the choice to which a dialogue leads, if its links go round
constexpr auto RefuseEnd = "server code -9 next on ingame/end\nread\npress ok_button\npress ok_button";
constexpr const char* StatNames[] = {"action", "pointer", "sense", "conversation"};

std::string objectOf(const IvtFunction& rule)
{
    const auto tap = std::ranges::find(rule.conditionList, IvtConditionType::CLICK, &IvtCondition::type);
    return tap == rule.conditionList.end() ? "" : tap->name;
}

bool asks(const IvtFunction& rule, int variable)
{
    return std::ranges::any_of(rule.conditionList, [=](auto& is) { return is.type == IvtConditionType::VARIABLE && is.index == variable; });
}

bool sets(const IvtFunction& rule, int variable)
{
    return std::ranges::any_of(rule.resultList,
                               [=](auto& cue) { return cue.type == IvtResultType::SET_VARIABLE && cue.index == variable; });
}

// The numbers of things that are told apart by a text.
struct Numbering {
    // The number is the size of the map before the insertion, so new keys get 0, 1, 2 and so on
    // without gaps, and a known key keeps its first number.
    std::pair<int, bool> of(std::string key)
    {
        const auto [known, isNew] = numbers.emplace(std::move(key), int(numbers.size()));
        return {known->second, isNew};
    }
    std::unordered_map<std::string, int> numbers;
};

std::string keyOf(const Findings& findings)
{
    // States with equal keys become one, so whatever the rules can tell apart has to go in. The
    // variables are added as raw bytes, zero bytes included, which std::string can hold. Tools are
    // written in the order given, so simplify() has to sort them first.
    std::string key(reinterpret_cast<const char*>(findings.variables.data()), findings.variables.size() * sizeof(int64_t));
    key.append(findings.sceneCode) += '#';
    for (const std::string& tool : findings.bag.tools) key.append(tool) += ';';
    for (const Cue& cue : findings.cues) key += concat('!', int(cue.type), ';', cue.name, ';', cue.op, ';', cue.value, ';', cue.index);
    return key += '#';
}

} // namespace

// One card's walk. First the states are found without their checkpoints, which would multiply them and matter only where the case is
// lost; then the checkpoints are carried along the ways between them.
class CaseWalk::Walker : RuleScreen {
public:
    Walker(CaseWalk& walk, const Character& card) : walk_(walk), engine_(walk.chapter_, walk.rules_, card, *this)
    {
        engine_.state.investigator.maxAction(2 * Plenty);
        // Replays the throws fixed so far and, when the engine asks for one more, adds a die at
        // its lowest face. Faces count from 0 here, so a die of 6 sides shows 0 to 5; tryMove()
        // writes them from 1.
        engine_.dice = [this](int sides) {
            if (thrown_ == throws_.size()) throws_.push_back({0, sides});
            return throws_[thrown_++].shows;
        };
    }

    Report run()
    {
        // Stop 0 is the state before the engine starts. It needs a number of its own, or else the
        // first state found would be number 0 while it stands at index 1 of stops_.
        stops_.push_back({engine_.state});
        numbers_.of("the start");
        tryMove(stops_[0], stops_[0].moves, "", [&] { engine_.start(); });
        // Begins at 1, because stop 0 has no moves but those that start() has just given it.
        explore(1);
        // Needs the needsCheckpoint marks that explore() leaves. It can add stops of its own,
        // those behind a continue, so the states are counted after it.
        carryCheckpoints();
        report_.states = stops_.size();
        if (stops_.size() > MostStates) {
            report_.problems = {concat("it has more than ", MostStates, " states: fewer things should be open at a time")};
            return report_;
        }
        // findCheapest() comes last, as it adds its own problem only if the searches before it
        // found none.
        findDeadEnd();
        findLostEnd();
        findWaste();
        findCheapest();
        return report_;
    }

private:
    struct Move {
        std::string lines;
        // `to` is an index in stops_. `cost` is never below 0, since a move that wins points
        // counts as 0, and findWaysOn() relies on that.
        int to, cost, checkpoint; // the one that it takes, or none
        bool needsKeycut;
    };
    // A state in which the game waits for the player.
    struct Stop {
        RuleState state;
        std::string choice{};
        bool isBagOpen = false, mayContinue = false, isEndless = false;
        bool needsCheckpoint = false; // the case can be lost from here before another is taken
        std::vector<Move> moves{};
    };
    // A stop, with the checkpoint that the player has there.
    struct Visit {
        // `from` is the visit that first led here, which gives wayTo() its way back. ledFrom holds
        // the visits with a move to this one that needs no keycut; findDeadEnd() follows them
        // backwards.
        int stop, checkpoint, from;
        std::string lines;
        std::vector<int> ledFrom{};
    };
    struct WayOn {
        int stop = None, cost = 0, length = 0;
        const Move* move = nullptr; // none where the case is solved
        bool isKnown() const { return stop != None; }
        // std::priority_queue hands out its greatest element, so the comparison is turned round to
        // bring the lowest cost to the top, and among equal costs the shortest length. A way of
        // cost 3 and length 5 comes before one of cost 4 and length 1.
        bool operator<(const WayOn& other) const { return std::tie(cost, length, other.move) > std::tie(other.cost, other.length, move); }
    };
    struct Throw {
        int shows, sides;
    };

    // The index is worked out from the address of the rule, so the engine must pass an element of
    // rules_.functions itself and not a copy.
    void fired(const IvtFunction& rule) override { walk_.fired_[&rule - walk_.rules_.functions.data()] = true; }
    void stalled() override { next_.isEndless = true; }
    // Any other failure leaves mayContinue false. A stop at the fail panel then gets no moves, and
    // findDeadEnd() counts it as one from which the case cannot be solved.
    void showFail(const Failure& failure) override { next_.mayContinue = failure.failType == Failure::Mistaken; }
    // Puts the choice kept in the checkpoint in place of the last line shown, so that arrive()
    // records it if the engine then waits for a selection.
    void showCheckpoint(bool) override { line_ = engine_.state.checkpoint->selection; }
    void play(const Cue& cue) override
    {
        if (cue.type == IvtResultType::SHOW_SCRIPT) line_ = cue.name;
    }

    // Lets all pass that needs no decision.
    void readOn()
    {
        for (int waits = 0; !next_.isEndless; ++waits) {
            const Wait wait = engine_.state.wait;
            if (wait == Wait::Nothing || wait == Wait::Selection || wait == Wait::FailPanel || wait == Wait::ClearPanel) return;
            // Looked up before ended() is called, because that may play further cues, and play()
            // would then overwrite line_.
            const std::string choice = wait == Wait::Dialogue ? walk_.choiceAfter(line_) : "";
            engine_.ended(wait);
            // Waits count from 0, so the 501st within one move is taken for a loop, as is a
            // dialogue whose links go round. The loop condition then ends the reading.
            if (waits == MostWaits || choice == Ring) next_.isEndless = true;
            if (!choice.empty()) engine_.linkSelection(choice);
        }
    }

    // Does it once for each way in which the dice can fall.
    void tryMove(const Stop& from, std::vector<Move>& moves, const std::string& line, const std::function<void()>& act, bool keycut = false)
    {
        // The throws work like the wheels of a counter. Each pass replays them, then the last die
        // goes up by one, and a die that has run through its faces is dropped so that the one
        // before it goes up. Two dice of 2 sides give 1 1, 1 2, 2 1 and 2 2. After a drop the
        // engine asks for the later dice anew, so their number may depend on the earlier ones.
        // Without dice there is a single pass.
        throws_.clear();
        do {
            // The pass before has changed the engine, the flags and line_, so all are set back
            // first. line_ starts as the stop's own choice, which keeps it known if the move shows
            // no new line and ends at a selection.
            engine_.state = from.state;
            engine_.state.investigator.action(Plenty);
            next_.isBagOpen = next_.mayContinue = next_.isEndless = false;
            line_ = from.choice;
            thrown_ = 0;
            act();
            readOn();

            std::string lines;
            for (const Throw& one : throws_) lines += concat(lines.empty() ? "dice " : " ", one.shows + 1);
            if (!lines.empty()) lines += '\n';
            if (!line.empty()) lines.append(line) += '\n';
            // takeCheckpoint() has to run before arrive(), for it empties the checkpoint in the
            // engine's state, which would otherwise be copied into the stop.
            const int cost = std::max(Plenty - engine_.state.investigator.action(), 0), checkpoint = takeCheckpoint();
            // An endless move is written without its dice, and the other throws are then not
            // tried.
            moves.push_back({next_.isEndless ? line + '\n' : lines, arrive(), cost, checkpoint, keycut});

            while (!throws_.empty() && ++throws_.back().shows >= throws_.back().sides) throws_.pop_back();
        } while (!throws_.empty() && !next_.isEndless);
    }

    void simplify(Findings& findings, bool forgetsSmallTalk) const
    {
        // Sorted, so that the same tools found in another order make the same state.
        std::ranges::sort(findings.bag.tools);
        for (size_t i = 0; i < findings.variables.size(); ++i) {
            const Variable& variable = walk_.variables_[i];
            findings.variables[i] = variable.plain(forgetsSmallTalk && !variable.smallTalkOf.empty() ? 0 : findings.variables[i]);
        }
    }

    int takeCheckpoint()
    {
        auto& checkpoint = engine_.state.checkpoint;
        // An empty checkpoint counts as none taken. One that is taken leaves an empty one behind
        // instead of being removed, so has_value() in the key of arrive() is not changed by the
        // taking.
        if (!checkpoint || *checkpoint == IvtCheckpoint{}) return None;
        IvtCheckpoint taken = std::exchange(*checkpoint, {});
        simplify(taken.findings, true);
        const auto [number, isNew] = checkpointNumbers_.of(keyOf(taken.findings) + taken.selection);
        if (isNew) checkpoints_.push_back(std::move(taken));
        return number;
    }

    // The stop at which the engine stands. States that no rule can tell apart are one.
    int arrive()
    {
        RuleState& state = engine_.state;
        // Small talk is remembered only where the player is free to move, for that is where
        // tryTurn() can go on with it.
        simplify(state, state.wait != Wait::Nothing);
        // A name that no rule asks about is dropped, so taps on two such things can lead to the
        // same stop.
        if (!walk_.tappedInRules_.contains(state.clickObject)) state.clickObject.clear();
        if (!walk_.usedInRules_.contains(state.usedTool)) state.usedTool.clear();
        const std::string choice = state.wait == Wait::Selection ? line_ : "";

        std::string key = keyOf(state);
        for (const std::string* text : {&state.clickObject, &state.selectScript, &state.selectTimeOverCode, &state.usedTool})
            key.append(*text) += '#';
        // Each flag goes in as one character at a fixed place. The action points are not in the
        // key, since each move starts with Plenty anyway.
        key.append(choice).append({'#', char(state.wait), state.trigger == RuleState::Start, state.needToSave, state.isStartScene,
                                   state.checkpoint.has_value(), state.lamps[0], state.lamps[1], state.lamps[2], next_.isBagOpen,
                                   next_.mayContinue});
        // All endless states share one stop, which gets no moves in explore().
        if (next_.isEndless) key = "endless";

        const auto [number, isNew] = numbers_.of(std::move(key));
        if (isNew) stops_.push_back({state, choice, next_.isBagOpen, next_.mayContinue, next_.isEndless});
        return number;
    }

    void tryTap(Stop& from, const Thing& thing)
    {
        tryMove(
            from, from.moves, "tap object " + thing.code, [&] { engine_.tap(thing.code); }, thing.isKeycut);
    }

    void tryChoice(Stop& from)
    {
        // Each choice is parsed once and then kept under its code. from.choice has to name a line
        // that read() accepts as a choice.
        if (!choices_.contains(from.choice))
            choices_[from.choice] = *SelectScriptText::read(ScriptWorker::getScript(from.choice, walk_.chapter_.code));
        const SelectScriptText& choice = choices_[from.choice];
        for (const auto& answer : choice.answers) tryMove(from, from.moves, "answer " + answer.code, [&] { engine_.answer(answer.code); });
        if (choice.isTimed) tryMove(from, from.moves, "answer nothing", [&] { engine_.timeOver(choice.timeOverCode); });
    }

    void tryBag(Stop& from)
    {
        const auto& tools = from.state.bag.tools;
        tryMove(from, from.moves, from.isBagOpen ? "close bag" : "open bag\nclose bag", [&] { engine_.closeTools(""); });
        for (size_t i = 0; i < tools.size(); ++i) {
            tryMove(from, from.moves, "use " + tools[i], [&] { engine_.closeTools(tools[i]); });
            // Each pair is tried once, with k below i. The indices fit the engine's bag too,
            // because tryMove() has just copied the state of this stop into it.
            for (size_t k = 0; k < i; ++k)
                if (from.state.bag.checkMix(k, i, recipes_))
                    tryMove(from, from.moves, concat("mix ", tools[k], ' ', tools[i]),
                            [&] { next_.isBagOpen = engine_.state.bag.mix(k, i, recipes_); });
        }
    }

    void tryTurn(Stop& from)
    {
        static const std::vector<Thing> nothing;
        const std::string& scene = from.state.sceneCode;
        const std::vector<Thing>& things = walk_.things_.contains(scene) ? walk_.things_.at(scene) : nothing;

        // In the middle of small talk the player goes on with it, or turns away.
        for (size_t i = 0; i < walk_.variables_.size(); ++i) {
            const Variable& variable = walk_.variables_[i];
            // While a counter of small talk is away from its rest value, the stop gets only these
            // moves: a tap on that thing, if it is in this scene, and a move without text or cost
            // that sets the counters back. The other moves start from the stop where that one
            // ends, so they are not repeated for each count.
            if (variable.smallTalkOf.empty() || from.state.variables[i] == variable.plain(0)) continue;
            if (const auto thing = std::ranges::find(things, variable.smallTalkOf, &Thing::code); thing != things.end())
                tryTap(from, *thing);
            return tryMove(from, from.moves, "", [&] { simplify(engine_.state, true); });
        }

        // Things of which no rule speaks are all alike.
        bool triedOne = false;
        for (const Thing& thing : things) {
            // These two and the keycuts are tapped only if a rule names them. The exchange stands
            // last in the condition below, so triedOne is spent only on a thing that is really
            // tapped.
            const bool isFree = thing.code == "sceneImg" || thing.code == "bg";
            if (walk_.tappedInRules_.contains(thing.code) || (!isFree && !thing.isKeycut && !std::exchange(triedOne, true)))
                tryTap(from, thing);
        }
        for (const std::string& way : waysFrom(scene)) tryMove(from, from.moves, "go " + way, [&] { engine_.changeScene({way}); });
        tryBag(from);
    }

    const std::vector<std::string>& waysFrom(const std::string& code)
    {
        // Looked up once for each scene. Entrances to scenes without an entry in things_ are left
        // out, and a scene that is not found gives an empty list. The reference returned stays
        // valid while ways_ grows, as std::map does not move its elements.
        const auto [ways, isNew] = ways_.try_emplace(code);
        const auto scene = isNew ? SceneWorker::getScene(code, walk_.chapter_.code) : std::nullopt;
        if (scene)
            for (const Entrance& way : scene->Available)
                if (walk_.things_.contains(way.code)) ways->second.push_back(way.code);
        return ways->second;
    }

    // Finds all that lies beyond the stops from `first` on.
    void explore(size_t first)
    {
        // New states are added at the end of stops_ while this runs, so the loop goes through them
        // breadth first until no new one turns up or there are too many.
        for (size_t i = first; i < stops_.size() && stops_.size() <= MostStates; ++i) {
            Stop& stop = stops_[i];
            stop.needsCheckpoint = stop.mayContinue;
            if (stop.isEndless) continue;
            if (stop.state.wait == Wait::Selection) tryChoice(stop);
            // These are the only moves of a solved stop, and findLostEnd() takes the first of them
            // as the refusal.
            if (stop.state.wait == Wait::ClearPanel) tryMove(stop, stop.moves, RefuseEnd, [&] { engine_.endRefused(); });
            if (stop.state.wait == Wait::Nothing) stop.isBagOpen ? tryBag(stop) : tryTurn(stop);
        }
        // A stop also needs a checkpoint if a move that takes none leads to one that needs it. The
        // mark travels backwards along the moves, so the passes repeat until one changes nothing.
        // Going from the last stop to the first lets it run through many stops in a single pass.
        const auto keepsCheckpoint = [&](const Move& move) { return move.checkpoint == None && stops_[move.to].needsCheckpoint; };
        for (bool changed = true; std::exchange(changed, false);)
            for (size_t i = stops_.size(); i-- > first;)
                if (!stops_[i].needsCheckpoint && std::ranges::any_of(stops_[i].moves, keepsCheckpoint))
                    changed = stops_[i].needsCheckpoint = true;
    }

    std::vector<Move> continues(int stop, int checkpoint)
    {
        // Works on a copy, because the moves after a loss depend on the checkpoint held, while
        // stops_[stop] is shared by all visits to it. `known` is read before the try, so that
        // explore() takes up just the stops that the continue adds.
        Stop lost = stops_[stop];
        lost.state.checkpoint = checkpoints_[checkpoint];
        std::vector<Move> moves;
        const size_t known = stops_.size();
        tryMove(lost, moves, "continue", [&] { engine_.continueRun(); });
        explore(known);
        return moves;
    }

    // Breadth first, so each visit has come by the shortest way.
    void carryCheckpoints()
    {
        std::unordered_map<int64_t, int> numbers;
        visits_.push_back({0, None, None});
        for (int i = 0; i < std::ssize(visits_) && stops_.size() <= MostStates; ++i) {
            // Copied and not referenced, because visits_ is a vector and may move its elements
            // when it grows below.
            const int stop = visits_[i].stop, checkpoint = visits_[i].checkpoint;
            const std::vector<Move> afterLoss = stops_[stop].mayContinue ? continues(stop, checkpoint) : std::vector<Move>();
            for (const Move& move : afterLoss.empty() ? stops_[stop].moves : afterLoss) {
                // Where no checkpoint is needed None is held, so the stop is visited once and not
                // once for each checkpoint. Elsewhere one taken on the move replaces the one held
                // before.
                const int held = !stops_[move.to].needsCheckpoint ? None : move.checkpoint == None ? checkpoint : move.checkpoint;
                // Stop and checkpoint form one key, the stop times 2^32 plus the number held. None
                // lowers it by one: stop 3 without a checkpoint gives 3 * 2^32 - 1, which stop 2
                // cannot reach, as its checkpoint number is an int.
                const auto [next, isNew] = numbers.emplace((int64_t(move.to) << 32) + held, int(visits_.size()));
                if (isNew) visits_.push_back({move.to, held, i, move.lines});
                if (!move.needsKeycut) visits_[next->second].ledFrom.push_back(i);
            }
        }
    }

    bool isSolved(int stop) const { return stops_[stop].state.wait == Wait::ClearPanel && !stops_[stop].isEndless; }

    std::string wayTo(int visit) const
    {
        std::string way;
        for (; visit != None; visit = visits_[visit].from) way.insert(0, visits_[visit].lines);
        return "chapter " + walk_.chapter_.code + '\n' + way;
    }

    void findDeadEnd()
    {
        // Marks backwards from the solved visits along ledFrom. What stays unmarked cannot reach a
        // solution, and since visits_ is in breadth-first order, the first of these has the fewest
        // moves behind it.
        std::vector<bool> isSolvable(visits_.size());
        std::vector<int> open;
        for (int i = 0; i < std::ssize(visits_); ++i) {
            if (stops_[visits_[i].stop].isEndless) return report_.problems.push_back("the cues never end after\n" + wayTo(i));
            if (isSolved(visits_[i].stop)) open.push_back(i);
        }
        while (!open.empty()) {
            const int visit = open.back();
            open.pop_back();
            if (isSolvable[visit]) continue;
            isSolvable[visit] = true;
            open.insert(open.end(), visits_[visit].ledFrom.begin(), visits_[visit].ledFrom.end());
        }
        if (const auto stuck = std::find(isSolvable.begin(), isSolvable.end(), false); stuck != isSolvable.end())
            report_.problems.push_back("the case can no longer be solved after\n" + wayTo(stuck - isSolvable.begin()));
    }

    // The server may refuse the end of a case. Then the player stands in its last picture and has nothing left to find out, so whatever
    // they touch must bring the end back.
    void findLostEnd()
    {
        for (int i = 0; i < std::ssize(visits_); ++i) {
            if (!isSolved(visits_[i].stop)) continue;
            const Move& refusal = stops_[visits_[i].stop].moves[0];
            // A touch that leaves the bag open is passed over, as it is not finished until the bag
            // is closed.
            for (const Move& touch : stops_[refusal.to].moves)
                if (!isSolved(touch.to) && !stops_[touch.to].isBagOpen)
                    return report_.problems.push_back("a refused end does not come back after\n" + wayTo(i) + refusal.lines + touch.lines);
        }
    }

    // A touch that takes points and leaves all as it was could be paid for again and again.
    void findWaste()
    {
        // The move must end at the very stop where it began, with the player free to repeat it.
        // Only the first hit is kept, which by the order of visits_ is the nearest to the start.
        for (int i = 0; i < std::ssize(visits_); ++i)
            for (const Move& move : stops_[visits_[i].stop].moves)
                if (move.cost && move.to == visits_[i].stop && stops_[move.to].state.wait == Wait::Nothing)
                    return void(report_.waste = wayTo(i) + move.lines);
    }

    // The cheapest way on from each stop: by action points first, and then by the number of moves. It buys no continue.
    void findWaysOn()
    {
        // Dijkstra's search, run backwards from all solved stops at once. The pointers lead into
        // the move lists of the stops, so these must not change from here on.
        std::vector<std::vector<std::pair<int, const Move*>>> leadingTo(stops_.size());
        std::priority_queue<WayOn> open;
        for (int stop = 0; stop < std::ssize(stops_); ++stop) {
            if (isSolved(stop)) open.push({stop});
            for (const Move& move : stops_[stop].moves)
                if (!move.needsKeycut) leadingTo[move.to].emplace_back(stop, &move);
        }
        for (waysOn_.resize(stops_.size()); !open.empty();) {
            const WayOn way = open.top();
            open.pop();
            // The first way taken out for a stop is its cheapest, because no move costs less than
            // 0. A stop can wait in the queue several times, and its later entries are dropped
            // here.
            if (waysOn_[way.stop].isKnown()) continue;
            waysOn_[way.stop] = way;
            for (const auto& [stop, move] : leadingTo[way.stop])
                if (!waysOn_[stop].isKnown()) open.push({stop, way.cost + move->cost, way.length + 1, move});
        }
    }

    void findCheapest()
    {
        findWaysOn();
        if (!waysOn_[0].isKnown()) {
            // Moves after a continue are used by carryCheckpoints() but not stored in the stops,
            // so a case can pass findDeadEnd() and still have no way on here.
            if (report_.problems.empty()) report_.problems.push_back("the case cannot be solved without a continue");
            return;
        }
        report_.cost = waysOn_[0].cost;
        // Gives just the line with the chapter, as visit 0 has no lines of its own.
        report_.solution = wayTo(0);
        for (const Move* move = waysOn_[0].move; move; move = waysOn_[move->to].move) report_.solution += move->lines;

        // The fixed seed makes the result the same on each run. With 999 costs the middle one is
        // at index 499, with 499 on either side.
        std::mt19937 dice(1);
        std::array<int, 999> costs;
        std::ranges::generate(costs, [&] { return guess(dice); });
        std::ranges::nth_element(costs, costs.begin() + costs.size() / 2);
        report_.costOfGuessing = costs[costs.size() / 2];
    }

    // Knows what to do next, but makes every other move at random, and gives any answer that has not been wrong before.
    int guess(std::mt19937& dice) const
    {
        int cost = 0;
        std::set<std::string> given;
        for (int at = 0; !isSolved(at);) {
            // Counts as a very dear run instead of being left out, so getting stuck pushes the
            // median up.
            if (!waysOn_[at].isKnown()) return Plenty;
            const auto& moves = stops_[at].moves;
            const bool answers = stops_[at].state.wait == Wait::Selection;
            size_t any = dice() % moves.size();
            // Steps on from the random pick until an answer is new, once round at most; if all
            // were given before, it is back at the first pick. `given` holds the text of the moves
            // and lasts for the whole guess.
            for (size_t i = 0; answers && i < moves.size() && !given.insert(moves[any].lines).second; ++i) any = (any + 1) % moves.size();
            const Move& move = answers || dice() % 2 ? moves[any] : *waysOn_[at].move;
            cost += move.cost;
            at = move.to;
        }
        return cost;
    }

    CaseWalk& walk_;
    RuleEngine engine_;
    const ToolBag::Recipes recipes_ = ToolsMixWorker::getToolsMixList();
    std::map<std::string, SelectScriptText> choices_;
    std::map<std::string, std::vector<std::string>> ways_;

    // Of the move that is being tried.
    Stop next_;
    std::string line_;
    std::vector<Throw> throws_;
    size_t thrown_ = 0;

    // A deque, because push_back leaves references to its elements valid: explore() and tryMove()
    // hold on to a stop and its moves while new stops are added.
    std::deque<Stop> stops_;
    std::vector<IvtCheckpoint> checkpoints_;
    // Their numbers serve as indices in stops_ and checkpoints_, so each new number has to go with
    // one push_back there.
    Numbering numbers_, checkpointNumbers_;
    std::vector<Visit> visits_;
    std::vector<WayOn> waysOn_;
    Report report_;
};

// Gives the value that stands for this one in a state. With comparisons at 2 and 5, a number that
// only rises is held at 6, but 0 and 1 stay apart, as they reach 2 after different numbers of
// steps. One that only falls is held at 1, and one that goes both ways is kept between -8 and 15.
int64_t CaseWalk::Variable::plain(int64_t value) const
{
    if (comparedWith.empty()) return 0;
    const int64_t least = *comparedWith.begin(), most = *comparedWith.rbegin();
    if (rises && falls) return std::clamp(value, least - CounterSlack, most + CounterSlack);
    if (rises || falls) return rises ? std::min(value, most + 1) : std::max(value, least - 1);
    // Here the number is neither added to nor subtracted from, so all values within a gap can
    // become one. With comparisons at 2 and 5, 0 gives 1, 3 and 4 both give 3, 9 gives 6, and 2
    // and 5 stay as they are.
    if (value < least) return least - 1;
    return std::min(value, *std::prev(comparedWith.upper_bound(int(value))) + int64_t(1));
}

// The chapter and the rules are kept by reference and must outlive this object. What is gathered
// here decides which states a walk merges, so it has to be complete before the first one.
CaseWalk::CaseWalk(const ChapterInfoModel& chapter, const IvtRuleFile& rules, Things things)
    : chapter_(chapter), rules_(rules), things_(std::move(things)), variables_(rules.variables.size()), fired_(rules.functions.size())
{
    for (const IvtFunction& rule : rules.functions) {
        for (const IvtCondition& is : rule.conditionList) {
            if (is.type == IvtConditionType::VARIABLE) variables_[is.index].comparedWith.insert(is.value);
            if (is.type == IvtConditionType::CLICK) tappedInRules_.insert(is.name);
            // A tool that the rules merely want held is not noted, so arrive() drops its name
            // after use.
            if (is.type == IvtConditionType::TOOL && is.op != IvtCondition::IsHeld) usedInRules_.insert(is.name);
        }
        // A negative value turns the direction round: adding -2 counts as falling, subtracting -2
        // as rising. plain() chooses its limits by these flags.
        for (const Cue& cue : rule.resultList)
            if (cue.type == IvtResultType::SET_VARIABLE && (cue.op == Cue::Add || cue.op == Cue::Subtract))
                ((cue.op == Cue::Add) == (cue.value > 0) ? variables_[cue.index].rises : variables_[cue.index].falls) = true;
    }
    findSmallTalk();
}

// The line that asks, at the end of the dialogue that begins with this one; empty if it just closes.
const std::string& CaseWalk::choiceAfter(const std::string& first)
{
    // The result is kept for each first line, an empty one too, since isNew stops the loop from
    // running a second time.
    const auto [found, isNew] = choiceAfter_.try_emplace(first);
    std::set<std::string> said;
    for (ScriptModel line; isNew && found->second.empty();) {
        line = ScriptWorker::getScript(said.empty() ? first : line.Link, chapter_.code);
        if (SelectScriptText::read(line)) found->second = line.code;
        if (line.Script.empty() || line.Link.empty() || line.Link == "none") break;
        if (!said.insert(line.code).second) found->second = Ring;
    }
    return found->second;
}

// Whether the rule answers a tap on that object and changes nothing by it but its own counters.
bool CaseWalk::isSmallTalk(const IvtFunction& rule, const std::string& object)
{
    const auto changesNothing = [&](const Cue& cue) {
        using enum IvtResultType;
        // A counter of another thing, or one that has lost its mark, makes the rule matter. So one
        // lost mark can cost others theirs, and findSmallTalk() has to repeat its passes.
        if (cue.type == SET_VARIABLE) return variables_[cue.index].smallTalkOf == object;
        if (cue.type == SHOW_SCRIPT) return cue.op == Cue::Dialogue && choiceAfter(cue.name).empty();
        if (cue.type == OPEN_POPUP) return cue.op != Cue::BS_CLEAR && cue.op != Cue::BS_FAIL;
        return cue.type != CHANGE_SCENE && cue.type != SKILL_LAMP && cue.type != CLOSE_IVT && cue.type != TOOL;
    };
    return objectOf(rule) == object && std::ranges::all_of(rule.resultList, changesNothing);
}

// A variable counts small talk if only small talk with one thing touches it, and no rule that matters waits behind that talk.
void CaseWalk::findSmallTalk()
{
    const int count = int(variables_.size());
    // Starts with as many marks as possible: each variable that is set gets the thing of the last
    // rule that sets it, or none if that rule asks for no tap. The passes below only take marks
    // away, so they come to an end.
    for (const IvtFunction& rule : rules_.functions)
        for (int i = 0; i < count; ++i)
            if (sets(rule, i)) variables_[i].smallTalkOf = objectOf(rule);

    for (bool changed = true; std::exchange(changed, false);)
        for (int i = 0; i < count; ++i) {
            std::string& object = variables_[i].smallTalkOf;
            bool wasAsked = false;
            // wasAsked stays true from the first rule that asks for the variable. A later rule for
            // the same thing may have its turn only when the talk has run out, so if it does more
            // than talk, the count must not be forgotten.
            for (const IvtFunction& rule : rules_.functions) {
                if (object.empty()) break;
                wasAsked |= asks(rule, i);
                if ((asks(rule, i) || sets(rule, i) || (wasAsked && objectOf(rule) == object)) && !isSmallTalk(rule, object)) {
                    object.clear();
                    changed = true;
                }
            }
        }
}

std::vector<Character> CaseWalk::kindsOfCard() const
{
    std::set<int> ids;
    std::map<int, int> thresholds;
    for (const IvtFunction& rule : rules_.functions)
        for (const IvtCondition& is : rule.conditionList) {
            if (is.type == IvtConditionType::CHAR_CARD) ids.insert(is.value);
            if (is.type == IvtConditionType::CHAR_STATE) thresholds[is.index] = is.value;
        }

    // Begins with a card whose id is None. Each stat then splits every card so far into one just
    // below its threshold and one just at it: 2 ids and 2 stats give (1 + 2) * 2 * 2 = 12 cards.
    // `known` is fixed before the inner loop, so the copies are not split again for the same stat.
    std::vector<Character> kinds{{None}};
    for (const int id : ids) kinds.push_back({id});
    for (const auto [stat, threshold] : thresholds)
        for (size_t i = 0, known = kinds.size(); i < known; ++i) {
            kinds[i].chapterStats[stat] = threshold - 1;
            kinds.push_back(kinds[i]);
            kinds.back().chapterStats[stat] = threshold;
        }
    return kinds;
}

std::string CaseWalk::describe(const Character& card) const
{
    // A set, so that a trait asked for by several rules is named once.
    std::set<std::string> traits;
    for (const IvtFunction& rule : rules_.functions)
        for (const IvtCondition& is : rule.conditionList) {
            if (is.type == IvtConditionType::CHAR_CARD)
                traits.insert(concat(card.investigationId == is.value ? "" : "not ", "playing ", is.value));
            if (is.type == IvtConditionType::CHAR_STATE)
                traits.insert(concat(card.chapterStats[is.index] < is.value ? "weak " : "strong ", StatNames[is.index]));
        }
    return traits.empty() ? "any card" : engine::joined(traits, ", ");
}

CaseWalk::Report CaseWalk::walk(const Character& card)
{
    Report report = Walker(*this, card).run();
    for (std::string& problem : report.problems) problem.insert(0, describe(card) + ": ");
    return report;
}

std::vector<CaseWalk::Report> CaseWalk::walkAll()
{
    std::vector<Report> reports;
    for (const Character& card : kindsOfCard()) reports.push_back(walk(card));

    // A rule may wait for small talk that was had much earlier. Then that talk has to be remembered after all.
    bool again = false;
    // A rule that has not fired takes the mark from the counters of the thing it answers, for
    // their being forgotten may be what kept it from firing.
    for (size_t r = 0; r < fired_.size(); ++r)
        for (size_t i = 0; i < variables_.size() && !fired_[r]; ++i)
            if (variables_[i].smallTalkOf == objectOf(rules_.functions[r])) again |= !std::exchange(variables_[i].smallTalkOf, "").empty();
    // The reports so far are dropped and all cards are walked again. Each such round has removed
    // at least one mark, so the rounds come to an end.
    if (again) return walkAll();

    // kindsOfCard() gives at least one card, so there is a last report to add to. Rules are
    // counted from 1 in the text.
    for (size_t r = 0; r < fired_.size(); ++r)
        if (!fired_[r]) reports.back().problems.push_back(concat("rule ", r + 1, ", \"", rules_.functions[r].name, "\", never fires"));
    return reports;
}
