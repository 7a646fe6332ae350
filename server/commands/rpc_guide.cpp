// The tutorial: its steps, gifts and signs.
#include "client/channel/codec/command_codes.h"
#include "client/rules/prices.h"
#include "server/call.h"
#include "server/players/tutorial.h"

namespace qv::server
{
namespace
{

/// Whoever has finished stays so, whatever an older report says.
Value nextGuideStep(Call& call)
{
    const int64_t step = call["step"].toInt();
    require(placeInTutorial(step) > 0);
    if (isInTutorial(call.me()))
        call.me().set("guide", step);
    return true;
}

/// Once each: archers for the first battle, and what the next main city costs.
Value giveTutorialGift(Call& call)
{
    Player& me = call.me();
    const int64_t step = me["guide"].toInt();
    require(step == GuideType::soldierGift || step == GuideType::awardGift);
    if (me.secret("giftStep").toInt() >= step)
        return done(); // the answer was lost, or the client has started anew
    me.setSecret("giftStep", step);
    if (step == GuideType::soldierGift) {
        const Gain gain = me.give(tutorialArcher(me.nation()), archersWhoJoin);
        return done({{"soldierList", gain.awards}, {"soldiers", me["soldiers"]}});
    }
    const Building city = me.buildings("city").at(0);
    return done({{"awards", me.give(upgradeOf(city.row(), city.level()).price).awards}});
}

Value keepGuideSign(Call& call)
{
    call.me().setIn({"guide_info", std::to_string(call.number("step", 1000, 1999))},
                    call.number("info", 0, 99));
    return done();
}

} // namespace

void addGuide(Handlers& handlers)
{
    handlers.commands.insert({
        {RpcCode::ACT_GUIDE_NEXT_CODE, nextGuideStep},
        {ACT_GUIDE_ADD_SOLDIERS, giveTutorialGift},
        {ACT_SLAVE_GUIDE_SIGN, keepGuideSign},
    });
}

} // namespace qv::server
