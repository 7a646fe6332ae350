#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// What one VIP card brings each day, and how long it still does.
class VipRewardNodeView : public Node
{
public:
    explicit VipRewardNodeView(bool isSuper);

private:
    void refresh();

    bool isSuper_;
    Ui ui_;
};

/// Puts one for each card of the player side by side into a node; with `alsoEnded` those that have ended too.
void addVipCards(Node& place, bool alsoEnded);

} // namespace qv
