#pragma once

#include "base/value.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/events/callback.h"

#include <string>

/// What the phone's application does for the game: the login of a store or of the maker's own software,
/// payments, certifying a name. A build with a CHANNEL_ID is a store's. What a build or a platform has no use
/// for does nothing there.
namespace qv::JniUtil
{

// --- login ---------------------------------------------------------------------------------------------

/// The maker's software: starts it, once for the process, and then shows its login.
void initSDK();
/// Its success goes on to the game's own login. `isAuto`: without asking; stores decide that themselves.
void showLogin(bool isAuto = true);
/// For the store with two kinds of account: "WX" or "QQ".
void showLoginWith(std::string_view loginType);
/// Whatever the player does there, the game starts anew afterwards.
void showUserCentre();
void showProtocol();
/// The player has accepted the agreement; now the store shows its own.
void onUserAgreed(Callback<> onDone);
/// Tells the store who plays.
void submitData(const Value& dataType);

/// Whether there is anybody who could certify a name.
bool canCertify();
/// `onDone` hears true for a certified name, false for a refusal, and nothing while it is undecided.
void certification(const std::string& name, const std::string& idNumber, Callback<bool> onDone);

// --- payments ------------------------------------------------------------------------------------------

/// As the server opened it. Values keep their kind on their way to the store; each store takes some of them.
struct PayOrder {
    Value orderId, price, productId;
    Value name = "", desc = "";
    Value notifyUrl;
    Value serverId = "", extend;
    Value signature;
    int count = 1;
};
/// Gets the store's reply with the `orderId`, paid (`result` 1) or not (0); only the server can tell whether
/// that is true. Gets nothing when the player has been back in the game for a minute without a reply, which
/// may still follow. A desktop has no store, and says "paid" at once.
using OnPayReply = Callback<const Value&>;

void sdkStartPay(const PayOrder& order, OnPayReply onReply);
void miStartPay(const PayOrder& order, OnPayReply onReply);
void oppoStartPay(const PayOrder& order, OnPayReply onReply);
void vivoStartPay(const PayOrder& order, OnPayReply onReply);
void huaweiStartPay(const PayOrder& order, OnPayReply onReply);
void ucStartPay(const PayOrder& order, OnPayReply onReply);
void guopanStartPay(const PayOrder& order, OnPayReply onReply);
void lenovoStartPay(const PayOrder& order, OnPayReply onReply);
void r360StartPay(const PayOrder& order, OnPayReply onReply);
void pellwickStartPay(const PayOrder& order, OnPayReply onReply);

/// When the city opens: claims what was paid, or promised for a certified name, and never delivered.
void dealWithUncompleted();
/// For a store that lists by itself what was paid: looks there once a minute from now on.
void awaitUncompleted();
/// The product has been delivered.
void noticePurchaseOrder(const Value& productId);
/// When the city opens: asks the store for its prices, until it has told them once.
void checkProductInfo();

// --- sharing -------------------------------------------------------------------------------------------

/// The stores' own way to share; `onDone` when the player has.
void shareImage(const std::string& title, const std::string& path, const std::string& text,
                Callback<> onDone);

} // namespace qv::JniUtil

namespace qv
{

/// Lets the phone's application be heard.
void startPlatform();

/// Today's time online, and the way to certifying one's name. For players under IsAntiAddiction().
void openPlayTime();

} // namespace qv
