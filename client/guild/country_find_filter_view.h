#pragma once

#include "client/guild/rpc_guild.h"
#include "client/kit/dialog.h"

namespace qv
{

/// What a search for guilds asks of them, besides a name.
class CountryFindFilterView : public Dialog
{
public:
    CountryFindFilterView(RpcCode::GuildSearch search, Callback<const RpcCode::GuildSearch&> onSure);

private:
    RpcCode::GuildSearch search_;
};

} // namespace qv
