/*
 * Turns the text of a chapter's rule file into conditions and cues that the engine can use without
 * reading text again. `IvtRuleFile::read()` takes in all the lines first, then gives them one by
 * one to `Parser`, which adds each condition or cue to the latest rule. `Fields` splits the
 * argument, and the chapter's tables supply thresholds, costs and kinds while parsing. The order
 * of the lines matters: a rule must begin before its parts, and variables are numbered as they
 * first appear.
 */
#include "game/chapter/rules/ivtrulefile.h"

#include "game/base/prelude.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/guide/fieldreader.h"

using engine::split, engine::toInt;

namespace {

using Cue = IvtResultCue;

// In the order of the stat index that a CHAR_STATE condition gives, 0 to 3.
constexpr const char* StatLetters[] = {"A", "P", "S", "C"};
constexpr auto PenaltyLetter = "H";

// A kind, a type or an operator; -1 unless it is all digits.
int codeIn(const std::string& text)
{
    // At most eight digits, so the number fits an int. A minus sign is refused as well, so -1 can
    // only mean failure.
    const bool isCode = !text.empty() && text.size() < 9 && text.find_first_not_of("0123456789") == text.npos;
    return isCode ? toInt(text) : -1;
}

// A condition or a cue, taken apart.
struct Fields {
    // From "0!1!key;2;5" come the type 1, the whole argument "key;2;5" and the fields "key", "2"
    // and "5". The number in front is not used. Padding to three pieces lets a short text be read
    // without going out of range; its type is then -1.
    explicit Fields(const std::string& text)
    {
        std::vector<std::string> pieces = split(text, "!");
        pieces.resize(3);
        type = codeIn(pieces[1]);
        whole = pieces[2];
        all = split(whole, ";");
    }

    // A field that is not there reads as empty, so `code()` gives -1 for it and `upTo()` refuses
    // it.
    std::string operator[](size_t i) const { return i < all.size() ? all[i] : ""; }
    int number(size_t i) const { return toInt((*this)[i]); }
    int code(size_t i) const { return codeIn((*this)[i]); }

    int type;
    std::string whole;
    std::vector<std::string> all;
};

bool upTo(int last, int code) { return code >= 0 && code <= last; }

class Parser {
public:
    explicit Parser(const std::string& chapterCode) : chapterCode_(chapterCode) { }

    IvtRuleFile file;

    void parseCommand(const std::string& line)
    {
        enum Kind { Function, Result, Condition };
        std::vector<std::string> pieces = split(line, "#");
        pieces.resize(2);
        const int kind = codeIn(pieces[0]);
        if (kind == Function) return file.functions.push_back({pieces[1]});
        if (kind != Result && kind != Condition) return;
        if (file.functions.empty()) return logWarning("IvtRuleFile", chapterCode_, ": ", line, " stands before the first rule");

        IvtFunction& function = file.functions.back();
        // What cannot be read is still added, as a default. A condition becomes `NEVER`, so its
        // rule cannot fire; were it left out, the rule would hold on fewer conditions than were
        // written.
        const auto orNothing = [&]<class T>(std::optional<T> read) {
            if (!read) logWarning("IvtRuleFile", chapterCode_, ": ", line, " makes no sense in \"", function.name, "\"");
            return read.value_or(T{});
        };
        if (kind == Condition)
            function.conditionList.push_back(orNothing(condition(Fields(pieces[1]))));
        else
            function.resultList.push_back(orNothing(cue(Fields(pieces[1]))));
    }

private:
    int variable(const std::string& name)
    {
        // The index is the size of the list before the name is added, so it is also the name's
        // place there. Conditions and cues share the numbering, so the same name always means the
        // same variable.
        const auto [known, isNew] = indices_.emplace(name, file.variables.size());
        if (isNew) file.variables.push_back(name);
        return known->second;
    }

    std::optional<int> stat(const char* letter) const
    {
        const auto row = ChapterStatWorker::getStat(letter, chapterCode_);
        return row ? std::optional(row->value) : std::nullopt;
    }

    std::optional<IvtCondition> condition(const Fields& fields)
    {
        using enum IvtConditionType;
        // Any number may be cast to the type; one without a case below ends in `default` and is
        // refused.
        IvtCondition read{IvtConditionType(fields.type), fields[0]};
        // Returns a copy of `read` as it is at the call, so the other members must be filled in
        // before.
        const auto withOp = [&](int op, int last) {
            read.op = op;
            return upTo(last, op) ? std::optional(read) : std::nullopt;
        };
        switch (read.type) {
        // A name alone holds with any eye; "key;2" asks for `EyeOn`. An operator that is written
        // but wrong is refused.
        case CLICK: return withOp(fields.all.size() > 1 ? fields.code(1) : IvtCondition::AnyEye, IvtCondition::EyeOn);
        case VARIABLE:
            read.index = variable(fields[0]);
            read.value = fields.number(2);
            return withOp(fields.code(1), IvtCondition::NotEqual);
        case CHAR_CARD: read.value = fields.number(0); return withOp(fields.number(1), IvtCondition::IsNot);
        case SELECT_SCRIPT:
        case SCENE:
        case START:
        case SELECT_TIME_OVER: read.name = fields.whole; return read;
        case USE_SKILL: read.value = fields.number(0); return read;
        case CHAR_STATE: {
            read.index = fields.code(0);
            // There must be exactly two fields, a known stat and a threshold in the chapter's
            // table. So "2;1" takes the threshold of "S" with `IsNot`, and "2;" the same one with
            // `Is`.
            const auto threshold = fields.all.size() == 2 && upTo(3, read.index) ? stat(StatLetters[read.index]) : std::nullopt;
            if (!threshold) return {};
            read.value = *threshold;
            read.op = fields[1].empty() || fields.code(1) == 0 ? IvtCondition::Is : IvtCondition::IsNot;
            return read;
        }
        case TOOL: return withOp(fields.code(1), IvtCondition::IsHeld);
        default: return {};
        }
    }

