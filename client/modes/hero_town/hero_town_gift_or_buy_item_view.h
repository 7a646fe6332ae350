#pragma once

#include "client/kit/dialog.h"

#include <vector>

namespace qv
{

class RewardCards;

class PageView;

/// What merchants have offered on the way up and the player has not bought yet: a page for each offer.
class HeroTownGiftOrBuyItemView : public Dialog
{
public:
    HeroTownGiftOrBuyItemView();

private:
    struct Page {
        Ui ui;
        Value offer;
        Ref<RewardCards> cards; // of a merchant
    };

    void addPage(const Value& offer);
    void tick();
    void drop(const Value& offer);
    void turned();

    PageView& pages_;
    std::vector<Page> shown_; // as the pages stand
};

/// Those that have not ended, the oldest first.
std::vector<Value> openTowerOffers();

} // namespace qv
