/*
 * Asks the player a question and waits until an answer is picked or the time runs out. show()
 * builds the speaker, the question and the answers on the overlay's sheet, and each button carries
 * its code to answer(). A timed question also gets a clock, whose frame callback is countDown().
 * Both ends close the sheet before they emit, so a listener finds the overlay free for another
 * question. Pauses arrive as events and are remembered in isPause_ whether or not a question is
 * open.
 */
#include "game/chapter/hud/dialogue/selectscript.h"
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/server/tsmanager.h"

namespace {

constexpr auto Answered = "Sound_37";
constexpr Rect QuestionBox{-341, 70, 682, 139}; // x from the middle of question and answers
constexpr double LineStep = 37, TimedLift = 9, ClockTop = 174;
// Four answers fit at full size: 4 * 107 + 3 * 15 = 473. With more of them the list scales itself
// down.
constexpr double AnswersTop = 251, AnswerGap = 15, AnswersRoom = 4 * Btn_selectScene::Height + 3 * AnswerGap;
constexpr Rect Bar{30, 8, 313, 8};
constexpr Skin BarFill{"time_gauge1", {2, 2, 309, 4}};
// The clock counts frames, not time, so its seconds hold only while the game runs at this rate.
constexpr int FramesASecond = 30;
const TextStyle Question{.size = 24, .colour = Palette::Cream, .html = true};

} // namespace

ScriptTimeProgress::ScriptTimeProgress(int maxValue)
{
    touchable = false;
    add(image("time_image"));
    bar_ = add(at(Bar, make<engine::ProgressBar>(image("time_gauge_bg"), scale9(BarFill))));
    bar_->range(0, maxValue);
    value(maxValue);
}

SelectScript::SelectScript()
{
    InvestigationEvent::getInstance().pauseGame.on(this, [this] { pause(true); });
    InvestigationEvent::getInstance().resumeGame.on(this, [this] { pause(false); });
}

void SelectScript::show(const SelectScriptText& choice)
{
    // open() would replace the sheet, and the question that is being asked would vanish without
    // either event.
    if (isRunning()) return;
    open("bg_black", 0.7);

    // The speaker stands on one side and the question on the other.
    double centre = WholeStage.width / 2;
    // With the speaker on the left the question is centred at two thirds of the width, with one on
    // the right at one third. Another Align shows no speaker and leaves it in the middle.
    if (const bool isLeft = choice.Align == "L"; isLeft || choice.Align == "R") {
        sheet_->add(make<SpeakerPortrait>(choice.Char, isLeft ? SpeakerPortrait::Left : SpeakerPortrait::Right));
        centre = WholeStage.width * (isLeft ? 2 : 1) / 3;
    }
    addQuestion(choice.question, centre, choice.isTimed);

    answers_ = sheet_->add(at(centre, AnswersTop, make<ListButtons>(AnswerGap, AnswersRoom)));
    for (const auto& [text, code] : choice.answers) answers_->addButton(text, {this, [this, code] { answer(code); }});

    // The member still holds the clock of the last timed question. Without this reset pause()
    // would take an untimed one for timed and hide its words.
    clock_ = nullptr;
    if (choice.isTimed) startClock(choice, centre);
    pause(isPause_); // what has ended during a pause may ask
}

void SelectScript::addQuestion(const std::string& question, double centre, bool isTimed)
{
    sheet_->add(at(centre + QuestionBox.x, QuestionBox.y, sized(QuestionBox.width, QuestionBox.height, image("bg_quest_title"))));
    question_ = sheet_->add(make<Container>());

    const auto lines = engine::split(question, "|");
    // The lines share the height evenly but start only LineStep apart: two untimed lines are 69.5
    // high each, with their tops at 70 and 107.
    const double height = QuestionBox.height / double(lines.size());
    double top = QuestionBox.y - (isTimed ? TimedLift : 0);
    for (const std::string& line : lines) {
        question_->add(at({centre + QuestionBox.x, top, QuestionBox.width, height}, make<Text>(Question, line)));
        top += LineStep;
    }
}

void SelectScript::startClock(const SelectScriptText& choice, double centre)
{
    const Card& asked = player().equipCharData;
    // Without an equipped character the stat counts as 0. Ten seconds make 300 frames, which is
    // also the full length of the bar.
    framesLeft_ = choice.seconds(asked ? asked->getTotalStatConversation() : 0) * FramesASecond;
    timeOverCode_ = choice.timeOverCode;
    clock_ = sheet_->add(make<ScriptTimeProgress>(framesLeft_));
    at(centre - clock_->width() / 2, ClockTop, clock_)->onFrame({this, &SelectScript::countDown});
}

void SelectScript::countDown()
{
    if (isPause_ || transport().preLoaderShown()) return; // nobody can answer beneath the spinner
    clock_->value(framesLeft_);
    // Tested before it is lowered: from 2, two calls return and the third ends the question.
    if (framesLeft_-- > 0) return;
    close();
    // The code is moved out first, so a listener that opens another timed question can set a new
    // one without changing what is being emitted.
    InvestigationEvent::getInstance().SelectTimeOver.emit(std::exchange(timeOverCode_, {}));
}

void SelectScript::pause(bool isPause)
{
    isPause_ = isPause;
    // The state is stored above this line, so a question that opens later can take it over. An
    // untimed one has no clock and stays readable.
    if (!isRunning() || !clock_) return;
    clock_->visible = question_->visible = !isPause;
    answers_->txtVisible(!isPause);
}

void SelectScript::answer(const std::string& code)
{
    effectSound(Answered);
    close();
    InvestigationEvent::getInstance().selectScript.emit(code);
}
