#pragma once

#include "client/guild/guild_page.h"

#include <string>

namespace qv
{

struct Event;

/// The tab with the tree of what the guild researches.
class MyCountryTechnology : public GuildPage
{
public:
    explicit MyCountryTechnology(Size area);

    void onShown() override { refresh(); }
    /// Shows where a technology stands.
    void technologyLockGoTo(const std::string& id);

private:
    void refresh();
    std::string recommended_ = "101";
};

} // namespace qv
