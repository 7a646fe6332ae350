#pragma once

#include "client/guild/guild_record.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// Guilds that a search has found. Who is in none can join them here.
class CountryFilterView : public Node
{
public:
    CountryFilterView(Size size, const Value& found);
    std::string_view className() const override { return "CountryFilterView"; }

private:
    void setScrollCountryList(const Value& found);
    void find();
    void initItem(Ui& row, const GuildRecord& guild);

    Ui ui_;
    RpcCode::GuildSearch search_;
    std::optional<RowList<GuildRecord>> guilds_;
};

} // namespace qv
