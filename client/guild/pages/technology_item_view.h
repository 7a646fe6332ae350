#pragma once

#include "client/kit/dialog.h"
#include "client/rules/guild_technology.h"

namespace qv
{

/// A technology of the guild: what it brings, and donations for it.
class TechnologyItemView : public Dialog
{
public:
    explicit TechnologyItemView(const SociatyTechnologyRow& row);
    void withdraw() override {} // it follows the record

private:
    void refresh();
    void showEffect(const GuildTechnology& technology);
    void showWayToUnlock();
    void showDonations(const GuildTechnology& technology);
    void showStock();
    void showRecommended();
    void recommend();

    void donateDiamonds();
    bool donateResource();
    void donate(bool byDiamonds);
    void donated();
    void playExpAni(int64_t gained);

    const SociatyTechnologyRow& row_;
    const bool isUnlocked_; // as long as it is open
    std::string recommended_ = "101";
    int64_t shownExperience_ = 0;
    bool isDonating_ = false; // until the answer
};

/// What the technology brings at each of its levels.
class TechnologyItemNoteLvView : public Dialog
{
public:
    explicit TechnologyItemNoteLvView(const SociatyTechnologyRow& row);
};

} // namespace qv
