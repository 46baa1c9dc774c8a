// How the next calls and downloads go wrong.
#include "devserver/commands.h"

namespace devserver {
namespace {

// Each kind gets its own function for the table. Only code and delay begin with a number; what
// follows may come in any order. "code 7 busy next 2 on nickname" gives number 7, message busy,
// times 2 and word nickname.
template <Trouble::Kind kind> void arrange(Order& order)
{
    Trouble trouble{kind};
    if (kind == Trouble::Code || kind == Trouble::Delay) trouble.number = order.number();
    while (!order.done()) {
        if (order.take("next")) {
            // A bare "next" means the next one.
            trouble.times = order.atNumber() ? order.integer() : 1;
        } else if (order.take("on")) {
            trouble.word = order.word();
        } else {
            // Any other word is the message, which only code takes, and only once: a second word
            // finds it filled and is refused. A message cannot be "next" or "on", as those are
            // tried first.
            order.check(kind == Trouble::Code && trouble.message.empty());
            trouble.message = order.word();
        }
    }
    // Refuses "next 0" before the trouble is added.
    order.check(trouble.times >= 1);
    order.troubles.add(trouble);
}

void flaky(Order& order)
{
    // Without a second number the seed is 1, so "flaky 10" is the same as "flaky 10 1".
    const int oneIn = int(order.number()), seed = order.done() ? 1 : int(order.number());
    order.check(oneIn >= 1);
    order.end();
    order.troubles.strikeAtRandom(oneIn, seed);
}

void heal(Order& order)
{
    order.end();
    order.troubles.clear();
}

} // namespace

const std::vector<Command> TroubleCommands{
    {"fail", "status 500", arrange<Trouble::Fail>},
    {"code N [MESSAGE]", "refused with that code", arrange<Trouble::Code>},
    {"delay SECONDS", "late", arrange<Trouble::Delay>},
    {"drop", "done, but the line is cut before the reply", arrange<Trouble::Drop>},
    {"half", "done, but only half of the reply arrives", arrange<Trouble::Half>},
    {"empty", "done, with an empty reply", arrange<Trouble::Empty>},
    {"garbage", "done, but no JSON", arrange<Trouble::Garbage>},
    {"html", "done, but a web page comes", arrange<Trouble::Html>},
    {"wrong", "done, with every value of the wrong type", arrange<Trouble::WrongTypes>},
    {"text", "numbers come as text", arrange<Trouble::NumbersAsText>},
    {"flaky N [SEED]", "from now on, any of these on one call in N", flaky},
    {"heal", "ends that, and forgets the misbehaviours that still wait", heal},
};

} // namespace devserver
