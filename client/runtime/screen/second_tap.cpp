#include "client/runtime/screen/second_tap.h"

#include "client/runtime/screen/click.h"
#include "client/runtime/session/session.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/scene/is_below.h"

#include <string>

namespace qv
{

namespace
{

struct LastTap {
    double time = -1;
    Point place;
    uint64_t turn = 0;
    NodeRef node; // none when it has gone, or stands for something else
    std::string name;
};

} // namespace

bool isSecondTap(const Node& node, Point screen)
{
    constexpr double between = 0.5;
    constexpr float reach = 30;
    const LastTap& last = session().get<LastTap>();
    const double now = theClock().now();
    return last.node.get() != &node && now < last.time + between && last.place.distance(screen) <= reach &&
           theInput().turn() != last.turn; // what lies behind the item of a list gets the same touch
}

void noteTap(Node& node, Point screen)
{
    session().get<LastTap>() = {.time = theClock().now(),
                                .place = screen,
                                .turn = theInput().turn(),
                                .node = NodeRef(node),
                                .name = node.name()};
}

void changeMeaning(const Node& place)
{
    LastTap& last = session().get<LastTap>();
    if (last.node && isBelow(*last.node, place))
        last = {.time = theClock().now(), .place = last.place, .turn = theInput().turn()};
}

void goOnWith(Node& successor, bool isQuick)
{
    LastTap& last = session().get<LastTap>();
    if (last.name != successor.name())
        return;
    if (isQuick)
        last.node = NodeRef(successor);
    successor.data<ClickFields>().clickedAt = last.time; // a double tap is one, as on any button
}

} // namespace qv
