/*
 * Declares the dialog that edits the needs of a request; it works on its own copy and reports
 * through a callback when the player confirms.
 */
#pragma once

#include "client/social/chat/chat_help_soldier.h"

namespace qv
{

/// Chooses the soldiers of a request: their kinds, their counts, and one rule for the level of all.
class ChatHelpSelectSoldier : public Dialog
{
public:
    ChatHelpSelectSoldier(SoldierRequest::Needs needs, Callback<const SoldierRequest::Needs&> onSure);

private:
    struct Stock {
        int64_t id = 0;
    };
    // One rule at a time for all kinds: Any asks for level 1, AtLeast for level_, Highest for the
    // top level of each kind.
    enum class LevelRule { Any, AtLeast, Highest };

    void show();
    void fillStock(Ui& cell, const Stock& stock);
    void fillNeed(Ui& cell, const WantedSoldiers& soldiers);
    bool more(int64_t soldier);
    bool fewer(int64_t soldier);
    void setRule(LevelRule rule);
    void applyRule();
    void confirm();

    SoldierRequest::Needs needs_;
    Callback<const SoldierRequest::Needs&> onSure_;
    LevelRule rule_ = LevelRule::Any;
    // Kept while another rule is in force, so that AtLeast can return to it.
    int level_ = 1;
    RowList<WantedSoldiers> row_{
        ui,
        {.row = "chat/Node_Donate_Scroll_Item_2", .list = "soldiers_scroll_bg/scroll", .empty = "ttf_tip"},
        std::bind_front(&ChatHelpSelectSoldier::fillNeed, this)};
    RowList<Stock> stock_{
        ui,
        {.row = "chat/Node_Donate_Scroll_Item_1", .list = "soldiers_all_bg/scroll", .empty = ""},
        std::bind_front(&ChatHelpSelectSoldier::fillStock, this)};
};

} // namespace qv
