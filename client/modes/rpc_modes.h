#pragma once

#include "client/channel/rpc_code.h"

/// Commands that fill the models of the hero town and of the bounties.
namespace qv::RpcCode
{

void enterHeroTownView(Reply done, OnEnd onEnd = {});
/// For `changes`, and so is the other below.
void renewHeroTown(OnEnd onEnd);
/// The new run stands in the answer's `data`.
void heroTownSelectDiffict(int64_t difficulty, Reply done);
/// Fetches the offers; `show` also lets their button appear.
void getHeroTownGiftOrBuyItem(Reply done, bool show = false);

/// Takes one of what a floor offers, counted from 1. GAME_QV_HERO_TOWN_SELECT_BOX_CALLBACK tells the tower.
void onHeroTowerChoseBox(int64_t floor, int64_t index, Reply done);
/// Opens a floor's chest and shows what it held.
void onHeroTowerAchieveAwards(int64_t floor, Reply done);
/// Buys one of an offer's goods, counted from 1, and shows it.
void HeroTownBuyItem(int64_t index, const Value& uuid, Reply done);

/// The shop for the town's coins: other goods, or one of these, counted from 1, which it shows.
void onHeroTowerShopRefresh(Reply done);
void onHeroTowerShopBuyItem(int64_t index, int64_t price, Reply done);

void onEnterRewardOffer(Reply done, OnEnd onEnd = {});
void renewBounties(OnEnd onEnd);
/// `units`: counts by id.
void onAcceptRewardTask(const std::string& taskId, const Value& units, Reply done);
void ongetRewardTaskAwards(const std::string& taskId, Reply done);
void onRewardOffTaskRefresh(Reply done);

} // namespace qv::RpcCode