    std::optional<Cue> cue(const Fields& fields)
    {
        using enum IvtResultType;
        Cue read{IvtResultType(fields.type), fields[0]};
        const auto withOp = [&](int op, int last) {
            read.op = op;
            return upTo(last, op) ? std::optional(read) : std::nullopt;
        };
        switch (read.type) {
        case SHOW_SCRIPT: file.needsDialogue = true; return Cue::script(fields.whole, chapterCode_);
        case PLAY_MOVIE:
        case PLAY_MONOLOGUE:
        case TUTORIAL: read.name = fields.whole; return read;
        case CHANGE_SCENE: return Cue::scene(Entrance::read(fields.whole), chapterCode_);
        case PLAY_SOUND:
            if (read.name == "OFF" || read.name == "off") read.name.clear();
            // For a stop, any second field means `AsBefore`. For a piece of music only 1 changes
            // anything; otherwise it stays `SilentInMovies`.
            if (!fields[1].empty()) read.op = read.name.empty() ? Cue::AsBefore : fields.number(1) == 1 ? Cue::HeardInMovies : read.op;
            return read;
        case SKILL_LAMP:
            read.index = fields.code(0);
            return upTo(IvtRuleFile::LAMP_COUNT - 1, read.index) ? withOp(fields.code(1), Cue::Off) : std::nullopt;
        case SET_VARIABLE:
            read.index = variable(fields[0]);
            read.value = fields.number(2);
            return withOp(fields.code(1), Cue::Roll);
        case OPEN_POPUP:
            read.op = IvtPopupWorker::getPopup(read.name).Type;
            read.fadeIn = Entrance::read(fields.whole).fadeIn;
            return read;
        // "0" is a win without an ending number, kept as -1, and "1;4" a loss with ending 4.
        case CLOSE_IVT: read.value = fields[1].empty() ? -1 : fields.number(1); return withOp(fields.code(0), Cue::Lose);
        // An argument of 0 falls back on the chapter's own penalty, and on 0 if the table has
        // none.
        case MINUS_ACTION: read.value = toInt(fields.whole) ? toInt(fields.whole) : stat(PenaltyLetter).value_or(0); return read;
        case MISSION:
            read.name = fields[1];
            // The file can write only 0 or 1. `Unannounced` comes from the mission table alone,
            // which decides for every 0.
            if (fields.code(0) != Cue::Announced) return withOp(fields.code(0), Cue::Done);
            read.op = MissionWorker::getMission(read.name).MethodType == 0 ? Cue::Announced : Cue::Unannounced;
            return read;
        case MENT:
            // With fewer than two fields the text is the name itself, and the operator stays 0,
            // `Banner`.
            if (fields.all.size() < 2) return read;
            read.name = fields[1];
            return withOp(fields.code(0), Cue::ClueHint);
        case TOOL: return withOp(fields.code(1), Cue::Take);
        case EFFECT_SOUND: read.value = std::max(fields.number(1), 1); return read;
        // 0 is refused here, since the effects count from 1.
        case EFFECT_IVT: return toInt(fields.whole) >= Cue::Success ? withOp(toInt(fields.whole), Cue::EmptyObject) : std::nullopt;
        case MENT_SCRIPT: return Cue{.type = MENT_SCRIPT, .name = fields[2], .index = fields.number(0)};
        default: return {};
        }
    }

    const std::string chapterCode_;
    std::map<std::string, int> indices_;
};

} // namespace

IvtResultCue IvtResultCue::script(const std::string& code, const std::string& chapterCode)
{
    // A line without text gives the cue that does nothing. For the others, the line itself decides
    // between dialogue and selection.
    const ScriptModel line = ScriptWorker::getScript(code, chapterCode);
    if (line.Script.empty()) return {};
    return {IvtResultType::SHOW_SCRIPT, code, SelectScriptText::read(line) ? Selection : Dialogue};
}

IvtResultCue IvtResultCue::scene(const Entrance& place, const std::string& chapterCode)
{
    const auto scene = SceneWorker::getScene(place.code, chapterCode);
    // A scene that is not in the table costs no points.
    return {.type = IvtResultType::CHANGE_SCENE, .name = place.code, .value = scene ? scene->Action : 0, .fadeIn = place.fadeIn};
}

std::optional<IvtRuleFile> IvtRuleFile::read(std::string_view bytes, const std::string& chapterCode)
{
    FieldReader reader(bytes);
    std::vector<std::string> lines(reader.count());
    for (std::string& line : lines) line = reader.text();
    // Checked once after all the lines, so a file that is cut off gives no rules at all rather
    // than some of them.
    if (reader.failed()) return {};

    Parser parser(chapterCode);
    for (const std::string& line : lines) parser.parseCommand(line);
    // A member of a local object is not moved by itself on return, so this spares a copy of all
    // the rules.
    return std::move(parser.file);
}
