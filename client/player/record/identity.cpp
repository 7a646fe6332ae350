/*
 * Holds the player's name, nation, portrait and time played, and announces changes of what is
 * displayed. Settings are passed through to the shared SettingModel.
 */
#include "client/player/record/identity.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/values/constants.h"
#include "client/tables/config_help.h"

namespace qv::record
{

// An empty uid is never his own, even while UID() is empty as well.
bool Identity::isMine() const { return !uid_.empty() && uid_ == UID(); }

std::string Identity::getName() const { return name_.empty() ? ConfigHelp::getTipStr("guide_1034") : name_; }

std::string Identity::faction() const
{
    // A negative nation_id becomes a huge size_t, so the one bound check sends it to the first
    // faction too.
    const auto nation = static_cast<size_t>(nation_id);
    return std::string(FACTIONS[nation < FACTIONS.size() ? nation : 0]);
}

void Identity::setUserName(std::string name)
{
    // exchange returns the former name, so setting the same name again announces nothing.
    if (std::exchange(name_, std::move(name)) != name_)
        announce(GameEvent::EVENT_QV_CHANGE_NAME);
}

void Identity::setPortrait(const Value& portrait)
{
    std::string name = readName(portrait);
    if (!name.empty() && std::exchange(portrait_, std::move(name)) != portrait_)
        announce(GameEvent::EVENT_QV_CHANGE_HEAD);
}

int64_t Identity::getSetting(std::string_view key) { return SettingModel::getInstance().getSettingData(key); }

void Identity::setSetting(const Value& settings) { SettingModel::getInstance().setSettingDatas(settings); }

// Exactly three hours still gives 0, and exactly five still 1.
int Identity::getTickOnLineState(int64_t seconds)
{
    if (seconds <= 3 * oneHour)
        return 0;
    return seconds <= 5 * oneHour ? 1 : 2;
}

void Identity::onUpdateOnLineTime()
{
    const int before = getOnLineState();
    ++onLineTime_;
    if (getOnLineState() != before)
        announce(GameEvent::Event_QV_ONLINE_STATE_CHANGE);
}

} // namespace qv::record
