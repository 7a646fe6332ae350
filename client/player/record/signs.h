#pragma once

#include "client/player/record/part.h"

namespace qv::record
{

/// What the badge of the shop shows; the first of these that is set.
struct ShopSign {
    int64_t num = 0; // chests that he can open
    bool isFree = false;
    bool isNew = false;
};

/// The counts behind the badges of the city's buttons.
class Signs : public Part<Signs>
{
public:
    /// From the server's `new_sign` at the login.
    void initSigns(const Value& newSign);

    const ShopSign& getShopSignApply() const { return shop_sign_; }
    void setShopSignApply(ShopSign sign) { shop_sign_ = sign; }
    /// From {num}, {free} or {new}.
    static ShopSign readShopSign(const Value& sign);
    /// What the shop says of itself: {boxes, dailyGift, gift}.
    const Value& getShopSign() const { return signList_; }
    void setShopSign(const Value& signs);
    /// Counts the chests that his keys open.
    void onUpdateShopSignHandle();

    int64_t getMainPackSignApply() const { return pack_sign_; }
    void setMainPackSignApply(int64_t count) { pack_sign_ = count; }

    /// The tab on which the chat opens: 1 world, 2 guild.
    int getChatindex() const { return chat_index_; }
    void setChatindex(int tab) { chat_index_ = tab; }
    /// Unread lines of the guild's chat.
    int64_t getNewCountryChat() const { return new_country_chat_; }
    void addNewCountryChat() { ++new_country_chat_; }
    void setNewCountryChat(int64_t lines);
    /// Players who ask to join his guild, and to be his friend.
    int64_t getNewCountryApply() const { return new_sociaty_apply_; }
    void setNewCountryApply(int64_t count);
    int64_t getNewfriendSign() const { return new_friend_apply_; }
    void setNewfriendSign(int64_t count);

    void setNewMailNum(int64_t count);
    void setNewReportCount(int64_t count);
    void addNewReportCount(int64_t count = 1) { setNewReportCount(newReportNum + count); }
    /// Takes `report_sign` and `treat_sign` where they are given; `mail_sign` is the mail box's.
    void setMailReportSign(const Value& newSign);

    int64_t newMailNum = 0;
    int64_t newReportNum = 0;
    int64_t report_sign = 0; // of battles
    int64_t treat_sign = 0;  // of treatments
    Value newReports;        // of the defence, while he was away; whoever shows them empties this

private:
    ShopSign shop_sign_;
    Value signList_;
    int64_t pack_sign_ = 0;
    int chat_index_ = 1;
    int64_t new_country_chat_ = 0;
    int64_t new_sociaty_apply_ = 0;
    int64_t new_friend_apply_ = 0;
};

} // namespace qv::record
