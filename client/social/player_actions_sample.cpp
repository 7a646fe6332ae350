#include "app/samples/sample.h"
#include "client/kit/icons/player_head.h"
#include "client/runtime/start/app.h"
#include "client/social/player_actions.h"

namespace qv
{

namespace
{

void showAt(Point place)
{
    Node& head = getRunningScene()->add(create<PlayerHead>("head2"), Layer::dialog);
    head.setPosition(place);
    PlayerActions({.uid = "1001", .name = "Aldermoor", .guildId = 7})
        .look()
        .visit()
        .befriend()
        .guild()
        .showAt(head);
}

const Sample beside("player_actions", [] { showAt({300, 360}); });
const Sample atCorner("player_actions_corner", [] { showAt({1230, 40}); });

} // namespace

} // namespace qv
