/*
 * Turns a slave's record into what the cage pages show of him: name, nation, head, level, time
 * left, share of work and figure. The functions keep no state of their own between calls.
 * `showPrisoner` finds an earlier figure by the name it gave the node, and `closeWhenServed` asks
 * the record again at each clock event.
 */
#include "client/fight/slave_looks.h"

#include "client/kit/animate_figures.h"
#include "client/kit/icons/player_head.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/values/robot_names.h"
#include "client/runtime/values/time_format.h"

#include <algorithm>

namespace qv
{

std::string slaveName(const record::SlaveSlot& slave)
{
    const std::string name = record::readText(slave.row["player"]["name"]);
    return name.empty() ? ConfigHelp::getNPCName(slave.uid) : name;
}

bool isWorking(const record::SlaveSlot& slave)
{
    return !slave.uid.empty() && !slave.is_award && slave.secondsLeft() > 0;
}

std::string timeLeftText(int64_t seconds)
{
    return GlobalTimeFormat(std::max<int64_t>(seconds, 1), {.shortForm = true, .isDuration = true});
}

void closeWhenServed(Node& question, const std::string& uid)
{
    const auto tick = [&question, uid] {
        // Looked up by uid at each tick, as the slave may be gone by then; a missing one closes
        // the question too.
        const record::SlaveSlot* slave = ownPlayer().getSlaveInfo(uid);
        if (!slave || !isWorking(*slave))
            question.remove();
    };
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {&question, tick});
}

void showSlave(Ui& ui, const std::string& path, const record::SlaveSlot& slave)
{
    const Value& profile = slave.row["player"];
    ui.put(path + "head", create<PlayerHead>(record::readName(profile["portrait"])));
    ui.setNumber(path + "ttf_level", checkint(profile["level"]));
    ui.setTyped(path + "ttf_name", slaveName(slave));
}

void showWork(Ui& ui, std::string_view bar, const record::SlaveSlot& slave)
{
    // At least 1, so the bar's whole is never zero. A term of 100 seconds with 30 left fills 70 of
    // 100, and the clamp below keeps odd times within the bar.
    const int64_t term = std::max<int64_t>(slave.end_time - slave.begin_time, 1);
    ui.setShare(bar, slave.is_award ? term : std::clamp<int64_t>(term - slave.secondsLeft(), 0, term), term);
}

int nationOf(const record::SlaveSlot& slave)
{
    return static_cast<int>(checkint(slave.row["player"]["nation_id"]));
}

void showPrisoner(Node& place, std::string_view clip, int nation)
{
    // The node's name carries the nation and the figure knows its clip; both must match for the
    // earlier one to stay. Keeping it spares a running animation from starting over at each
    // refresh.
    const std::string name = clip.empty() ? "" : concat("prisoner_", nation);
    const auto shown = NodeRef(place.childByName(name)).as<Figure>();
    if (shown && shown->playing() == clip)
        return;
    place.removeChildren();
    if (!clip.empty())
        place.add(QuorvaleAnimate::playSlave001Animation(clip, nation)).setName(name);
}

} // namespace qv
