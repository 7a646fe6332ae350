/*
 * Keeps the settings in memory for one session and writes some through to the device's store.
 * Values come from the device first, then from the server's record, and both ways in pass through
 * take(), which also unpacks the flags.
 */
#include "client/runtime/session/setting_model.h"

#include "base/text.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/start/wiring.h"
#include "client/tables/config_help.h"
#include "engine/store/key_value_store.h"

namespace qv
{

SettingModel& SettingModel::getInstance() { return session().get<SettingModel>(); }

SettingModel::SettingModel()
{
    for (const char* key : {"music_value", "sound_value", "battle_hurt_value", "battle_level_value"}) {
        // Nothing kept means full, 100; a kept "0" stays 0.
        const std::string kept = theStore().text(key);
        data_.set(key, kept.empty() ? 100 : checkint(kept));
    }
}

void SettingModel::take(std::string_view key, const Value& value)
{
    data_.set(key, value);
    if (key != "gift_prompt")
        return;
    // The flags come as a map or as JSON text. Text that does not parse, or holds no map, leaves
    // the earlier flags in place.
    const Value flags = value.isText() ? parseJson(value.textView()).valueOr({}) : value;
    if (flags.isMap())
        giftPrompt_ = flags;
}

void SettingModel::setSettingData(std::string_view key, const Value& value)
{
    take(key, value);
    setUserDefault(key, value);
}

void SettingModel::setSettingDatas(const Value& record)
{
    for (const auto& [key, value] : record.entries()) {
        take(key, value);
        // The other entries of the record last only for this session.
        if (key == "music_value" || key == "sound_value")
            setUserDefault(key, value);
    }
}

void SettingModel::setUserDefault(std::string_view key, const Value& value)
{
    theStore().setText(key, value.toText());
}

void SettingModel::addCommonData(const Value& entries)
{
    // {"b":1} over {"a":1} sends {"a":1,"b":1}, so flags set earlier are not lost on the server.
    for (const auto& [key, value] : entries.entries())
        giftPrompt_.set(key, value);
    wiring().sendCommonData(writeJson(giftPrompt_));
}

std::string SettingModel::getLinkUrl()
{
    return startUp().legalHost + (CHANNEL_ID() == "MI" ? "/static/legal_mi.html" : "/static/qv7_legal.html");
}

std::string SettingModel::getService()
{
    return formatText(ConfigHelp::getTipStr("service_contact"), startUp().serviceAccount,
                      startUp().serviceMail);
}

} // namespace qv
