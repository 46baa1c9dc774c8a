/*
 * Builds what a tutorial step puts on the stage: a closing spotlight, a framed text box, or a
 * speaker beside a speech box. Each constructor takes its layout from the step's model and the
 * size of its images or text. `TextBox` is complete once constructed, whereas `SpotLight` and
 * `CharBox` report through `ready`, the first when its hole has closed and paused, the second when
 * its box has been filled.
 */
#include "game/menu/tutorial/tutorialviews.h"
#include "engine/display/stage.h"
#include "game/base/gameinfo.h"
#include "game/guide/texts.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "game/server/tsmanager.h"
#include "game/ui/look.h"

namespace {

constexpr double Width = GameInfo::GAME_WIDTH, Height = GameInfo::GAME_HEIGHT;
constexpr double SpotDimming = 0.75, OpeningScale = 10, ShrinkSeconds = 0.5, PauseSeconds = 0.5;
constexpr double Gap = 10;

constexpr Rect SpeechBox{20, 530, 1240, 180};
constexpr double SpeakerRoom = 380, SpeakerHeight = 520;

Ref<Text> wordsOf(const TutorialModel& step, TextStyle style)
{
    style.html = true;
    style.leading = 6;
    return make<Text>(style, transDesc(step.text));
}

} // namespace

SpotLight::SpotLight(const TutorialModel& step, Callback<> ready)
{
    // Unit squares for now; `dimAround` stretches them to the strips above, left of, right of and
    // below the hole.
    for (auto& shade : shades_) shade = add(engine::covering(make<Quad>(1, 1, 0, SpotDimming)));
    hole_ = add(at(step.spotX, step.spotY, sized(step.spotWidth, step.spotHeight, centred(image("tuto_hole")))));
    hole_->alpha = SpotDimming;
    // The final scale has to be noted before the hole is enlarged, as the tween leads back to it.
    const Point closed{hole_->scaleX, hole_->scaleY};
    hole_->scale(OpeningScale);
    // Fits the strips to the enlarged hole before the tween's first update.
    dimAround();
    tween(*this, ShrinkSeconds, {{hole_->scaleX, closed.x}, {hole_->scaleY, closed.y}},
          {Ease::In, {this, &SpotLight::dimAround}, {this, [this, ready] {
                                                         engine::after(PauseSeconds, {this, [ready] { ready(); }});
                                                     }}});
}

void SpotLight::dimAround()
{
    // Whole numbers, so that strips and hole share their edges. A hole at (300, 200) of 100 x 80
    // leaves 200 above it, 300 to its left, and strips from x = 400 and y = 280.
    const Rect hole = hole_->boundsIn(this).rounded();
    // A hole reaching above the stage still leaves a strip 1 high: from y = -50 to 150, `top` is 1
    // and `between` 149.
    const double top = std::max(hole.y, 1.), between = hole.bottom() - top;
    at({0, 0, Width, top}, shades_[0]);
    at({0, top, std::max(hole.x, 1.), between}, shades_[1]);
    at({hole.right(), top, std::max(Width - hole.right(), 0.), between}, shades_[2]);
    at({0, hole.bottom(), Width, std::max(Height - hole.bottom(), 0.)}, shades_[3]);
}

TextBox::TextBox(const TutorialModel& step)
{
    touchable = false;
    const auto words = wordsOf(step, {.size = 24, .align = Align::Left});
    const double side = image("tuto_line2")->width(), rim = image("tuto_line1")->height();
    // The frame grows with the words: 300 wide, with side lines of 4, they give 300 + 2 * (4 + 10)
    // = 328.
    const Rect box{0, 0, words->width() + 2 * (side + Gap), words->height() + 2 * (rim + Gap)};

    add(at(box, step.block == TutorialStep::Caption ? Ref<DisplayObject>(make<Quad>(1, 1, 0, 0.5)) : image("tuto_txtboxbg")));
    add(at(side + Gap, rim + Gap, words));
    for (const double y : {0., box.height - rim}) add(at({0, y, box.width, rim}, image("tuto_line1")));
    // The side lines start below the upper rim and end above the lower one, so they do not overlap
    // in the corners.
    for (const double x : {0., box.width - side}) add(at({x, rim, side, box.height - 2 * rim}, image("tuto_line2")));
    add(image("tuto_dot"));
    add(at(box.width, box.height, image("tuto_dot")))->alignPivot(1, 1);

    const Point middle = box.centre();
    // For `textTail` 1 to 4: left, right, top and bottom. Each tail turns about the middle of its
    // own left edge, which sits on the frame.
    const struct {
        Point place;
        int degrees;
    } tails[] = {{{0, middle.y}, 180}, {{box.width, middle.y}, 0}, {{middle.x, 0}, 270}, {{middle.x, box.height}, 90}};
    // The cast turns 0 - 1 into a huge number, so a single test rules out values below 1 as well
    // as above 4.
    if (size_t(step.textTail - 1) >= std::size(tails)) return;
    const auto tail = add(at(tails[step.textTail - 1].place, image("tuto_tail")));
    tail->alignPivot(0, 0.5);
    tail->rotation = getDeg2Rad(tails[step.textTail - 1].degrees);
}

CharBox::CharBox(const TutorialModel& step, Callback<> ready)
{
    // Values 1 and 2 share one picture, 3 and 4 the other; odd ones stand on the left, even ones
    // on the right. Any other value has no speaker.
    const std::string file = step.textTail <= 2 ? "scriptCharImgs/A0.png" : "scriptCharImgs/C0.png";
    const bool speaks = step.textTail >= 1 && step.textTail <= 4 && AssetCache::exists(file);
    const Callback<const Resource&> arrived{this, [=, this](const Resource& speaker) {
                                                // Logged only if a picture was expected. The box is
                                                // shown either way, and before `ready`, so the step
                                                // can still be read and ended.
                                                if (speaks && !speaker.picture)
                                                    transport().log("CharBox",
                                                                    "튜토리얼 - 스크립트의 캐릭터 이미지 생성도중 오류가 발생했습니다.");
                                                show(step, speaker.picture);
                                                ready();
                                            }};
    // Without a speaker the same callback gets an empty resource, so both cases build the box in
    // one place.
    speaks ? ResourceLoader::getInstance().loadResource(file, arrived) : engine::answerLater(arrived, {});
}

void CharBox::show(const TutorialModel& step, const Texture& speaker)
{
    const bool onTheLeft = step.textTail % 2;
    // A speaker takes 380 from the text, leaving 1240 - 380 = 860. The words then begin at x = 400
    // beside a left speaker, and at 20 beside a right one.
    const double room = speaker ? SpeakerRoom : 0;
    add(darkSheet(0.7));
    add(at(SpeechBox, scale9({"tutorial_txt_box", {20, 20, 60, 60}})));
    add(at(SpeechBox.x + (onTheLeft ? room : 0), SpeechBox.y,
           wordsOf(step, {.width = SpeechBox.width - room, .height = SpeechBox.height, .size = 28})));
    if (!speaker) return;
    const auto picture = add(at(onTheLeft ? 0 : Width, Height, untouchable(make<Image>(speaker))));
    // Pinned by the lower corner on its own side, so scaling keeps the picture against the stage's
    // edge.
    picture->alignPivot(!onTheLeft, 1);
    // Only ever shrinks: a picture 1040 high is halved to 520, one of 400 keeps its size.
    picture->scale(std::min(1., SpeakerHeight / speaker->height()));
}
