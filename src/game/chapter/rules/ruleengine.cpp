/*
 * Input from the player is stored in `state`, and `search` then takes the first rule whose
 * conditions all hold. That rule's cues go to the end of `state.cues`, where `runResultCueList`
 * takes them from the front and `play` carries them out until one sets `state.wait`. `ended`
 * clears that wait and resumes the list. When the list is empty, the rules are asked again as a
 * `DryList`, until none adds a cue, a wait begins or the limits are hit. State is changed before
 * the screen is told, because the screen may answer from inside the call.
 */
#include "game/chapter/rules/ruleengine.h"

#include "game/base/prelude.h"
#include "game/chapter/rules/skilltable.h"
#include "game/guide/chapterinfo.h"
#include "game/player/skilldata.h"

using engine::toInt;
using Cue = IvtResultCue;
using Failure = RuleScreen::Failure;

namespace {

// The two things in a scene that are free to touch, and that no rule hears of at once.
constexpr auto Backdrop = "sceneImg", Background = "bg";
constexpr auto Footsteps = "Sound_42_2";

// In one go; a rule that keeps holding would never let the player have a turn.
constexpr int MostDryLists = 1000, MostCues = 10'000;
constexpr int RevivalSkills[] = {89, 90, 91, 92};
constexpr int FirstLuckySkill = 9, LuckySkills = 7, SkillRanks = 4;
// Indexed by the `index` of a lamp cue, so the order here must stay that of the lamps.
constexpr Cue::Ment HintOfLamp[] = {Cue::ClueHint, Cue::SenseHint, Cue::ConversationHint};

bool compare(int64_t number, int op, int value)
{
    if (op == IvtCondition::Above) return number > value;
    if (op == IvtCondition::Below) return number < value;
    // An operator other than `Above`, `Below` and `Equal` counts as "not equal": 5 against 5 gives
    // true == false, so the condition fails.
    return (number == value) == (op == IvtCondition::Equal);
}

// `play` stores the result before it acts on the cue. `Nothing` lets the list run straight on;
// anything else holds it until `ended` reports that same value.
Wait waitOf(const Cue& cue)
{
    using enum IvtResultType;
    switch (cue.type) {
    case SHOW_SCRIPT: return cue.op == Cue::Selection ? Wait::Selection : Wait::Dialogue;
    case PLAY_MOVIE: return Wait::Movie;
    case CHANGE_SCENE: return Wait::Scene;
    case PLAY_MONOLOGUE: return Wait::Monologue;
    case OPEN_POPUP: return cue.op == Cue::BS_CLEAR ? Wait::ClearPanel : cue.op == Cue::BS_FAIL ? Wait::FailPanel : Wait::Popup;
    case CLOSE_IVT: return cue.op == Cue::Win ? Wait::ClearPanel : Wait::FailPanel;
    case MINUS_ACTION: return Wait::Penalty;
    case MISSION: return cue.op == Cue::Unannounced ? Wait::Nothing : Wait::MissionTitle;
    case MENT: return cue.op == Cue::Banner ? Wait::MentTitle : Wait::Nothing;
    case EFFECT_IVT: return Wait::Effect;
    case MENT_SCRIPT: return cue.op == Cue::BetweenTurns ? Wait::IdleBubble : Wait::Bubble;
    default: return Wait::Nothing;
    }
}

// Put on the list, this cue is waited for. Handed straight to the screen, it leaves `state.wait`
// alone and holds nothing up.
Cue effect(Cue::Effect kind) { return {.type = IvtResultType::EFFECT_IVT, .op = kind}; }

} // namespace

RuleEngine::RuleEngine(const ChapterInfoModel& chapter, const IvtRuleFile& rules, const Character& character, RuleScreen& screen)
    : chapter_(chapter), rules_(rules), character_(character), screen_(screen)
{
    state.investigator = Investigator(character.chapterStats);
}

// What the player does

