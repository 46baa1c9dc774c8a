// Three unlike screens, made of nothing but the engine and the sample content: what a screen needs must stay this short.
#include "engine/assets/assetmanager.h"
#include "engine/core/log.h"
#include "engine/display/button.h"
#include "engine/display/flipbook.h"
#include "engine/display/scrollcontainer.h"
#include "engine/display/textinput.h"
#include "engine/motion/armature.h"
#include "tests/support/places.h"
#include "tests/support/stagetest.h"

using namespace engine;
using testing::Contains, testing::ElementsAre, testing::IsEmpty;

namespace {

const Path Assets = packedContent() / "storage/assets";

// Each test starts with its own log capture and an empty list of what was heard. The teardown
// turns one logged warning or error into a failure, so a screen that looks right but complains
// still fails.
class Screens : public StageTest {
protected:
    // With MORVANE_SHOTS naming a folder, the picture is also saved there.
    Bitmap look(std::string_view name)
    {
        offerPicture(concat("engine_", name, ".png"));
        return picture();
    }
    void TearDown() override { EXPECT_EQ(log.count("warning") + log.count("error"), 0) << testing::PrintToString(log.lines()); }

    LogCapture log;
    std::vector<std::string> heard;
};

// A portrait in a frame whose light runs through the colours of the grades, with a star that twinkles on its corner.
class Card : public Button {
public:
    static constexpr double Width = 172;

    Card(const AssetManager& assets, int number) : Button(make<Image>(assets.getTexture("card_class_bg")))
    {
        // The remainder hands the portraits out again and again among the thousand cards: with 12
        // of them, card 25 would show number 1. The list must not be empty, or the remainder
        // divides by zero.
        const auto portraits = assets.getTextures("char_");
        add(make<Image>(portraits[number % portraits.size()]));
        add(at(0, 220, make<Text>(TextStyle{.width = Width, .height = 32}, concat("No. ", number))));
        const auto frame = add(make<Flipbook>(assets.getTextures("menu_frame_"), 10));
        // Added as light, the frame brightens what lies beneath it and its black parts leave the
        // portrait visible.
        frame->blend = Blend::Add;
        frame->play();
        // Kept in a field because twinkle() goes on changing it after the constructor. It is
        // centred so that it turns about its own middle.
        star_ = add(at(Width - 8, 8, centred(sized(40, 40, make<Image>(assets.getTexture("starEffect"))))));
        twinkle();
    }

private:
    // Runs without end: each tween calls this again when it is done. The brightness jumps back to
    // 1 and fades to 0.2, while the rotation carries on from where it stands, so the turning shows
    // no jerk.
    void twinkle()
    {
        star_->alpha = 1;
        tween(*star_, 0.8, {{star_->alpha, 0.2}, {star_->rotation, star_->rotation + 1}}, {.done = {this, &Card::twinkle}});
    }

    Ref<Image> star_;
};

// A thousand cards, of which only the rows in view exist.
class Album : public ScrollContainer {
public:
    static constexpr int Count = 1000, Columns = 6;
    static constexpr Point Cell{190, 280};

    explicit Album(const AssetManager& assets) : ScrollContainer(Columns * Cell.x, 600), assets_(assets)
    {
        // The division must be done in doubles: 1000 / 6 rounds up to 167 rows, whereas whole
        // numbers would give 166 and leave cards 996 to 999 out of reach.
        contentSize = {Columns * Cell.x, std::ceil(double(Count) / Columns) * Cell.y};
        scrolled.on(this, &Album::build);
        // Nothing has scrolled yet, so the first rows have to be asked for here.
        build();
    }

