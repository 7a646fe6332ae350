// The deltas of an answer may bring the changed hero, or not. So each command notes what it asked for, and
// changes the record only where that has not come.
#include "client/army/rpc_heroes.h"

#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

std::string nameOf(int64_t heroId) { return HeroValues(heroId).getName(); }

/// Without an altar he sleeps.
void place(const record::Hero& hero, const MapId& altar)
{
    // Altar and state are set together, so that a hero with an altar is not left asleep, nor one
    // without it awake.
    hero->setBid(altar);
    hero->setState(altar ? HeroState::normal : HeroState::deadSleep);
    ownPlayer().addHeroStatue(hero);
}

void noteNewHeroOnAltar()
{
    if (!ownPlayer().isGuideSignComplete(GameUser::HAVENEWHEROGUIDESIGN))
        ownPlayer().haveNewHeroIsGuide = true;
}

void summoned(int64_t heroId, const MapId& altar)
{
    // A hero that is already in the record was brought by a delta and stays as he is. Otherwise he
    // is made at level 1 without a position, and place() gives him the altar or puts him to sleep.
    // The tip is shown either way.
    if (!ownPlayer().getHeroInfo(heroId))
        place(std::make_shared<HeroModel>(heroId, Value::map({{"level", 1}, {"pos", UID()}})), altar);
    TipLayer::play2(
        formatText(getTipStr(altar ? "hero_list_tip_1001" : "hero_list_tip_1002"), nameOf(heroId)));
    if (altar)
        noteNewHeroOnAltar();
}

void awakened(const MapId& altar, int64_t heroId, int64_t earlierId)
{
    // `earlierId` is 0 when the altar stood empty. A hero without a record is passed over, so the
    // other one is still placed.
    if (const record::Hero earlier = ownPlayer().getHeroInfo(earlierId))
        place(earlier, {});
    if (const record::Hero hero = ownPlayer().getHeroInfo(heroId))
        place(hero, altar);
    // The first name is left empty without a predecessor. Only the message about an exchange reads
    // these names; the other takes the new hero's name directly.
    const Value names =
        Value::map({{"value1", earlierId ? nameOf(earlierId) : ""}, {"value2", nameOf(heroId)}});
    TipLayer::play2(earlierId ? ConfigHelp::getAssistMsgStr("hero_list_tip_1000", names)
                              : formatText(getTipStr("hero_list_tip_1001"), nameOf(heroId)));
}

} // namespace

void RpcCode::onRequestHeroUpHandle(const MapId& emptyAltar, int64_t heroId, Reply done)
{
    // Level 0 stands for a hero that the player lacks: it sends status 0 and ends in summoned().
    // Any other level sends 1 and raises him.
    const int64_t level = ownPlayer().getHeroLevel(heroId);
    Value data = Value::map({{"heroId", heroId}, {"status", level == 0 ? 0 : 1}});
    if (emptyAltar)
        data.set("bid", emptyAltar.text());
    // The level from before the request tells whether the change has come. If it was 4 and a delta
    // has made it 5, nothing is added; if it is still 4, the record is raised here. Dropping the
    // comparison would count the level twice.
    const auto raised = [=](const Value&) {
        if (level == 0)
            summoned(heroId, emptyAltar);
        else if (ownPlayer().getHeroLevel(heroId) == level)
            ownPlayer().getHeroInfo(heroId)->setAddLevel();
        // Sent after the record is settled, so listeners that read the hero or the stock find the
        // new state.
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_ITEM_CHANGE);
    };
    postChange(ACT_HEROLVUP_CODE, data, raised, done);
}

void RpcCode::onRequestHeroAwakenHandle(const MapId& altar, int64_t heroId, Reply done)
{
    // The predecessor is noted before the request, because a delta of the answer may already have
    // put the new hero on this altar.
    const record::Building building = ownPlayer().getBuildByBid(altar);
    const auto placed = [altar, heroId, earlierId = building ? building->getHid() : 0](const Value& answer) {
        // If the building is gone by the time of the answer, the heroes are left alone, but the
        // counter, the event and the guide still follow.
        if (ownPlayer().getBuildByBid(altar))
            awakened(altar, heroId, earlierId);
        if (answer.has("hero_change_num"))
            ownPlayer().setHeroChangeNum(answer["hero_change_num"].toInt());
        GameEvent::dispatchEvent(GameEvent::HERO_BUILD_CHANGE_SKIN,
                                 Value::map({{"heroList", Value::list({heroId})}}));
        noteNewHeroOnAltar();
    };
    postChange(ACT_HERO_AWAKEN_CODE, Value::map({{"bid", altar.text()}, {"hid", heroId}}), placed, done);
}

void RpcCode::onRequestSkillUpHandle(int64_t heroId, int64_t skillId, Reply done)
{
    // The level is captured when the command is made and compared once the answer is in, so
    // upGradeSkill runs only if no delta has changed it meanwhile.
    const auto raised = [heroId, skillId, level = ownPlayer().getSkillLevel(skillId, heroId)](const Value&) {
        if (ownPlayer().getSkillLevel(skillId, heroId) == level)
            ownPlayer().upGradeSkill(heroId, skillId);
    };
    postChange(ACT_HERO_SKILLS_LEVEL_UP_CODE,
               Value::map({{"hid", heroId}, {"sid", skillId}, {"price", 0}, {"count", 1}}), raised, done);
}

void RpcCode::onHeroShareSuccess(int64_t heroId)
{
    // A list in the answer replaces the whole record; without one, just this hero is added to what
    // is there.
    const auto noted = [heroId](const Value& answer) {
        if (answer.has("hero_share"))
            ownPlayer().setHeroShare(answer["hero_share"]);
        else
            ownPlayer().inserHeroShare(heroId);
    };
    // This goes out without postChange and takes no `done`, so the caller does not learn when it
    // has succeeded.
    Http::post(ACT_HERO_SHARE_SUCCESS_CODE, Value::map({{"hid", heroId}}),
               {.onlyIf = succeeded, .apply = noted});
}

} // namespace qv
