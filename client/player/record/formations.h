#pragma once

#include "client/player/army.h"
#include "client/player/record/part.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/values/army_data.h"

#include <array>
#include <optional>

namespace qv::record
{

/// The formations of attack and defence, and the guild's soldiers. Whether one is allowed, the server
/// decides.
class Formations : public Part<Formations>
{
public:
    // --- attack: 1 to 3 are the player's own, any other number is an empty one ---------------------------
    static constexpr int battleFormation = 4; // what the next battle starts with

    struct AttackFormation : Formation {
        std::string name;
        bool isSaved = false; // the server has it, or it is on its way there
    };
    struct AttackFormations {
        int cur = 1; // the one saved last
        std::array<AttackFormation, battleFormation> list;
    };
    const AttackFormations& getAtkEmbattleArmyList() const { return attack_; }
    const AttackFormation& getAtkFormation(int number = battleFormation) const;
    const Army& getEmbattle(int number = battleFormation) const { return getAtkFormation(number).army; }
    /// From the server's `cust_army_list`.
    void checkCust(const Value& formations);
    /// These three tell the server; the first only when it does not have that formation yet.
    void setEmbattleAndBuff(int number, Formation formation);
    void setChangeEmbattle(int from, int to);
    void setNameEmbattle(int number, const std::string& name);

    // --- defence; the editor tells the server --------------------------------------------------------------
    struct Defence {
        Army army;
        DefBuildSlots build;
        GuildArmy sociaty_army;
        bool isDef = false; // the guild's soldiers are replaced when they fall
    };
    const Defence& getDefEmbattleArmyList() const { return defence_; }
    const Army& getDefArmy() const { return defence_.army; }
    const DefBuildSlots& getDefBuilding() const { return defence_.build; }
    const GuildArmy& getCountryArmy() const { return defence_.sociaty_army; }
    bool getIsAutoReplenishCountry() const { return defence_.isDef; }
    void setDefArmy(Army army, GuildArmy guildArmy = {}, std::optional<bool> isDef = {});
    /// The same, and heroes who come or go change their state.
    void setDefArmyHandle(Army army, GuildArmy guildArmy = {}, std::optional<bool> isDef = {});
    void setBuildDefArmy(DefBuildSlots build) { defence_.build = std::move(build); }
    /// Whether the own soldiers are replaced when they fall.
    bool getIsAutoReplenish() const { return isAutoReplenish_; }
    void setIsAutoReplenish(bool on) { isAutoReplenish_ = on; }
    /// Whether nobody is left to attack with.
    bool isEmptyArmy() const;

    // --- the guild's soldiers ------------------------------------------------------------------------------
    /// Those that do not stand in the defence.
    const std::vector<GuildGroup>& getCountryBuildHelperAction() const { return defArmyCountry_; }
    void setDefArmyCountryHandle(std::vector<GuildGroup> stock) { defArmyCountry_ = std::move(stock); }
    /// With those that do.
    std::vector<GuildGroup> getCountryHelperList() const;
    /// The cells of an attack formation; those of them that the stock can fill.
    const GuildArmy& getCountryBuildArmy(int number = battleFormation) const;
    GuildArmy getCanUseCountryBuildArmy(int number = battleFormation) const;
    /// The battle has sent them onto the field.
    void clearCountryBuildArmy();

private:
    AttackFormation& attackFormation(int number);
    void save(int number, Value fields);

    AttackFormations attack_;
    Defence defence_;
    bool isAutoReplenish_ = false;
    std::vector<GuildGroup> defArmyCountry_;
    Lifetime saves_;
};

} // namespace qv::record
