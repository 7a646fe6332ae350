#include "client/social/social.h"

#include "client/channel/socket_model.h"
#include "client/player/record_readers.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/not_open_view.h"
#include "client/runtime/screen/scene_child.h"

namespace qv
{
namespace
{

void readMailSign(const Value& fields)
{
    MailBoxModel::getInstance().setMailSign(fields["new_sign"]["mail_sign"]);
}

void readRecord(const Value& record)
{
    readMailSign(record);
    chatModel().setIsHaveCountry(!record["sociaty_info"].empty());
    chatModel().setcountrychatlist(record["sociaty_info"]["sociatyChat"]);
}

void hear(std::string_view push, void (ChatModel::*take)(const Value&))
{
    GameEvent::addEventListener(
        push, withSession([take](const Event& event) { (chatModel().*take)(event["data"]); }));
}

} // namespace

void startSocial()
{
    screens().chat = notOpenView;
    addRecordReader(
        {.loaded = readRecord, .updated = readMailSign, .leftGuild = [] { chatModel().clearCountryList(); }});
    hear(SocketModel::SOCKET_ID_18, &ChatModel::onRequestChatHandle);
    hear(SocketModel::SOCKET_ID_20, &ChatModel::onRequestCountryChatHandle);
    hear(SocketModel::SOCKET_ID_22, &ChatModel::onRequestCountryChatSoldiersNumsHandle);
}

FriendPanel* friendPanel() { return sceneChildOfType<FriendPanel>(); }

void openFriendsView(bool, bool) { notOpenYet(); }
void openMail() { notOpenYet(); }
void openRankings() { notOpenYet(); }
void openProfile(std::string_view) { notOpenYet(); }

} // namespace qv