void RuleEngine::start()
{
    // The size is taken here because the rules may have been filled in after construction. It must
    // come before the rules are asked, since `holds` indexes the variables without a check.
    state.variables.resize(rules_.variables.size());
    state.trigger = RuleState::Start;
    evaluateAndRun();
}

void RuleEngine::tap(const std::string& object)
{
    if (!isIdle()) return;
    state.clickTry = true;
    state.trigger = RuleState::Click;
    state.clickObject = object;
    if (object == Backdrop) return;
    // The price is paid before the rules are asked, so a tap that cannot be paid for reaches no
    // rule.
    if (object != Background && payForTap()) {
        evaluateAndRun();
        // Empty means that no rule held or that the whole list has been handed out, though its
        // last cue may still be waited for.
        if (state.cues.empty()) {
            state.needToSave = true;
            state.clickSelectScript = false;
        }
    }
    // Set after the rules have run, so a list that ran dry inside this call has not counted this
    // tap; a later run that gets to a dry list does.
    state.needToUpdateCoolTime = true;
}

void RuleEngine::closeTools(const std::string& usedTool)
{
    // Closing the tools without using one keeps the earlier name, so conditions on that tool go on
    // holding.
    if (!usedTool.empty()) state.usedTool = usedTool;
    if (isIdle()) evaluateAndRun();
}

// No defence helps against the cost of walking, and the case is not lost before the player has arrived.
void RuleEngine::changeScene(const Entrance& place)
{
    if (!isIdle()) return;
    const auto move = IvtResultCue::scene(place, chapter_.code);
    state.sceneCode = move.name;
    state.wait = Wait::Scene;
    // `exchange` hands back the old value, so the first arrival costs nothing and makes no sound.
    // If the walk uses up the points, `runResultCueList` notices once the scene has ended and the
    // list is dry.
    if (std::exchange(state.isStartScene, true)) {
        sound(Footsteps);
        setAction(toInt(double(state.investigator.action()) - move.value));
    }
    screen_.play(move);
}

void RuleEngine::answer(const std::string& code)
{
    if (state.wait != Wait::Selection) return;
    state.selectScript = code;
    // The cues left behind the choice are played first; the rules hear of the answer when those
    // have run out.
    ended(Wait::Selection);
}

void RuleEngine::timeOver(const std::string& code)
{
    if (state.wait != Wait::Selection) return;
    state.wait = Wait::Nothing;
    state.selectTimeOverCode = code;
    // Here the rules are asked at once, unlike after an answer, but the cues they give still queue
    // behind those that are left.
    evaluateAndRun();
}

// In the second after a penalty a hint cuts that wait short, and takes its turn behind the cues that are left.
void RuleEngine::pressHint(int idx, const std::string& mentCode)
{
    if (state.wait != Wait::Nothing && state.wait != Wait::Penalty) return;
    // During a penalty `sceneBlockMode` keeps `isIdle` false, so the hint is `InTurn` and its end
    // resumes the list. Between turns it becomes an `IdleBubble`, whose end does not.
    state.cues.push_back(
        {.type = IvtResultType::MENT_SCRIPT, .name = mentCode, .op = isIdle() ? Cue::BetweenTurns : Cue::InTurn, .index = idx});
    state.wait = Wait::Nothing;
    runResultCueList();
}

void RuleEngine::continueRun()
{
    if (state.wait != Wait::FailPanel || !state.checkpoint) return;
    const auto& [findings, selection] = *state.checkpoint;
    // Compared before the next line overwrites the scene.
    const bool isOtherScene = findings.sceneCode != state.sceneCode;
    // The cast limits the copy to the `Findings` part: points, buffs, lamps and the used tool stay
    // as they are. The checkpoint itself is kept, so the same one can serve again.
    static_cast<Findings&>(state) = findings;
    state.isStartScene |= isOtherScene;
    state.wait = selection.empty() ? Wait::Nothing : Wait::Selection;
    // Must precede the run below, which would otherwise find no points on a dry list and fail
    // again.
    setAction(state.investigator.maxActionTotal());
    screen_.showCheckpoint(isOtherScene);
    screen_.showRefill();
    runResultCueList();
}

