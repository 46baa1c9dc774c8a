#pragma once
#include "devserver/troubles.h"
#include "devserver/world.h"

namespace devserver {

// One line of the operator while it is carried out. A word that is missing or wrong ends it as not understood, so a command reads
// all its words before it changes anything.
class Order {
public:
    Order(std::string_view line, World& world, Troubles& troubles) : world(world), troubles(troubles), rest_(engine::trim(line)) { }

    World& world;
    Troubles& troubles;

    bool done() const { return rest_.empty(); }
    bool atNumber() const;
    bool take(std::string_view word); // only if that is the next one
    std::string word();
    std::string rest();
    double number();
    int integer() { return engine::toInt(number()); }
    int option(std::string_view name, int otherwise) { return take(name) ? integer() : otherwise; } // "level 30"
    bool onOrOff();

    static void check(bool understood);
    void end() const { check(done()); }
    // These end the line, and change every account but the residents'; and also what later ones start with.
    void forPlayers(const std::function<void(Account&)>&) const;
    void forPlayersToCome(const std::function<void(Account&)>&) const;

private:
    std::string_view peek() const { return rest_.substr(0, rest_.find(' ')); }

    std::string_view rest_;
};

// A line of a command table. The first word of its usage is its name.
struct Command {
    std::string_view usage, help;
    void (*carryOut)(Order&);
};

// One table a topic, each in its file below commands/ and listed in commands.cpp.
extern const std::vector<Command> TroubleCommands;
extern const std::vector<Command> PlayerCommands;
extern const std::vector<Command> BattleCommands;
extern const std::vector<Command> RewardCommands;
extern const std::vector<Command> AlbumCommands;
extern const std::vector<Command> CameraCommands;
extern const std::vector<Command> ServiceCommands;

// False, and nothing changed, if it is not understood.
bool obey(std::string_view command, World&, Troubles&);
std::string commandHelp();

} // namespace devserver