    // Holds just the cards that are built now, by number. No entry is null once build() has
    // returned.
    std::map<int, Ref<Card>> cards;
    Signal<int> chosen;

private:
    // Brings the cards in line with the scroll position. At y = 300 with a height of 600, first is
    // 1 * 6 = 6 and end is 4 * 6 = 24, so cards 6 to 23 exist afterwards.
    void build()
    {
        // Pulled down past the top, the position is negative; the lower bound keeps card numbers
        // from going below 0.
        const int first = std::max(0, int(position().y / Cell.y) * Columns);
        // The last row is not full: 167 * 6 is 1002, which is cut to 1000.
        const int end = std::min(Count, int(std::ceil((position().y + height()) / Cell.y)) * Columns);
        // discard() empties the reference, and the emptied entries are erased in a second pass,
        // because erasing inside this loop would invalidate its iterator.
        for (auto& [number, card] : cards)
            if (number < first || number >= end) discard(card);
        std::erase_if(cards, [](auto& entry) { return !entry.second; });
        for (int number = first; number < end; ++number) {
            // A card that stays in view is left alone, so its animations run on and a press on it
            // is not lost.
            if (cards.contains(number)) continue;
            // Dividing whole numbers gives the row: card 8 is in column 2 of row 1 and lies at
            // (380, 280).
            cards[number] = content->add(at(number % Columns * Cell.x, number / Columns * Cell.y, make<Card>(assets_, number)));
            cards[number]->triggered.on(this, [this, number] { chosen.emit(number); });
        }
    }

    // Used whenever a new row comes into view, so the manager must exist for as long as the album
    // can scroll.
    const AssetManager& assets_;
};

TEST_F(Screens, AThousandSparklingCardsScrollWithOnlyThoseInViewBuilt)
{
    AssetManager assets;
    bool loaded = false;
    for (const char* group : {"char", "effect"}) assets.enqueue(Assets / "textures/1x" / group);
    assets.loadQueue({this, [&](double ratio) { loaded = ratio == 1; }});
    ASSERT_TRUE(until([&] { return loaded; }));

    const auto album = root.add(at(70, 60, make<Album>(assets)));
    album->chosen.on(this, [this](int number) { heard.push_back(concat(number)); });
    const Bitmap first = look("album");
    step(3);
    EXPECT_NE(picture().pixels, first.pixels) << "it sparkles";
    // The album ends at 60 + 600 = 660, while its third row begins at 620, so a card would show at
    // 670 if it were not clipped.
    EXPECT_THAT(first.pixel(150, 670), IsColour(0)) << "the third row is cut off";
    tap(*album->cards[7]);

    // The drag below starts on this card: (520, 590) is (450, 530) within the album, column 2 of
    // row 1. It must be destroyed once out of view, even though it was the one grabbed.
    const std::weak_ptr<Card> grabbed = album->cards[8];
    drag({520, 590}, {520, 70}, 4);
    EXPECT_TRUE(until([&] {
        // A height of 600 spans at most four rows of 280, for example from y = 270 to 870.
        EXPECT_LE(album->content->children().size(), 4 * Album::Columns);
        return !album->isScrolling();
    }));
    // The finger moves 520, so getting past 1000 takes the momentum after its release.
    EXPECT_GT(album->position().y, 1000);
    EXPECT_TRUE(grabbed.expired());

    album->position(album->maxPosition());
    // Pulls beyond the end, where build() must still keep to the last card.
    drag({520, 590}, {520, 400});
    look("album_end");
    EXPECT_TRUE(until([&] { return !album->isScrolling(); }));
    tap(*album->cards.at(999));
    // Card 8 is missing from the list: a press that turns into a drag does not trigger the card.
    EXPECT_THAT(heard, ElementsAre("7", "999"));
}

// A page that always has something under way: loads, tweens, delayed calls and timers.
class BusyPage : public Container {
public:
    explicit BusyPage(std::vector<std::string>& heard) : heard_(heard)
    {
        add(make<Quad>(Stage::Width, Stage::Height, 0x303050));
        title_ = add(at(60, 40, make<Text>(TextStyle{.size = 90}, "The Archive")));
        touched.on(this, [this] { heard_.push_back("page touched"); });
    }