// What the screen reports

void RuleEngine::ended(Wait what)
{
    if (what == Wait::Scene) state.clickTry = false;
    if (what == Wait::Scene || what == Wait::Dialogue) state.needToUpdateCoolTime = true;
    // A hint may have ended the penalty's wait early; its second is over only now.
    const bool wasBlocked = what == Wait::Penalty && std::exchange(state.sceneBlockMode, false);
    // If a hint has replaced the penalty's wait, the end of the penalty still gets past this test
    // through `wasBlocked`. The run it asks for does nothing while the hint is being waited for.
    if (state.wait == what)
        state.wait = Wait::Nothing;
    else if (!wasBlocked)
        return;
    if (what != Wait::IdleBubble) runResultCueList();
}

void RuleEngine::linkSelection(const std::string& line)
{
    // The line's own code is stored like an answer, so a `SELECT_SCRIPT` condition can match it.
    state.selectScript = line;
    state.cues.push_back(Cue::script(line, chapter_.code));
    runResultCueList();
}

void RuleEngine::endRefused()
{
    if (state.wait != Wait::ClearPanel) return;
    state.wait = Wait::Nothing;
    // The list is not run here, so the rules stay silent until the player's next move.
    state.cues.clear();
}

// Finding the rule

// An answer and a time-out are used up by the first condition that matches them, whatever becomes of its rule.
bool RuleEngine::holds(const IvtCondition& condition)
{
    using enum IvtConditionType;
    const auto& [type, name, op, value, index] = condition;
    switch (type) {
    case CLICK:
        if (state.trigger != RuleState::Click || state.clickObject != name) return false;
        // Unless either eye will do, the state of the second eye must agree with the operator.
        return op == IvtCondition::AnyEye || state.isSecondEye == (op == IvtCondition::EyeOn);
    case VARIABLE: return compare(state.variables[index], op, value);
    case CHAR_CARD: return (character_.investigationId == value) == (op == IvtCondition::Is);
    case SELECT_SCRIPT:
        if (state.selectScript != name) return false;
        state.selectScript.clear();
        // An assignment, not a comparison: it notes that an answer led here, which `failType`
        // reads later, and returns true.
        return state.clickSelectScript = true;
    case SCENE: return state.sceneCode == name;
    case START: return state.trigger == RuleState::Start;
    case USE_SKILL: return state.heldSkill && state.heldSkill->id == value;
    // With an operator other than `Is` the test is turned round: the stat must be below the value.
    case CHAR_STATE: return (state.investigator.total(index) >= value) == (op == IvtCondition::Is);
    case TOOL:
        if (op == IvtCondition::IsHeld) return state.bag.hasTool(name);
        // An empty name counts as "not used", so it fails with `Is` and holds with the opposite
        // operator.
        return (!name.empty() && state.usedTool == name) == (op == IvtCondition::Is);
    case SELECT_TIME_OVER:
        if (name.empty() || state.selectTimeOverCode != name) return false;
        state.selectTimeOverCode.clear();
        return true;
    case NEVER: break;
    }
    return false;
}

RuleEngine::Match RuleEngine::search()
{
    Match match;
    const bool holdsSkill = state.heldSkill.has_value();
    for (const IvtFunction& function : rules_.functions) {
        bool all = true, isTapped = false, asksForSkill = false;
        for (const IvtCondition& condition : function.conditionList) {
            // Asked even when an earlier condition has failed. Stopping early would leave a
            // matching answer unused and miss a later condition that asks for a skill.
            const bool held = holds(condition);
            all &= held;
            isTapped |= held && condition.type == IvtConditionType::CLICK;
            // Any skill condition counts while a skill is held, even one that asks for a different
            // skill.
            asksForSkill |= holdsSkill && condition.type == IvtConditionType::USE_SKILL;
        }
        match.sawSkill |= asksForSkill;
        // Who touches a thing with a skill does not touch it with the bare hand.
        if (!all || (holdsSkill && isTapped && !asksForSkill)) continue;
        match.function = &function;
        match.triesSkill = isTapped && asksForSkill;
        break;
    }
    return match;
}

