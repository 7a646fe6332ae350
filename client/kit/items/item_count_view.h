#pragma once

#include "client/kit/dialog.h"

#include <optional>

namespace qv
{

/// The base of dialogs in which the player chooses how many of an item he takes for a price.
class ItemCountView : public Dialog
{
public:
    struct Offer {
        int64_t itemId = 0;
        int64_t maxNum = 0;
        int64_t price = 0;                // of one
        std::string currency = "credits"; // or "coin", or an item
        int64_t firstNum = 1;
        std::optional<int64_t> purse; // what he has of it, where his record does not tell
        int64_t packSize = 1;         // items that one purchase brings
        std::string icon;             // of the currency, where it has several
    };

    void init() override;

protected:
    explicit ItemCountView(Offer offer);

    /// He has chosen at least one, and pressed the button.
    virtual void btnClickBuy() = 0;
    /// What he has of the currency.
    virtual int64_t getPurse() const;

    /// It stays between 1 and `maxNum`, or at 0 when there is none.
    void btnClickChangeNum(int64_t delta);
    int64_t getCurrentNeedCoin() const { return current * offer.price; }
    int64_t getItemCount() const { return current * offer.packSize; }
    bool getIsEnough() const { return getCurrentNeedCoin() <= getPurse(); }

    const Offer offer;
    int64_t current = 0;
};

/// Chests for diamonds, after a sweep of the training hall.
class AlertBoxesBuyView : public ItemCountView
{
public:
    /// `buy` sends the command, for so many.
    static Ref<AlertBoxesBuyView> show(int64_t itemId, int64_t maxNum, int64_t price, Callback<int64_t> buy);
    AlertBoxesBuyView(Offer offer, Callback<int64_t> buy);

private:
    void btnClickBuy() override;

    Callback<int64_t> buy_;
};

} // namespace qv