    // Starts one of each kind of pending work, all bound to this page and all reporting through
    // the same note. Whatever outlived the page would show up in the test's list.
    void work()
    {
        const Callback<> note{this, [this] { heard_.push_back("page at work"); }};
        assets_.enqueue(Assets / "textures/1x/recall");
        assets_.loadQueue({this, [note] { note(); }});
        readFileInBackground(Assets / "scene/street.skel", {this, [note] { note(); }});
        tween(*title_, 2, {{title_->x, 600}}, {.step = note, .done = note});
        after(0.1, note);
        afterFrames(1, note);
        repeatTimer(10, note);
        onFrame({this, [note] { note(); }});
    }

private:
    std::vector<std::string>& heard_;
    // Owned by the page, so tearing the page down also destroys the manager in the middle of its
    // loading.
    AssetManager assets_;
    Ref<Text> title_;
};

// Asks for a name. Nothing beneath it can be touched, and OK waits until there is one.
class NameDialog : public Container {
public:
    NameDialog()
    {
        // Covers the whole stage, so a touch beside the dialog lands here and not on the page.
        add(make<Quad>(Stage::Width, Stage::Height, 0, 0.5));
        add(at(390, 240, make<Quad>(500, 240, 0x3C3650)));
        field = add(at(440, 290,
                       make<TextInput>(TextStyle{.width = 400, .height = 56, .size = 28},
                                       InputOptions{.allowed = "A-Za-z가-힣", .maxLength = 6, .prompt = "Your name"}, make<Quad>(1, 1))));
        ok = add(at({540, 390, 200, 60}, make<Button>(make<Quad>(1, 1, 0x8A2436), make<Quad>(1, 1, 0x5A1420))));
        ok->add(make<Text>(TextStyle{.width = 200, .height = 60, .size = 28}, "OK"));
        // No change has been reported for the field while it is still empty, so the button has to
        // be shut by hand at first.
        ok->touchable = false;
        field->changed.on(this, [this] { ok->touchable = !field->text().empty(); });
        ok->triggered.on(this, [this] {
            // Taken off the stage before it reports, so whoever hears the name finds the dialog
            // already gone.
            remove();
            named.emit(field->text());
        });
    }

    Ref<TextInput> field;
    Ref<Button> ok;
    Signal<std::string> named;
};

TEST_F(Screens, ADialogTakesANameWhileThePageBeneathIsTornDown)
{
    Keyboard& keyboard = Keyboard::getInstance();
    auto page = root.add(make<BusyPage>(heard));
    const std::weak_ptr<BusyPage> oldPage = page;
    const auto dialog = root.add(make<NameDialog>());
    dialog->named.on(this, [this](const std::string& name) { heard.push_back(name); });
    tap(100, 100);
    EXPECT_THAT(heard, IsEmpty());
    tap(*dialog->field);
    page->work();
    tween(*page, 0.3, {{page->blurX, 6}, {page->blurY, 6}});
    // Long enough for the delayed call at 0.1, too short for the blur of 0.3 to finish.
    wait(0.2);
    // Emptied here, so a note from the page after this point would spoil the last comparison.
    EXPECT_THAT(std::exchange(heard, {}), Contains("page at work"));
    // The space and the 7 are not among the allowed characters, which leaves "Wren".
    keyboard.type("Wren 7");
    keyboard.compose("하");
    look("dialog");

    page->work();
    // The second round of work has only just begun, so every load, tween and timer of it is still
    // open.
    discard(page);
    step();
    EXPECT_TRUE(oldPage.expired());
    // Takes the place of the syllable being composed: "Wren한" is five characters. Of the two
    // composed next, one fits into the limit of six.
    keyboard.type("한");
    keyboard.compose("글날"); // still being composed, and one too many, when OK is pressed
    wait(3);
    tap(*dialog->ok);
    EXPECT_THAT(heard, ElementsAre("Wren한글"));
    EXPECT_EQ(keyboard.focused(), nullptr);
    // The middle of the OK button; with page and dialog both gone, nothing is drawn there.
    EXPECT_THAT(picture().pixel(640, 420), IsColour(0));
}

// A street whose things say something, letter by letter, when they are touched.
class Street : public Container {
public:
    Street()
    {
        // scene and words stay null until build() is called, which is why the test waits for
        // scene.
        loadSkeleton("street.skel", readFile(Assets / "scene/street.skel").value(), {this, &Street::build});
        onFrame({this, &Street::advance});
    }