// A lit lamp with a cue to light it gives true != true, so nothing changes.
bool RuleEngine::changesLamp(const Cue& cue) const { return state.lamps[cue.index] != (cue.op == Cue::On); }

void RuleEngine::checkCondition()
{
    const auto [function, triesSkill, sawSkill] = search();
    if (triesSkill) {
        // The dice give 0 to 99, so a chance of 30 succeeds on 0 to 29. A failed try returns
        // before the rule is reported or its cues are queued.
        if (dice(100) >= state.heldSkill->chance) return screen_.play(effect(Cue::Failure));
        sound(SkillUse::of(state.heldSkill->id).heldSound);
        // Queued ahead of the rule's own cues, so these wait until the success has been shown.
        state.cues.push_back(effect(Cue::Success));
    } else if (sawSkill) {
        // This does not stop the search's result: a rule that needs no skill may have been found,
        // and its cues still follow.
        screen_.play(effect(Cue::EmptyObject));
    }
    if (!function) return;
    screen_.fired(*function);
    // A lamp cue that would change nothing is left out. Otherwise a rule that just keeps a lamp
    // lit would refill the dry list each time, until the limit stopped it.
    for (const Cue& cue : function->resultList)
        if (cue.type != IvtResultType::SKILL_LAMP || changesLamp(cue)) state.cues.push_back(cue);
}

void RuleEngine::evaluateAndRun()
{
    checkCondition();
    // Without cues no run starts, so the tapped object stays remembered and no turn is counted.
    if (!state.cues.empty()) runResultCueList();
}

// A look at the rules that only switches lamps. It may come in the middle of a dialogue, so it plays nothing and uses no answer up.
void RuleEngine::refreshLamps()
{
    // `tie` makes a tuple of references, so assigning `before` to it writes the old values back
    // into `state`.
    auto pending = std::tie(state.selectScript, state.selectTimeOverCode, state.clickSelectScript);
    const std::tuple<std::string, std::string, bool> before = pending;
    const IvtFunction* function = search().function;
    pending = before;
    if (!function) return;
    for (const Cue& cue : function->resultList)
        if (cue.type == IvtResultType::SKILL_LAMP) switchLamp(cue);
}

// Playing the list

void RuleEngine::runResultCueList()
{
    // A screen that reports an end from inside `play` comes back here while the loop is running.
    // It returns at once, and the outer loop goes on because the wait is cleared.
    if (running_ || state.wait != Wait::Nothing) return;
    running_ = true;
    int dryLists = 0;
    for (int played = 0; state.wait == Wait::Nothing; ++played) {
        if (dryLists > MostDryLists || played > MostCues) {
            screen_.stalled();
            state.cues.clear();
            break;
        }
        if (state.cues.empty()) {
            ++dryLists;
            // Points are looked at when the list is dry, so a rule that spends the last one still
            // plays its remaining cues. Revival and failure both set a wait, which ends the loop
            // unless the screen clears it at once.
            if (state.investigator.action() <= 0) {
                if (!checkRevival()) fail({.failType = failType(), .silencesMusic = false});
                continue;
            }
            // With the trigger changed, a click or start rule cannot hold a second time for the
            // same event.
            state.trigger = RuleState::DryList;
            checkCondition();
            if (state.cues.empty()) break;
        }
        if (!state.checkpoint) {
            // Taken while the first cue is still on the list, so a continue from the start plays
            // it again. The braces keep just the `Findings` part of the state.
            state.checkpoint = {state};
            screen_.caseBegun();
        }
        // Moved out before it is played, because `play` can lead to changes of the list, and a
        // reference into it would not survive them.
        const Cue cue = std::move(state.cues.front());
        state.cues.pop_front();
        play(cue);
    }
    running_ = false;
    // One dry list during the run is enough to end the turn, even if a rule has refilled the list
    // since and a cue is now being waited for.
    if (dryLists && state.needToUpdateCoolTime) endTurn();
    state.clickObject.clear();
}

