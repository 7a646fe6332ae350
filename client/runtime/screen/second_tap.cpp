#include "client/runtime/screen/second_tap.h"

#include "client/runtime/session/session.h"
#include "engine/engine.h"
#include "engine/scene/is_below.h"

namespace qv
{

namespace
{

struct LastTap {
    double time = -1;
    Point place;
    NodeRef node; // none when it has gone, or stands for something else
};

} // namespace

bool isSecondTap(const Node& node, Point screen)
{
    constexpr double between = 0.5;
    constexpr float reach = 30;
    const LastTap& last = session().get<LastTap>();
    const double now = theClock().now();
    return last.node.get() != &node && now < last.time + between && last.place.distance(screen) <= reach &&
           now > last.time; // what lies behind the item of a list gets the same touch
}

void noteTap(Node& node, Point screen)
{
    session().get<LastTap>() = {.time = theClock().now(), .place = screen, .node = NodeRef(node)};
}

void changeMeaning(const Node& place)
{
    LastTap& last = session().get<LastTap>();
    if (last.node && isBelow(*last.node, place))
        last = {.time = theClock().now(), .place = last.place};
}

} // namespace qv
