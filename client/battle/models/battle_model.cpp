/*
 * Decides what battle screens may offer and moves their pieces about. The static functions keep
 * nothing and ask the player, the guide and the item table anew at each call; only the speed lives
 * in the session's object. SlideIn works in two steps: add() shifts pieces away and remembers
 * their places, and play() brings them back.
 */
#include "client/battle/models/battle_model.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/http.h"
#include "client/guide/models/guide_controller.h"
#include "client/player/game_user.h"
#include "client/runtime/session/session.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace qv
{

namespace
{

// Levels of the main city.
constexpr int64_t heroesOpenAt = 3;
constexpr int64_t itemsOpenAt = 4;
// The first level without hints: the test is less-than, so 5 still has them.
constexpr int64_t hintsEndAt = 6;

int64_t cityLevel() { return ownPlayer().getMainCityBuildLevel(); }

// Kinds not named here, such as "soldier" and "build", count as open.
bool isOpen(std::string_view tab)
{
    if (tab == "hero")
        return cityLevel() >= heroesOpenAt;
    if (tab == "buff")
        return BattleModel::isBuffVisible();
    return tab != "country" || !guideController().isInGuide();
}

} // namespace

BattleModel& battleModel() { return session().get<BattleModel>(); }

// Walks the table once for each kind, which puts all buffs before all skills and keeps the table's
// order within each. The pointers lead into the table and own nothing.
std::vector<const ItemRow*> BattleModel::getBAMData()
{
    std::vector<const ItemRow*> owned;
    for (const std::string_view kind : {"buff", "skill"})
        for (const ItemRow& item : tableOf<ItemRow>())
            if (item.itemType == "batuse" && item.itemType_2 == kind &&
                ownPlayer().getItemNum(item.number) > 0)
                owned.push_back(&item);
    return owned;
}

std::vector<ItemModel> BattleModel::getBuffAndSkillData()
{
    std::vector<ItemModel> items;
    for (const ItemRow* item : getBAMData())
        items.emplace_back(item->number, ownPlayer().getItemNum(item->number));
    return items;
}

// Without an item or a battle nothing is sent. The item goes out as a map from its number as text
// to a count of 1, such as "56201" to 1, and isLent only changes the key it is sent under.
void BattleModel::requestUseGoods(int64_t itemId, std::string_view battleId, bool isLent)
{
    if (itemId == 0 || battleId.empty())
        return;
    const Value one = Value::map({{concat(itemId), 1}});
    Http::post(ACT_ITEM_USE,
               Value::map({{"battleId", battleId}, {isLent ? "trial_battle_items" : "items", one}}),
               {.showLoading = false});
}

std::string BattleModel::getNationTip()
{
    return ConfigHelp::getTipStr(concat("lineup_", 1000 + ownPlayer().getNationId()));
}

// Nations outside 0 to 2 fall to the nearest end: 1 gives 40101, while 5 gives 40201.
HeroModel BattleModel::getHeadUrl(int nation) { return HeroModel(40001 + 100 * std::clamp(nation, 0, 2)); }

// Only ever shrinks: a stage 540 high gives 0.75, one of 720 or more gives 1.
float BattleModel::getToScale() { return std::min(theStage().size().height / 720, 1.f); }

bool BattleModel::getIsLightDraw() { return cityLevel() < hintsEndAt; }

bool BattleModel::isEmbattleProduct() { return cityLevel() >= heroesOpenAt; }

bool BattleModel::isBuffVisible() { return cityLevel() >= itemsOpenAt; }

bool BattleModel::isSkillVisible() { return !guideController().isInGuide(); }

// The list must be in the order of the places. With tabs at 10, 20 and 30 and the second closed,
// 20 becomes free, the third moves there and leaves 30 free. Only x changes, and empty buttons are
// passed over.
void BattleModel::onButtonController(const std::vector<Tab>& tabs)
{
    std::optional<float> free;
    for (const auto& [kind, button] : tabs) {
        if (!button)
            continue;
        const Point place = button->position();
        if (!isOpen(kind)) {
            button->setVisible(false);
            free = free.value_or(place.x);
        } else if (free) {
            button->setPosition(*std::exchange(free, place.x), place.y);
        }
    }
}

void SlideIn::add(NodeRef node, Point away)
{
    if (!node)
        return;
    // The place is read before the shift below, as play() returns to it. Pieces that come from the
    // side start 0.2 seconds later than those from above or below.
    pieces_.push_back({node, node->position(), away.x == 0 ? 0 : 0.2});
    node->setPosition(node->position() + away);
}

void SlideIn::play(std::function<void()> onArrived)
{
    using namespace action;
    std::vector<Piece> pieces = std::exchange(pieces_, {});
    // Nodes may have gone between add() and play().
    std::erase_if(pieces, [](const Piece& piece) { return !piece.node; });
    // With nothing left to move no action could carry the call, so it is made at once.
    if (pieces.empty() && onArrived)
        return onArrived();
    // Sorted by wait so that the last piece is also the last to arrive, after 1.2 seconds if it
    // came from the side; it alone carries onArrived.
    std::ranges::stable_sort(pieces, {}, &Piece::wait);
    for (const Piece& piece : pieces) {
        const bool tells = onArrived && &piece == &pieces.back();
        piece.node->run(sequence(delay(piece.wait), moveTo(1, piece.rest, ease::bounceIn),
                                 tells ? call(onArrived) : delay(0)));
    }
}

} // namespace qv
