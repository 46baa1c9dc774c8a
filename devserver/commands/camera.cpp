// What the ghost camera finds.
#include "devserver/commands.h"

namespace devserver {
namespace {

const std::map<std::string, CameraRoll::Kind> Kinds{
    {"ghost", CameraRoll::Ghost},    {"gold", CameraRoll::Gold},       {"cubic", CameraRoll::Cubic},
    {"ticket", CameraRoll::Tickets}, {"nothing", CameraRoll::Nothing},
};

// The roll is put together aside and reaches the world only when the whole line has been read.
// "camera ghost 12 3" gives ghost 12 with side story 3, "camera gold" leaves the side story unset,
// and "camera fair" leaves the whole roll unset.
void camera(Order& order)
{
    std::optional<CameraRoll> roll;
    if (!order.take("fair")) {
        const auto kind = Kinds.find(order.word());
        order.check(kind != Kinds.end());
        roll = {kind->second};
        if (roll->kind == CameraRoll::Ghost) {
            roll->ghost = order.integer();
            order.check(bool(order.world.character(*roll->ghost)));
        }
        if (order.atNumber()) roll->subChapter = order.integer();
    }
    // No forPlayers checks the end here. Without this, "camera fair 3" would change the world and
    // still be reported as not understood.
    order.end();
    order.world.cameraRoll = roll;
}

} // namespace

const std::vector<Command> CameraCommands{
    {"camera ghost CODE|gold|cubic|ticket|nothing|fair [CHAPTER]", "what the rolls bring from now on, and the side story that they open",
     camera},
};

} // namespace devserver
