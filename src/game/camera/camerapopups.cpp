/*
 * Builds and animates the two layers that cover the camera page while a photo is made and once its
 * result is known. The wait popup advances two counters on each frame, and show() turns them into
 * the glow's size and the visible part of the mask. The result popup gets its words and its tap
 * handler after init(), which must have made line_ before setText() writes to it.
 */
#include "game/camera/camerapopups.h"
#include "engine/display/button.h"
#include "engine/display/flipbook.h"
#include "engine/display/stage.h"
#include "game/camera/glowingtext.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

using engine::Stage;

namespace {

constexpr double Dimming = 0.5, BreathStep = 0.1, SparkleRate = 24;
constexpr Point GlowPlace{465, 117}, FramePlace{542, 172}, CaptionPlace{408, 492}, SparkleCentre{636, 332};
constexpr Rect Divider{371, 455, 541, 42};

const TextStyle Line{.width = Stage::Width, .height = 34, .size = 32};
constexpr double BandHeight = 90, BandDarkness = 0.65;

} // namespace

void CameraComposeLoadingPopup::init()
{
    add(darkSheet(Dimming));
    glow_ = add(centred(image("eff_loading_bg")));
    at(GlowPlace + glow_->contentBounds().centre(), glow_);
    add(at(FramePlace, image("eff_loading_img_bg")));
    filling_ = add(at(FramePlace, make<Container>()));
    filling_->add(image("eff_loading_mask"));
    add(at(Divider.centre(), centred(image("common_line_deco"))))->width(Divider.width);
    add(at(CaptionPlace, image("txt_find_ghost")));
    add(at(SparkleCentre, centred(make<engine::Flipbook>(textures("eff00"), SparkleRate))))->play();

    // Without this first call the mask would stand there whole until the first frame.
    show();
    onFrame({this, [this] {
                 breath_ += BreathStep;
                 // Runs up to 100 and then back to 1, so the level never falls to zero.
                 percent_ = percent_ % 100 + 1;
                 show();
             }});
}

void CameraComposeLoadingPopup::show()
{
    // The sine keeps this between 0.5 and 1.5.
    glow_->scale((std::sin(breath_) + 2) / 2);
    const Rect whole = filling_->children().front()->contentBounds();
    const double level = whole.height * percent_ / 100;
    // Uncovered from the bottom up: a mask 200 high at 5 percent shows its lowest 10, from 190
    // down.
    filling_->clip = {0, whole.height - level, whole.width, level};
}

void StringSimpleNoFramePopup::init()
{
    add(darkSheet(0));
    add(at(0, (Stage::Height - BandHeight) / 2, make<Quad>(Stage::Width, BandHeight, 0, BandDarkness)));
    line_ = add(at(0, (Stage::Height - Line.height) / 2, make<GlowingText>(Line)));
}

void StringSimpleNoFramePopup::setText(const std::string& text) { line_->text(text); }

void StringSimpleNoFramePopup::setTouchHandler(Callback<> handler)
{
    add(make<engine::Button>(touchArea(Stage::Width, Stage::Height)))->triggered.on(this, [this, handler] {
        handler();
        remove();
    });
}
