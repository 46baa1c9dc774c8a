// What the present players have found. The game learns of it with their next profile.
#include "devserver/commands.h"

namespace devserver {
namespace {

void keycut(Order& order)
{
    const std::string wanted = order.word();
    std::set<std::string> codes;
    for (const GuideRow row : order.world.sheet("Keycut_Collection").rows())
        if (wanted == "all" || wanted == row.text(1)) codes.insert(row.text(1));
    order.check(!codes.empty());
    order.forPlayers([&](Account& account) { account.keycuts.insert(codes.begin(), codes.end()); });
}

} // namespace

const std::vector<Command> AlbumCommands{
    {"keycut CODE|all", "the present players have found it", keycut},
};

} // namespace devserver
