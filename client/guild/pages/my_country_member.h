#pragma once

#include "client/guild/guild_page.h"
#include "client/guild/guild_record.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The page of the members: the guild's notice and rules, and who belongs to it.
class MyCountryMember : public GuildPage
{
public:
    explicit MyCountryMember(Size area);

private:
    void askToLeave();
    void refresh();
    void showButtons();
    void fillRow(Ui& row, const GuildMember& member);

    RowList<GuildMember> members_{ui,
                                  {.row = "country_new/Node_Country_Numbers_Info"},
                                  std::bind_front(&MyCountryMember::fillRow, this)};
};

} // namespace qv
