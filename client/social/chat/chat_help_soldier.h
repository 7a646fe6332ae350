#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"
#include "client/player/army.h"
#include "client/rules/map_id.h"
#include "client/social/chat/soldier_card.h"

namespace qv
{

/// What the last request asked for, less what it got and is still there.
SoldierRequest::Needs stillNeeded(const Value& lastRequest, const std::vector<GuildGroup>& held);

/// A row of soldiers: those that he asks for, then those of the guild that he has.
struct WantedSoldiers {
    SoldierCard card;
    bool isHeld = false;
};
std::vector<WantedSoldiers> wantedSoldiers(const SoldierRequest::Needs& needs);
void fillWanted(Ui& cell, const WantedSoldiers& soldiers);
/// "12/40": the guild's soldiers and those that he asks for, of all that his hall holds.
std::string capacityText(const SoldierRequest::Needs& needs);
/// 0 or less: he may ask now.
int64_t secondsUntilRequest();

/// The words and the soldiers of a request to the guild.
class ChatHelpSoldier : public Dialog
{
public:
    /// `menuOf` and `ownRequest` as for openRequestSoldierView(); `lastRequest`: {need_sociaty_soldier,
    /// sociaty_soldier}.
    ChatHelpSoldier(MapId menuOf, int64_t ownRequest, const Value& lastRequest);

    void onExit() override;

private:
    void show();
    void choose();
    void send();

    MapId menuOf_;
    int64_t ownRequest_;
    SoldierRequest::Needs needs_;
    RowList<WantedSoldiers> row_{
        ui,
        {.row = "chat/Node_Donate_Scroll_Item_2", .list = "soldiers_scroll_bg/scroll", .empty = "ttf_tip"},
        [this](Ui& cell, const WantedSoldiers& soldiers) {
            fillWanted(cell, soldiers);
            cell.onTap("unit", [this] { choose(); });
        }};
};

} // namespace qv
