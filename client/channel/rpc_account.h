#pragma once

#include "client/channel/rpc_code.h"

#include <optional>
#include <string>
#include <vector>

/// The login, the player's record and the settings.
namespace qv::RpcCode
{

/// Handles the answer of every login command: logged in, account closed, minors' notice, or a toast.
/// `onSuccess` runs after the next scene has been entered.
void onLoginCallback(const Value& answer, Callback<> onSuccess = {});

/// The logins of the stores: `sdkData` is what the store's software answered.
void onMiLogin(const Value& sdkData);
void onOPPOLogin(const Value& sdkData);
void onVIVOLogin(const Value& sdkData);
void onHuaweiLogin(const Value& sdkData);
void ucLogin(const Value& sdkData);
void guopanLogin(const Value& sdkData);
void lenovoLogin(const Value& sdkData);
void r360Login(const Value& sdkData);
void channelLogin(const Value& sdkData);
void onSdkLogin(const Value& sdkData);
void wxLogin(const Value& sdkData);
void qqLogin(const Value& sdkData);

/// The server has ended the login, for the reason behind `errorCode`: only a restart leads on.
void loginEnded(std::string_view errorCode);

/// The resume notice; the channel applies what the answer carries.
void getUsersInfo(bool withDevice);

/// Brings the player's record up to date. The server defines the types; 2: after an error that shows that
/// it is not.
void onRequestUpdateUserdataHandle(int type, Reply done = {});
/// Type 2, when pushes or an answer may have been missed.
void catchUpUserdata(OnEnd onEnd = {});
/// For the deltas, and for the clock, that any answer carries.
void updatePlayerInfo();
void refreshServerTime();

/// What is left out stays as it is.
struct Settings {
    std::optional<int> music, sound;       // 0 to 100
    std::optional<std::string> giftPrompt; // a map as JSON
};
/// Goes again until the server has it.
void changeSet(const Settings& settings);

/// Only tells the server.
void onChangeLanguageHandle(const std::string& lan, Reply done = {});

/// The store has certified the player's name; shows what he gets for it. Goes again until the server has
/// heard it, at the latest after the next login.
void realNameCertification(const Value& data);
void catchUpCertification();

/// A report of something that should not happen.
void onSaveErrorCode(const Value& info);

} // namespace qv::RpcCode

namespace qv
{

/// The records of players, as a list. Type 0: the logged-in player, when the city loads.
void RpcCode_getUsersInfo(const std::vector<std::string>& userIds, int type, Http::Options options,
                          const Value& status = {});

} // namespace qv