void RuleEngine::play(const Cue& cue)
{
    using enum IvtResultType;
    // Set first, so that an end reported at once finds its wait. `punish`, `fail` and
    // `checkRevival` may replace it.
    state.wait = waitOf(cue);
    switch (cue.type) {
    case TUTORIAL: return;
    case SET_VARIABLE: return setVariable(cue);
    case SKILL_LAMP: return switchLamp(cue);
    case MINUS_ACTION: return punish(cue);
    case SHOW_SCRIPT:
        // The cue has already left the list, so the checkpoint names the choice and keeps just the
        // cues behind it. Plain dialogue does not reach the `exchange` and leaves the flag
        // standing.
        if (cue.op == Cue::Selection && std::exchange(state.needToSave, false)) state.checkpoint = {state, cue.name};
        break;
    case CHANGE_SCENE:
        state.sceneCode = cue.name;
        if (std::exchange(state.isStartScene, true)) minusAction(cue.value);
        break;
    case MISSION: state.missionCode = cue.op == Cue::Done ? "" : cue.name; break;
    case TOOL:
        if (cue.op == Cue::Take)
            return screen_.play({.type = TOOL, .name = cue.name, .op = cue.op, .index = state.bag.removeTool(cue.name)});
        state.bag.addTool(cue.name);
        break;
    case OPEN_POPUP: state.continueCount += cue.op == Cue::BS_FAIL; break;
    case CLOSE_IVT:
        screen_.play(cue);
        if (cue.op == Cue::Lose) fail({Failure::Mistaken});
        return;
    default: break;
    }
    screen_.play(cue);
}

void RuleEngine::switchLamp(const Cue& cue)
{
    // Asked again although `checkCondition` has filtered, since a cue played in between may have
    // switched the same lamp.
    if (!changesLamp(cue)) return;
    state.lamps[cue.index] = cue.op == Cue::On;
    screen_.play(cue);
    // The player has found what the lamp stood for, so its hint has nothing more to say.
    if (cue.op == Cue::Off && std::exchange(state.clickTry, false)) screen_.dropHint(HintOfLamp[cue.index]);
}

void RuleEngine::setVariable(const Cue& cue)
{
    int64_t& variable = state.variables[cue.index];
    switch (cue.op) {
    case Cue::Add: variable += cue.value; break;
    case Cue::Subtract: variable -= cue.value; break;
    case Cue::Set: variable = cue.value; break;
    // The dice start at 0, so a value of 6 rolls 1 to 6.
    case Cue::Roll: variable = dice(cue.value) + 1; break;
    }
}

void RuleEngine::punish(const Cue& cue)
{
    minusAction(cue.value);
    state.sceneBlockMode = state.investigator.action() > 0;
    screen_.play(cue);
    // A penalty that takes the last point fails at once, without waiting for the list to run dry.
    // The checkpoint exists by now, because `runResultCueList` makes it before the first cue is
    // played.
    if (state.investigator.action() <= 0 && !checkRevival()) fail({failType(), !state.checkpoint->selection.empty()});
}

void RuleEngine::sound(const char* name)
{
    // An empty name stands for no sound, as in the skill table's defaults.
    if (*name) screen_.play({.type = IvtResultType::EFFECT_SOUND, .name = name, .value = 1});
}

void RuleEngine::endTurn()
{
    state.needToUpdateCoolTime = false;
    // A held skill is let go when the turn ends, whether or not it was tried.
    if (std::exchange(state.heldSkill, {})) screen_.coolHeldSkill();
    screen_.updateCoolTime();
    state.investigator.updateBuffs();
    buffsChanged();
}

// Action points

void RuleEngine::setAction(int points)
{
    const int before = state.investigator.action();
    state.investigator.action(points);
    if (state.investigator.action() != before) screen_.showAction();
}

