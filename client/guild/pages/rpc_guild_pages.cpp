/*
 * Sends the calls of the guild pages and puts what comes back into the guild's data. Helpers named
 * under apply store the answer, and events tell pages that did not ask themselves, while the
 * caller's own reply gets the answer directly. The two rankings store nothing here and pass their
 * answers straight to the caller.
 */
#include "client/guild/pages/rpc_guild_pages.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/rewards/reward_view.h"
#include "client/runtime/events/game_event.h"

namespace qv
{

namespace
{

void helped(const Value& answer)
{
    // The animation depends only on whether there are awards; the list is replaced separately, and
    // only by a real list, so an answer without one keeps the old requests.
    if (!answer["awards"].empty())
        AnimationControllerView::show("exp");
    if (answer["data"].isList())
        guild().setSociatyHelpData(answer["data"]);
}

void technologyChanged(const Value& answer)
{
    if (answer.has("technology"))
        guild().setTechnologyData(answer["technology"]);
}

// Stores first and tells afterwards, because the technology page redraws itself from the stored
// data when the event arrives. An answer without technologies changes nothing and sends no event.
void recommended(const Value& answer)
{
    technologyChanged(answer);
    if (answer.has("technology"))
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_REFRESH_RECOMMEND_ID);
}

void tellOfTechnology() { GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW); }

void helpListed(const Value& answer)
{
    if (answer["data"].isList())
        guild().setSociatyHelpData(answer["data"]);
}

} // namespace

void RpcCode::onFindCountryApplyHelpListHandle(Reply done)
{
    Http::ask(ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE, {}, {.apply = helpListed, .reply = done});
}

// Asks for the same list as onFindCountryApplyHelpListHandle but without a loading sign, as it
// also runs on a timer. It has no reply, so the rows travel to the page inside the event.
void RpcCode::renewGuildHelp(OnEnd onEnd)
{
    const auto renewed = [](const Value& answer) {
        helpListed(answer);
        GameEvent::dispatchEvent(GameEvent::COUNTRY_NEW_HELP_REFRESH_VIEW,
                                 Value::map({{"data", answer["data"]}}));
    };
    Http::ask(ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE, {},
              {.apply = renewed, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onCountryApplyClickHandle(const std::vector<Value>& requests, Reply done)
{
    Http::post(ACT_COUNTRY_APPLY_CLICK_CODE, Value::map({{"id", Value::list(requests)}}),
               {.onlyIf = succeeded, .apply = helped, .changes = {renewGuildHelp}, .reply = done});
}

void RpcCode::countryTechnologyDonate(const std::string& technology, DonationKind kind, Reply done,
                                      OnEnd onEnd)
{
    // The caller handles the answer before the event makes the pages redraw. By then
    // technologyChanged is meant to have stored the new levels, which is why it stands under apply
    // and not here.
    const auto donated = [done](const Value& answer) {
        done(answer);
        tellOfTechnology();
    };
    Http::post(ACT_COUNTRY_TECHNOLOGY_DONATE, Value::map({{"tid", technology}, {"donate_type", kind}}),
               {.onlyIf = succeeded,
                .apply = technologyChanged,
                .changes = {renewGuild},
                .reply = withSession(donated),
                .onEnd = std::move(onEnd)});
}

void RpcCode::countryTechnologyRecommend(const std::string& technology, Reply done)
{
    Http::post(ACT_COUNTRY_TECHNOLOGY_RECOMMEND, Value::map({{"tid", technology}}),
               {.onlyIf = succeeded, .apply = recommended, .changes = {renewGuild}, .reply = done});
}

// Opens a single gift if a guid is given, and otherwise all of the kind; the server is told which
// by the presence of "guid".
void RpcCode::getCountryGift(GiftKind kind, const Value& guid)
{
    Value data = Value::map({{"gift_type", kind == GiftKind::rare ? 1 : 0}});
    if (!guid.isNone())
        data.set("guid", guid);
    const auto opened = [kind, guid](const Value& answer) {
        RewardView::show(answer);
        if (answer.has("sociaty_gift_open_num"))
            guild().setSociatyGiftOpenNum(answer["sociaty_gift_open_num"].toInt());
        // Goes from the most to the least that the answer tells. Complete gift data replaces
        // everything; without it, one opened gift is passed on by its guid, and after opening all,
        // the list of that kind is emptied while the other kind is left alone.
        if (answer.has("sociaty_gift"))
            guild().setTotalGiftData(answer["sociaty_gift"]);
        else if (!guid.isNone())
            guild().refreshGiftData(kind, guid);
        else if (kind == GiftKind::rare)
            guild().setSociatyGiftRareData(Value::list());
        else
            guild().setSociatyGiftData(Value::list());
    };
    Http::post(ACT_GET_COUNTRY_GIFT_CODE, data,
               {.onlyIf = succeeded, .apply = opened, .changes = {renewGuild}, .isAlertPiao = true});
}

// Both callbacks go through unchanged. The ranking page relies on the second to notice a call that
// brought no values.
void RpcCode::getCountryRankTechnologyData(Reply done, OnEnd onEnd)
{
    Http::ask(ACT_GET_COUNTRY_RANK_TECHNOLOGY_CODE, {}, {.reply = done, .onEnd = onEnd});
}

void RpcCode::getCountryRankDonateData(Reply done, OnEnd onEnd)
{
    Http::ask(ACT_GET_COUNTRY_RANK_DONATE_CODE, {}, {.reply = done, .onEnd = onEnd});
}

} // namespace qv
