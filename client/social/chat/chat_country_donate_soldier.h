#pragma once

#include "client/kit/lists/row_list.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/rules/soldier_request.h"
#include "client/social/chat/chat_rows.h"

namespace qv
{

/// Gives soldiers to a request of a guild mate, beside which it stands. A tap gives one, a finger that stays
/// gives many; they leave together when it lifts. What is on its way, or could not be sent yet, is already
/// taken off his soldiers here, and comes back when the server refuses it.
class ChatCountryDonateSoldier : public PopUpBaseMask
{
public:
    /// `answer`: {soldier, cur_num, max_num}.
    ChatCountryDonateSoldier(const ChatRow& row, const Value& answer);

    int64_t requestId() const { return id_; }
    /// Its arrow points at this place, to the right of it.
    void refreshPos(Point pos);
    /// He can do no more for this request: whoever opened the panel closes it then.
    void tellIfFull() const;

    std::string_view className() const override { return "ChatCountryDonateSoldier"; }

private:
    void onBackKey() override { onClose(); }

    struct Soldiers {
        int64_t id = 0, count = 0, level = 1;
    };
    using Counts = std::map<int64_t, int64_t>; // by soldier

    void showStock();
    void showGiven(const Value& soldiers);
    void showNumbers();
    void fillStock(Ui& cell, const Soldiers& soldiers);
    static void fillGiven(Ui& cell, const Soldiers& soldiers);
    SoldierRequest::Gift judge(const Soldiers& soldiers) const;
    SoldierRequest afterOwnGifts() const;
    int64_t leftOf(const Soldiers& soldiers) const;
    int64_t ownGifts() const;

    bool give(const Soldiers& soldiers);
    void send();
    void answered(const Value& answer);
    void ended();
    void heard(const Value& change);

    Ui ui;
    int64_t id_;
    SoldierRequest request_; // as the server last told
    Value levelLimit_;
    int64_t share_ = 0, mostShare_ = 0; // what he has given, and may
    Counts pending_, sent_;
    bool isNewer_ = false; // the server has told more since he sent
    RowList<Soldiers> stock_{ui,
                             {.row = "chat/Node_Donate_Scroll_Item_1",
                              .list = "inner_bg01/scroll",
                              .empty = "inner_bg01/ttf_none"},
                             std::bind_front(&ChatCountryDonateSoldier::fillStock, this)};
    RowList<Soldiers> given_{ui,
                             {.row = "chat/Node_Donate_Scroll_Item_2",
                              .list = "inner_bg02/scroll",
                              .empty = "inner_bg02/ttf_none"},
                             fillGiven};
};

} // namespace qv