void RuleEngine::minusAction(int points)
{
    const Investigator& who = state.investigator;
    // Worked out in 64 bits and clamped, since a large rule value could take the difference
    // outside the range of `int`.
    setAction(int(std::clamp<int64_t>(int64_t(who.action()) - who.defended(points, chapter_.trapLimit), INT_MIN, INT_MAX)));
}

bool RuleEngine::payForTap()
{
    const int cost = chapter_.actionCost(ObjectWorker::getObject(state.clickObject).Action);
    // Having exactly enough will do: 5 points pay a cost of 5, and the rules are still asked at 0.
    if (state.investigator.action() >= state.investigator.defended(cost, chapter_.trapLimit)) {
        minusAction(cost);
        return true;
    }
    if (!checkRevival()) {
        setAction(0);
        fail({Failure::Exhausted});
    }
    // A revival refills the points but does not carry out the tap that led to it.
    return false;
}

bool RuleEngine::checkRevival()
{
    for (const int skillCode : RevivalSkills)
        if (const BuffModel* buff = state.investigator.hasBuff(skillCode)) {
            // The first revival buff found decides. With a value of 40, rolls 0 to 39 revive; a
            // higher roll keeps the buff and tries no other.
            if (dice(100) >= buff->values[StatInfo::ACTION]) return false;
            setAction(state.investigator.maxActionTotal());
            state.investigator.removeBuff(skillCode);
            buffsChanged();
            state.wait = Wait::Revival;
            screen_.showSkillEffect(skillCode);
            return true;
        }
    return false;
}

Failure::Type RuleEngine::failType() const { return state.clickSelectScript ? Failure::Mistaken : Failure::Exhausted; }

void RuleEngine::fail(const Failure& failure)
{
    state.wait = Wait::FailPanel;
    ++state.continueCount;
    screen_.showFail(failure);
}

// Skills

void RuleEngine::holdSkill(const SkillData& skill)
{
    const StatTotals divisors{skill.action, skill.pointer, skill.sense, skill.conversation};
    double sum = 0;
    // A divisor of 0 leaves its stat out. Stats 60 and 40 with divisors 2 and 4 give 30 + 10 = 40,
    // which a probability of 35 cuts to 35.
    for (int stat = 0; stat < StatData::COUNT; ++stat)
        if (divisors[stat]) sum += double(character_.tableStats[stat]) / divisors[stat];
    state.heldSkill = {skill.id, toInt(std::min(sum, skill.probability))};
}

void RuleEngine::clickSkill(const SkillData& skill, bool isInit)
{
    const SkillUse use = SkillUse::of(skill.id);
    if (use.kind == SkillUse::None) return;
    // Draws one of seven groups of four ids and keeps the rank: id 87 with a roll of 2 gives 9 + 8
    // + 87 - 85 = 19. It is merely announced; no points or buffs change here.
    if (use.kind == SkillUse::Lucky) return screen_.announceSkill(FirstLuckySkill + dice(LuckySkills) * SkillRanks + skill.id - use.first);

    Investigator& who = state.investigator;
    sound(use.sound);
    if (use.kind == SkillUse::Refill || use.kind == SkillUse::Heal) {
        const int percent = who.totalSkill(StatInfo::ACTION) + skill.action;
        // A heal adds a share of the full gauge, not of what is left: 15 percent of 200 adds 30.
        setAction(use.kind == SkillUse::Refill ? who.maxActionTotal() : who.action() + toInt(who.maxActionTotal() / 100.0 * percent));
        screen_.showRefill();
    } else {
        if (use.kind == SkillUse::Vigour) setAction(who.action() + who.maxActionPlus());
        if (use.kind == SkillUse::Ready) {
            screen_.resetCoolTime();
            // Comes before `addBuff`, so this update does not touch the new buff.
            who.updateBuffs();
        }
        who.addBuff(skill);
        buffsChanged();
    }
    if (!isInit) screen_.showSkillEffect(skill.id);
}

void RuleEngine::buffsChanged()
{
    screen_.showBuffs();
    // Callers change the buffs first, so the lamp rules are judged by the new ones.
    refreshLamps();
}
