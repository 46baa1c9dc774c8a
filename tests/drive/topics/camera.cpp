// What the ghost camera sees, what the device allows it, and the photos that it leaves.
#include "engine/system/device.h"
#include "game/base/settings.h"
#include "game/camera/ghostslot_camera.h"
#include "game/menu/menupagecontroller.h"
#include "tests/drive/monkey.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"
#include "tests/support/places.h"
#include "tests/support/portrait.h"
#include <ranges>
#include <sys/wait.h>

namespace {

using engine::Device, engine::Path;
using enum Topic::Command::Needs;

const Path Assets = packedContent() / "storage/assets";

// Takes one word and gives the value that goes by it. An unknown word fails with the list of the
// names allowed, sorted as the map keeps them.
template <class Value> Value oneOf(Words& words, const std::map<std::string, Value>& names)
{
    const auto found = names.find(words.word());
    if (found == names.end()) throw Failure("say one of: ", engine::joined(std::views::keys(names), ", "));
    return found->second;
}

// The path is captured by value, because the function handed to `fromNowOn` may run after this
// command's locals are gone. `damaged` names an XML file where a picture or a film is expected.
void camera(Scenario& scenario, Words& words)
{
    const Path source = oneOf<Path>(words,
                                    {{"scene", Assets / "chapterThumbnail/bg_manor.png"},
                                     {"film", Assets / "video/prologue.mp4"},
                                     {"portrait", PortraitPhoto},
                                     {"damaged", Assets / "textures/1x/menu/menuui.xml"},
                                     {"none", Assets / "no-camera"}});
    scenario.game.fromNowOn([source] { Settings::getInstance().camera = source; });
}

// The first word picks a member of `Device`, so one command serves both permissions. `granted` is
// false even for `yes`: the words differ only in the stored answer, which `unasked` leaves without
// a value.
void permission(Scenario& scenario, Words& words)
{
    const auto which =
        oneOf<engine::Permission Device::*>(words, {{"camera", &Device::cameraPermission}, {"photos", &Device::photosPermission}});
    const auto answer = oneOf<std::optional<bool>>(words, {{"yes", true}, {"no", false}, {"unasked", std::nullopt}});
    scenario.game.fromNowOn([=] { Device::getInstance().*which = {.granted = false, .answer = answer}; });
}

void roll(Scenario& scenario, Words& words)
{
    using enum Device::CameraRoll;
    const auto state = oneOf<Device::CameraRoll>(words, {{"works", Working}, {"fails", Failing}, {"absent", Absent}});
    scenario.game.fromNowOn([state] { Device::getInstance().cameraRoll = state; });
}

// `dead` is a program that ends at once and reports failure.
void faceFinder(Scenario& scenario, Words& words)
{
    const Path program = oneOf<Path>(words,
                                     {{"real", buildFolder() / "FaceDetectorWorker"},
                                      {"dead", "/bin/false"},
                                      {"silent", sourceFolder() / "tests/camera/silentfinder.sh"},
                                      {"missing", Assets / "no-program"}});
    scenario.game.fromNowOn([program] { Settings::getInstance().faceDetector = program; });
}

// A plain monkey is out of the camera within a few taps. This one is led back.
void cameraMonkey(Scenario& scenario, Words& words)
{
    // One monkey for all the taps, so that its dice roll on. A new one in each round would start
    // from the same seed and repeat the same first throws.
    Monkey monkey(scenario.game, scenario.seed);
    for (int taps = words.integer(); taps > 0; --taps) {
        menu().changeMenuPage(MenuPageInfo::CAMERA_VIEW);
        monkey.play(1);
    }
}

// The words are read once, here; the test that is returned counts anew each time it is asked.
Condition photos(Game& game, Words& words)
{
    const int wanted = words.integer();
    return [&game, wanted, folder = words.take("in") ? words.word() : ""] {
        engine::Loop::getInstance().settle(std::chrono::seconds(60)); // one may be on its way to the disk
        const auto files = engine::listFiles(engine::Files::getInstance().user / folder);
        const auto whole =
            std::ranges::count_if(files, [](const Path& file) { return bool(engine::decodePicture(engine::readFile(file).value_or(""))); });
        if (whole != wanted) game.remark = concat("there are ", files.size(), " files, of which ", whole, " are pictures");
        // Both counts must agree. With 2 wanted, three files of which two are pictures do not
        // pass, and neither do two files of which one cannot be decoded.
        return whole == wanted && std::ssize(files) == wanted;
    };
}

Condition ghostCard(Game&, Words&)
{
    return [] { return !screen::all<GhostSlot_Camera>().empty(); };
}

// True while the game has a child process, be it running or ended and not yet collected; with
// none, `waitid` fails. `WNOHANG` keeps the call from blocking, and `WNOWAIT` leaves an ended
// child for its owner to collect.
Condition childProgram(Game&, Words&)
{
    return [] {
        siginfo_t child{};
        return waitid(P_ALL, 0, &child, WEXITED | WNOHANG | WNOWAIT) == 0;
    };
}

// The commands marked `Nothing` do not start the game, so a scenario can use them to arrange the
// device before it begins. The monkey needs a game that runs.
const Topic GhostCamera{
    {
        {"camera", camera, Nothing},
        {"permission", permission, Nothing},
        {"camera roll", roll, Nothing},
        {"face finder", faceFinder, Nothing},
        {"camera monkey", cameraMonkey},
    },
    {{"photos", photos}, {"ghost card", ghostCard}, {"child program", childProgram}},
};

} // namespace
