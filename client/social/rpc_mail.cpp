/*
 * Sends the requests about mail and reports. Claiming and deleting name what has to be fetched
 * anew afterwards, and renewMailbox() is the step that does so for the letters. Claims also show
 * the gifts and pass them to the store of buildings.
 */
#include "client/social/rpc_mail.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/city/models/build_store_model.h"
#include "client/runtime/navigation/awards.h"
#include "client/social/models/mail_box_model.h"

namespace qv
{

namespace
{

/// Decorations among them can be placed at once.
void showGifts(const Value& answer)
{
    showAwardsAndBoxAwards(answer);
    BuildStoreModel::onAddNewBuilds(answer["awards"]);
}

} // namespace

void RpcCode::onGetMailInfoHandle(int list, Reply done)
{
    Http::ask(ACT_GET_MAIL_INFO_CODE, Value::map({{"type", list}}), {.reply = done});
}

// Takes nothing but the callback for the end, which is what lets it stand in a list of `changes`.
// The letters go into the shared model instead of to a caller.
void RpcCode::renewMailbox(OnEnd onEnd)
{
    const auto take = [](const Value& answer) { MailBoxModel::getInstance().take(answer); };
    Http::ask(ACT_GET_MAIL_INFO_CODE, Value::map({{"type", mailList}}),
              {.apply = take, .onEnd = std::move(onEnd), .showLoading = false});
}

void RpcCode::onGetMailReadHandle(const Value& id)
{
    Http::post(ACT_MAIL_GET_READ_CODE, Value::map({{"id", id}}), {.showLoading = false});
}

void RpcCode::onGetMailRewardHandle(const Value& id, Reply done)
{
    // Gifts change more than the letters, so the city is renewed along with the mailbox. A refused
    // claim must not show gifts, hence `onlyIf`.
    Http::post(ACT_MAIL_GET_REWARD_CODE, Value::map({{"id", id}}),
               {.onlyIf = notRefused,
                .apply = showGifts,
                .changes = {renewCity, renewMailbox},
                .reply = done,
                .isAlertPiao = true});
}

void RpcCode::onGetMailRewardAllHandle(Reply done)
{
    Http::post(ACT_MAIL_REWARD_ALL_CODE, {},
               {.onlyIf = notRefused,
                .apply = showGifts,
                .changes = {renewCity, renewMailbox},
                .reply = done,
                .isAlertPiao = true});
}

void RpcCode::onGetMailDeleteHandle(const Value& id, Reply done)
{
    // Deleting grants nothing, so the mailbox alone is renewed.
    Http::post(ACT_MAIL_DELETE_CODE, Value::map({{"id", id}}),
               {.onlyIf = notRefused, .changes = {renewMailbox}, .reply = done, .showLoading = false});
}

void RpcCode::onGetMailDeleteAllHandle(Reply done)
{
    Http::post(ACT_MAIL_DELETE_ALL_CODE, {},
               {.onlyIf = notRefused, .changes = {renewMailbox}, .reply = done, .isAlertPiao = true});
}

// Sent without a reply or a loading sign: nothing here waits for it.
void RpcCode::onRemoveTreatSignHandle() { Http::post(ACT_OPEN_TREAT_SIGN_CODE, {}, {.showLoading = false}); }

} // namespace qv