    Ref<Armature> scene;
    Ref<Text> words;

private:
    void build(const Ref<const Skeleton>& skeleton)
    {
        // Added first and so lying beneath the scene, the background gets the touches that nothing
        // above it takes.
        add(Armature::build(skeleton, "sceneBg"))->touched.on(this, [this] { say("Nothing here."); });
        scene = add(Armature::build(skeleton, "scene"));
        scene->play("idle");
        ArmatureClock::getInstance().add(scene);
        // The other parts let touches through to the background; otherwise they would swallow them
        // without an answer.
        for (const auto& bone : scene->bones()) bone->display->touchable = bone->name == "candleSign_C";
        scene->bone("candleSign_C")->display->touched.on(this, [this] {
            say("A <FONT COLOR='#FFC040' size='+8'>lantern</FONT>, still warm.<br><b>등불</b> &amp; 灯り");
        });
        // Without this the dark panel would catch taps meant for the scene behind it.
        add(untouchable(at(140, 30, make<Quad>(1000, 130, 0, 0.7))));
        words = add(
            at(170, 50,
               make<Text>(TextStyle{.width = 940, .height = 100, .size = 30, .align = Align::Left, .vAlign = VAlign::Top, .html = true})));
    }
    void say(std::string_view line)
    {
        // Kept as whole characters, since cutting UTF-8 by bytes would split the Korean and
        // Japanese ones.
        line_ = decodeUtf8(line);
        typed_ = 0;
    }
    void advance(double seconds)
    {
        ArmatureClock::getInstance().advance(seconds);
        // One character a frame, whatever time has passed. words is not touched before build() has
        // set it, because line_ stays empty until a handler made there calls say().
        if (typed_ < line_.size()) words->text(encodeUtf8(line_.substr(0, ++typed_)));
    }

    std::u32string line_;
    size_t typed_ = 0;
};

TEST_F(Screens, ThingsInAMovingSceneAnswerTouchesLetterByLetter)
{
    const auto street = root.add(make<Street>());
    ASSERT_TRUE(until([&] { return street->scene != nullptr; }));
    const auto lantern = street->scene->bone("candleSign_C")->display;
    const Rect before = lantern->boundsIn(nullptr);
    wait(1);
    EXPECT_NE(lantern->boundsIn(nullptr), before) << "it swings";

    tap(*lantern);
    const std::string whole = "A lantern, still warm.\n등불 & 灯り";
    EXPECT_TRUE(until([&] {
        // The cut often falls inside a tag or an entity, and half of one must not be shown as
        // text.
        EXPECT_TRUE(whole.starts_with(street->words->plainText())) << street->words->plainText();
        return street->words->plainText() == whole;
    }));
    EXPECT_EQ(street->words->shrunkTo(), 1);
    const Bitmap lit = look("street");

    // Measured while the lantern still hangs there; the later tap at this spot then falls through
    // to the background.
    const Point flame = lantern->boundsIn(nullptr).centre();
    street->scene->removeBone("candleSign_C");
    EXPECT_NE(picture().pixel(int(flame.x), int(flame.y)), lit.pixel(int(flame.x), int(flame.y)));
    tap(flame);
    // "Nothing here." has 13 characters and so needs 13 frames.
    wait(1);
    EXPECT_EQ(street->words->plainText(), "Nothing here.");
}

} // namespace
