#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "client/social/chat/chat_list.h"

namespace qv
{

class ChatCountryDonateSoldier;

/// The chat: a panel that slides in at the right edge, above the city or any window, and leaves what lies
/// beside it usable. There is one for each main scene; closing only hides it, so that it keeps its rows.
class ChatView : public PopUpBaseMask
{
public:
    /// `guideType`: "apply" points at the button that asks for soldiers.
    explicit ChatView(std::string_view guideType);

    /// It was hidden, and is made visible again.
    void reopen(std::string_view guideType);
    void onClose() override;

    void onEnter() override;
    std::string_view className() const override { return "ChatView"; }

private:
    enum Tab { world = 1, guild = 2 }; // as the player's record remembers them

    void listen();
    void slideIn();
    void choose(Tab tab);
    void showGuildState();
    void openWhereNewsIs();
    void showState();
    void showRequestButton();
    void showInvitation();
    void showJumps();
    void tick();
    void markRead();
    void tellRead();
    bool isReading(Tab tab) const { return visible() && !isClosing_ && tab_ == tab; }

    void heardWorld(const Event& line);
    void heardGuild(const Event& line);
    void heardDonation(const Value& change);
    void send();
    void askForSoldiers();

    void openActions(const ChatMessage& message, const NodeRef& head);
    void openDonation(int64_t requestId);
    Point besideRequest(int64_t requestId) const;

    Ui ui;
    std::unique_ptr<ChatList> world_, guild_;
    Tab tab_ = world;
    Point home_; // of the panel
    std::string guideType_;
    NodeRef arrow_;
    Ref<ChatCountryDonateSoldier> donation_;
    bool isClosing_ = false;
    bool hasReadMore_ = false; // of the guild's chat than the server knows
};

} // namespace qv
