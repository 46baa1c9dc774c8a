/*
 * Plays a dialogue as a chain of rows. `show` opens the sheet, `startScript` lays out one row on a
 * fresh page, `type` reveals it with that page's frames, and `tapped` either completes the row or
 * follows its link. `line_` and `typed_` mark how far the writing has come and start again with
 * each row. When the chain ends or reaches a choice, the sheet closes and events tell the rest of
 * the game.
 */
#include "game/chapter/hud/dialogue/scriptcontroller.h"
#include "game/base/events.h"
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

using engine::decodeUtf8, engine::encodeUtf8;

namespace {

constexpr Rect Box{0, 530, 1280, 190}, NamePlate{92, 510, 300, 52};
constexpr Point NameInset{20, 8};
constexpr Rect Words{128, 572, 1010, 122};        // three lines; more move closer together
constexpr double LineHeight = 40, ShortDrop = 14; // one or two lines begin lower
const TextStyle Name{.width = 260, .height = 36, .size = 26, .colour = Palette::Cream};
const TextStyle Line{.size = 26, .colour = Palette::Cream, .shrink = false, .html = true};

// How much of the line stands after the next letter. An opening font tag passes in one go, up to its ">".
size_t typeOn(std::u32string_view line, size_t typed)
{
    // `typed` must be less than the length of the line. For "<font>A" successive calls give 5, 6
    // and 7: the tag, its ">" and the letter. A tag without a ">" is typed letter by letter.
    const bool opensFont = line[typed] == '<' && engine::lowerCase(encodeUtf8(line.substr(typed + 1, 4))) == "font";
    const size_t tagEnd = opensFont ? line.find('>', typed + 1) : line.npos;
    return tagEnd == line.npos ? typed + 1 : tagEnd;
}

} // namespace

ScriptController::ScriptController(std::string chapterCode) : chapterCode_(std::move(chapterCode))
{
    // A pause holds back both the typing and the taps.
    InvestigationEvent::getInstance().pauseGame.on(this, [this] { isPause_ = true; });
    InvestigationEvent::getInstance().resumeGame.on(this, [this] { isPause_ = false; });
}

void ScriptController::show(const std::string& code)
{
    // A script asked for while another runs is dropped, not queued.
    if (isRunning()) return;
    open("curtain", 1, {this, &ScriptController::tapped});
    InvestigationEvent::getInstance().showScript.emit();
    startScript(ScriptWorker::getScript(code, chapterCode_));
}

void ScriptController::startScript(ScriptModel row)
{
    row_ = std::move(row);
    discard(page_);
    page_ = sheet_->add(untouchable(make<Container>()));
    page_->add(make<SpeakerPortrait>(row_.Char, row_.Align == "R" ? SpeakerPortrait::RightMirrored : SpeakerPortrait::Left));
    page_->add(at(Box, image("bg_script")));
    if (const std::string name = ScriptCharWorker::getChar(row_.Char).Name; !name.empty()) {
        page_->add(at(NamePlate, image("bg_script_name")));
        page_->add(at(NamePlate.x + NameInset.x, NamePlate.y + NameInset.y, make<Text>(Name, name)));
    }

    lines_.clear();
    fields_.clear();
    const auto lines = engine::split(row_.Script, "|");
    // Up to three lines keep the step of 40. Four get 122 / 4 = 30.5, and their letters shrink in
    // proportion, from 26 to about 19.8.
    const double step = std::min(LineHeight, Words.height / double(lines.size()));
    const double top = Words.y + (lines.size() < 3 ? ShortDrop : 0);
    for (const std::string& line : lines) {
        const auto field = page_->add(at(Words.x, top + step * double(fields_.size()), make<Text>(Line, line)));
        field->style.size *= step / LineHeight;
        field->height(step);
        fields_.push_back(field);
        lines_.push_back(decodeUtf8(line));
    }
    // Must come before the fields are emptied, as it is the full lines that have to fit the width.
    fitLines(fields_, Words.width);
    for (const auto& field : fields_) field->text("");
    line_ = typed_ = 0;
    // The handler belongs to the page, so it goes when the next row discards that page, and rows
    // do not type over each other.
    page_->onFrame({this, &ScriptController::type});
}

void ScriptController::type()
{
    if (isPause_ || !isScripting() || lines_[line_].empty()) return; // an empty line is a silence, which only a tap ends
    const std::u32string_view line = lines_[line_];
    const auto field = fields_[line_];
    typed_ = typeOn(line, typed_);
    field->text(encodeUtf8(line.substr(0, typed_)));
    if (typed_ < line.size()) return;

    typed_ = 0;
    // Only the last line of a row that leads on gets the mark. It is placed now because the line
    // has its full width.
    if (++line_ < lines_.size() || !isLinked()) return;
    page_->add(at(field->x + field->width(), field->y + field->height() / 2, image("icon_script_more")))->alignPivot(0, 0.5);
}

void ScriptController::skipScript()
{
    for (; isScripting(); ++line_) fields_[line_]->text(encodeUtf8(lines_[line_]));
}

void ScriptController::tapped()
{
    if (isPause_) return;
    if (isScripting()) return skipScript();

    // Copied, because a listener to `closeScript` may start another script and replace `row_`
    // before the link is passed on below.
    const std::string link = row_.Link;
    // Without a link this is a default row, which has no text and so ends the dialogue.
    const ScriptModel next = isLinked() ? ScriptWorker::getScript(link, chapterCode_) : ScriptModel{};
    const bool isChoice = SelectScriptText::read(next).has_value();
    // A plain row with text goes on within the open sheet. A choice is not shown here: the
    // dialogue closes first, and the link is then handed over with `showSelectScript`.
    if (!isChoice && !next.Script.empty()) return startScript(next);

    close();
    page_ = nullptr; // and with it the speaker's picture
    InvestigationEvent::getInstance().closeScript.emit();
    if (isChoice) InvestigationEvent::getInstance().showSelectScript.emit(link);
}
