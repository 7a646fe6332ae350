#pragma once

#include "client/guild/guild_record.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The card of any guild: its flag, its rules, its members, and a way in.
class CountryCheckOtherCountryView : public Dialog
{
public:
    /// `info`: what the server tells of it.
    explicit CountryCheckOtherCountryView(const Value& info);

private:
    static void fillRow(Ui& row, const GuildMember& member);

    RowList<GuildMember> members_{ui, {.row = "country_new/Node_Country_Numbers_Info"}, fillRow};
};

} // namespace qv
