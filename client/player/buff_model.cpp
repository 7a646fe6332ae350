/*
 * Judges a buff by the server's clock and reads its value and texts from the status table.
 */
#include "client/player/buff_model.h"

#include "base/text.h"
#include "client/rules/status_model.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"

namespace qv
{

// The last second still counts: with time 100 it is over from 101 on.
bool BuffModel::isOver() const { return time > 0 && time < SERVERTIME(); }

int64_t BuffModel::getValue() const { return checkint(StatusModel(id, 1).value()); }

std::string BuffModel::name() const { return StatusModel(id, 1).getName(); }

std::string BuffModel::desc() const
{
    // Both values are those of level 1, whatever level is stored.
    const StatusModel status(id, 1);
    return ConfigHelp::getLangStr(concat("buff_", id),
                                  Value::map({{"value1", status.value(1)}, {"value2", status.value(2)}}));
}

} // namespace qv
