/*
 * Connects chat, mail, friends, rankings and profiles with the rest of the game. startSocial()
 * hands out the functions that open the friends' panel and the chat, adds a reader for the
 * player's record, and listens to the pushes of the socket. The record gives the first state of
 * chat and mail sign; pushes then go to the chat model, and chat lines also to the count of
 * unheard ones. The remaining functions open a window each, the profile after an answer of the
 * server.
 */
#include "client/social/social.h"

#include "client/channel/rpc_profile.h"
#include "client/channel/socket_model.h"
#include "client/hud/hud.h"
#include "client/player/record_readers.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/session/globals.h"
#include "client/social/chat/chat_view.h"
#include "client/social/friends/friend_list_view.h"
#include "client/social/friends/friends_view.h"
#include "client/social/mail/mail_view.h"
#include "client/social/models/unheard_lines.h"
#include "client/social/profile/change_name_view.h"
#include "client/social/profile/player_info_view.h"
#include "client/social/rankings/ranking_view.h"

namespace qv
{
namespace
{

// Serves both the loaded record and its updates, which leave the chat untouched.
void readMailSign(const Value& fields)
{
    MailBoxModel::getInstance().setMailSign(fields["new_sign"]["mail_sign"]);
}

void readRecord(const Value& record)
{
    readMailSign(record);
    // An empty guild entry means that he is in no guild; the list read next is then empty as well.
    chatModel().setIsHaveCountry(!record["sociaty_info"].empty());
    chatModel().setcountrychatlist(record["sociaty_info"]["sociatyChat"]);
}

void openFriendPanel(Callback<> onHidden)
{
    constexpr int aboveTheCity = 99;
    auto* panel = dynamic_cast<FriendListView*>(friendPanel());
    // A panel already in the scene is used again, so repeated opening does not pile them up.
    if (!panel)
        panel = &getRunningScene()->add(create<FriendListView>(), aboveTheCity);
    // Set before showing, so that a panel used again does not keep the callback of its last
    // opening.
    panel->setHideFunc(std::move(onHidden));
    panel->showView();
}

// Takes a method of the chat model, so that one listener fits several pushes. The model is looked
// up at each event and not held by the listener.
void hear(std::string_view push, void (ChatModel::*take)(const Value&))
{
    GameEvent::addEventListener(
        push, withSession([take](const Event& event) { (chatModel().*take)(event["data"]); }));
}

} // namespace

void startSocial()
{
    hudWindows().friendList = openFriendPanel;
    screens().chat = [](std::string_view guideType) { return create<ChatView>(guideType); };
    screens().reopenChat = [](Node& chat, std::string_view guideType) {
        // A node of another type is left alone.
        if (auto* view = dynamic_cast<ChatView*>(&chat))
            view->reopen(guideType);
    };
    addRecordReader(
        {.loaded = readRecord, .updated = readMailSign, .leftGuild = [] { chatModel().clearCountryList(); }});
    hear(SocketModel::SOCKET_ID_18, &ChatModel::onRequestChatHandle);
    hear(SocketModel::SOCKET_ID_20, &ChatModel::onRequestCountryChatHandle);
    // The two chat pushes get a second listener besides the model's: this one tells the count of
    // unheard lines from which chat the line came.
    for (const auto& [push, chat] : {std::pair(SocketModel::SOCKET_ID_18, SocketSend::worldChat),
                                     {SocketModel::SOCKET_ID_20, SocketSend::guildChat}})
        GameEvent::addEventListener(push, withSession([chat](const Event& event) {
                                        unheardLines().heard(chat, ChatMessage(event["data"]));
                                    }));
    GameEvent::addEventListener(SocketModel::SOCKET_ID_1, withSession([] { unheardLines().connected(); }));
    hear(SocketModel::SOCKET_ID_22, &ChatModel::onRequestCountryChatSoldiersNumsHandle);
}

FriendPanel* friendPanel() { return sceneChildOfType<FriendPanel>(); }

void openFriendsView(bool isLevel, bool isGoRecommend) { showWindow<FirendsView>(isLevel, isGoRecommend); }
void openMail() { showWindow<MailView>(); }
void openRankings() { showWindow<RankingView>(); }

void openProfile(std::string_view uid)
{
    // The scene closes the page of a listed player as soon as another window comes.
    constexpr int fromList = 86524, fromCity = 55147;
    const auto show = [](const Value& answer) {
        PlayerInfo info = PlayerInfo::of(answer);
        // Worked out before `info` is moved into the page, after which its uid may be gone. The
        // player himself and the one being visited count as shown in the city.
        const bool isShownInCity = info.uid == UID() || info.uid == VISIT_UID();
        auto page = create<PlayerInfoView>(std::move(info));
        page->setTag(isShownInCity ? fromCity : fromList);
        showWindow(std::move(page));
    };
    RpcCode::onPlayerInfoHandle(uid, withSession(show));
}

void openNameChange(NameChange change) { showDialog<ChangeNameView>(std::move(change)); }

} // namespace qv
