#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// Fills a layout with the relics of this season: a card for each copy, the best first, and how many there
/// are of the better qualities.
class RelicShelf
{
public:
    explicit RelicShelf(Ui& ui);
    void refresh();

private:
    Ui& ui_;
    RowList<int64_t> cards_;
    NodeRef story_; // the dialog of the relic that was tapped
};

/// The relics, from the tower.
class HeroTownPack : public CommonBgView
{
public:
    HeroTownPack();

private:
    RelicShelf shelf_{ui};
};

/// The same before a battle.
class HeroTownFightPack : public Dialog
{
public:
    explicit HeroTownFightPack(Callback<> onClosed);

private:
    RelicShelf shelf_{ui};
};

/// One relic with its story.
class HeroTownPackItemInfo : public Dialog
{
public:
    explicit HeroTownPackItemInfo(int64_t id);
};

} // namespace qv
