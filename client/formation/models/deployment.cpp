#include "client/formation/models/deployment.h"

#include "client/formation/models/formation_codec.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "engine/engine.h"

#include <algorithm>
#include <set>

namespace qv::formation
{

bool isFreeToFight(const GameUser& player, int64_t heroId)
{
    const record::Hero hero = player.getHeroInfo(heroId);
    if (!hero || !hero->checkIsLive() || player.checkHeroIsInTeam(heroId))
        return false;
    const auto isHisCity = [&hero](const auto& help) {
        return help.second["id"].toText() == hero->getHeroPos();
    };
    const auto holdsHim = [heroId](const auto& post) { return holds(post.second, heroId); };
    return std::ranges::none_of(player.getHelperOthers(), isHisCity) &&
           std::ranges::none_of(player.getActivityFourWar(), holdsHim);
}

Army fightingArmy(const GameUser& player, const Army& stored, const HeroTest& mayFight)
{
    Army army;
    std::map<int64_t, int64_t> taken;
    const auto comes = [&](int64_t id) {
        if (!Piece::unit(id).isHero())
            return ++taken[id] <= player.getSoldierNum(id);
        return mayFight ? mayFight(id) : isFreeToFight(player, id);
    };
    for (const auto& [cell, id] : FormationCodec::checkArmyInLow(stored))
        if (comes(id))
            army[cell] = id;
    return army;
}

bool checkSeatPersonInLow(const Army& army)
{
    constexpr int lastCell = gridNW * gridNH - 1;
    constexpr int lastCellOfTallUnit = 70;

    std::set<int> covered;
    for (const auto& [cell, id] : army) {
        const Piece piece = Piece::unit(id);
        if (cell < 0 || cell > (piece.height > 1 ? lastCellOfTallUnit : lastCell))
            return false;
        if (cell % gridNW + piece.width > gridNW)
            return false;
        for (int row = 0; row < piece.height; ++row)
            for (int column = 0; column < piece.width; ++column)
                if (!covered.insert(cell + row * gridNW + column).second)
                    return false;
    }
    return true;
}

void recordHelp(GameUser& player, GameUser& city, const Army& army)
{
    constexpr int award = 14400;
    city.setHelperArmy(army);
    player.addHelperOthers(city.getUid(), Value::map({{"award", award},
                                                      {"id", city.getUid()},
                                                      {"army", writeArmy(army)},
                                                      {"timer", theClock().deviceTime()},
                                                      {"name", city.getName()},
                                                      {"nation_id", city.getNationId()},
                                                      {"army_num", army.size()}}));
    for (const auto& [cell, id] : army)
        if (player.getHeroInfo(id))
            player.setHeroPos(id, city.getUid());
    GameEvent::dispatchEvent(GameEvent::EVENT_HELP_DEFENSE,
                             Value::map({{"uid", city.getUid()}, {"refreshAndSave", false}}));
}

std::optional<std::string> checkIsInHelper(const GameUser& player, int64_t heroId)
{
    for (const auto& [uid, help] : player.getHelperOthers())
        if (holds(readArmy(help["army"]), heroId))
            return uid;
    return {};
}

void goBackInv(GameUser& player, const Army& army)
{
    for (const auto& [cell, id] : army)
        if (player.getHeroInfo(id))
            player.setHeroPos(id, checkIsInHelper(player, id).value_or(player.getUid()));
}

} // namespace qv::formation
