#pragma once

#include "client/army/raising.h"
#include "client/rules/map_id.h"
#include "client/rules/soldier_model.h"

namespace qv
{

class NodeIconView;

/// Where one of the player's soldiers stands with an academy now.
struct SoldierUpgrade {
    enum State { Locked, Upgradable, BuildingCap, FullyUpgraded };
    SoldierUpgrade(int64_t soldierId, const MapId& itsAcademy, bool isUnlocked = true);

    /// Tells why he cannot be raised, and leads to what helps.
    void showObstacle() const;

    SoldierModel soldier;
    Requirement need;
    MapId academy;
    State state = Upgradable;
    int64_t nextBuildingLevel = 0; // that lets him grow further
};

/// On a card of the type `s_5`.
void showUpgradeState(NodeIconView& card, const SoldierUpgrade& upgrade);

/// A soldier with what his next level adds, and the button that pays for it.
class SoldierUpgradePage : public Node
{
public:
    struct Params {
        int64_t soldierId = 0;
        MapId academy;
        Callback<std::string_view> setTitle;
        Callback<> leave;   // for a workshop or a storage: its window shall close
        Callback<> pressed; // the button
        Callback<> raised;
    };
    explicit SoldierUpgradePage(Params params);

    Node& button() { return ui_.child("btn_up"); }

private:
    void show();
    void levelUp();
    void raised(const Value& answer);

    Params params_;
    Ui ui_;
};

} // namespace qv
