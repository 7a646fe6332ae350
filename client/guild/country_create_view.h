#pragma once

#include "client/guild/guild_record.h"
#include "client/kit/dialog.h"
#include "client/rules/guild.h"

namespace qv
{

/// Founds a guild, or changes what an own one shows and whom it takes.
class CountryCreateView : public Dialog
{
public:
    CountryCreateView();
    explicit CountryCreateView(const GuildRecord& guild);

private:
    explicit CountryCreateView(GuildSettings settings);
    void setCountryIcon();
    void changeApplyLimit(int by);
    void chooseFlag();
    GuildSettings settings();
    void createCountry();
    void sendName();
    void saveCountry();

    const GuildSettings opened_; // as the guild had them then
    GuildSettings settings_;
};

} // namespace qv
