#pragma once

#include <string_view>

namespace qv
{

/// Keys and events that the models and views of activities share; reach them through ActivityModel.
struct ActivityNames {
    static constexpr std::string_view ACTIVITY_SHOP = "activity_shop"; // its key among the activities
    static constexpr std::string_view VOUCHER_NUM = "voucher_num";     // as an award, and in answers

    /// {num, key, icon}: the vouchers of a page of the shop.
    static constexpr std::string_view VOUCHER = "voucher";
    /// {key, is_cartoon}: an activity was opened for the first time, and may have brought vouchers.
    static constexpr std::string_view FIRST_INIT = "first_init";
    /// {key}: its page has found it over.
    static constexpr std::string_view HIDE_RED_ICON = "hide_red_icon";
    /// There is progress that the city should show.
    static constexpr std::string_view NEW_STATUS_COMPLATE = "new_status_complate";
    /// {etype}: opens the centre at that activity, or at the shop.
    static constexpr std::string_view GOTO_ACTIVITY_SHOP = "goto_activity_shop";

    // Named by the numbers of the commands whose answers they follow.
    static constexpr std::string_view GOODS_BOUGHT = "3304";
    static constexpr std::string_view STAGE_CLAIMED = "3306";
    static constexpr std::string_view RANKING_FETCHED = "3307";
};

} // namespace qv
