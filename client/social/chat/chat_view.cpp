/*
 * Shows the chats of the world and of the guild as two tabs of a panel that slides in from the
 * right. Events from the rest of the client feed the two lists, and taps in the rows come back
 * here to open a menu for the speaker or a donation. Closing only hides the view, so it goes on
 * hearing events and reopen() can bring it back with its lists filled. showState() derives what is
 * visible from the tab, the guild and the hall, and must run after any of them changes.
 */
#include "client/social/chat/chat_view.h"

#include "client/channel/request.h"
#include "client/channel/rpc_guild.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/player/task_model.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/time_format.h"
#include "client/social/chat/chat_country_donate_soldier.h"
#include "client/social/chat/chat_help_soldier.h"
#include "client/social/models/unheard_lines.h"
#include "client/social/player_actions.h"
#include "client/social/rpc_chat.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "client/tables/diamond_prices.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr double slideTime = 0.2;
constexpr int slideTag = 6103;
constexpr int64_t levelForWorld = 2;

/// Whether the guild's chat is open to him: his hall stands, and he is in a guild.
bool isMember()
{
    // A player without a hall has no building here, so the pointer is checked before it is asked.
    // Being in a guild is not enough while the hall is closed.
    const auto hall = ownPlayer().getCountryBuild();
    return hall && hall->isCountryOpened() && ownPlayer().isInSociaty();
}

} // namespace

ChatView::ChatView(std::string_view guideType)
    : PopUpBaseMask({.alpha = 0}), ui(Layout::loadLayer("chat/Layer_ChatView")), guideType_(guideType)
{
    ui.addTo(*this);
    Node& panel = ui.child("bg");
    GlobalLiuHaiMove(panel, true);
    // Taken after the panel has been moved for the cutout of the screen, since both slides and
    // besideRequest() reckon from this place.
    home_ = panel.position();
    panel.listen(TouchListener{.began = [&panel](const Touch& touch) {
        return panel.area().contains(panel.toLocal(touch.at)); // the city shall not hear of it
    }});
    panel.listen(HoverListener{});

    const ChatList::Taps taps{
        .head = [this](const ChatMessage& message, const NodeRef& head) { openActions(message, head); },
        .help = [this](const ChatRow& row, const NodeRef&) { openDonation(row.first.requestId()); }};
    world_ = std::make_unique<ChatList>(&ui.child<ListView>("list_world"), false, taps);
    guild_ = std::make_unique<ChatList>(&ui.child<ListView>("list_country"), true, taps);
    // The jump buttons depend on the lowest row in view, so they are worked out again whenever the
    // guild's list scrolls.
    ui.child<ListView>("list_country").onScroll([this](ScrollNotice) { showJumps(); });

    addCloseButtonListener(ui.find("btn_close"), [this](Node&) { onClose(); });
    ui.onTap("btn_world", [this] { choose(world); });
    ui.onTap("btn_country", [this] { choose(guild); });
    ui.onTap("btn_send", [this] { send(); });
    ui.onTap("btn_up", [this] { guild_->goUp(); });
    ui.onTap("btn_down", [this] { guild_->goDown(); });
    ui.onTap("btn_apply", [this] { askForSoldiers(); });
    ui.onTap("btn_apply_paid", [this] { askForSoldiers(); });
    ui.onTap("img_btn_country", [] { GlobalCheckCountryView(ownPlayer().getMySociatyId()); });
    auto& field = ui.child<TextField>("input_bg");
    field.onReturn([this] {
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec6);
        send();
    });
    field.onFocus([&field](bool focused) {
        if (focused)
            field.setText("");
    });
    listen();
}

void ChatView::listen()
{
    using namespace GameEvent;
    const auto on = [this](std::string_view event, auto heard) { addEventListener(event, {this, heard}); };
    on(EVENT_CHAT_CHANGE, [this](const Event& line) { heardWorld(line); });
    on(EVENT_COUNTRY_CHAT_CHANGE, [this](const Event& line) { heardGuild(line); });
    on(EVENT_UPDATE_DONATE_CHANGE, [this](const Event& change) { heardDonation(change["chatList"]); });
    on(DONATE_NUM_MAX_MOVE_ITEM, [this](const Event& full) {
        NodeTool::remove(donation_);
        guild_->fadeOut(checkint(full["info_id"]));
    });
    on(EVENT_COUNTRY_STATE_CHANGE, [this] { showGuildState(); });
    on(EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE, [this] { showState(); });
    on(UPDATE_SERVERTIME, [this] { tick(); });
    on(EVENT_QV_CHANGE_LANGUAGE, [this] {
        if (!visible())
            return remove(); // the next one speaks the new language throughout
        world_->refresh();
        guild_->refresh();
    });
    // Answers true just when it closes the view. While it is hidden or already sliding out, the
    // key is left unused.
    PopUpBaseMask::listen(KeyListener{.released = [this](Key key) {
        const bool closes = key == Key::Back && visible() && !isClosing_;
        if (closes) {
            SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec3);
            onClose();
        }
        return closes;
    }});
}

// --- coming and going ------------------------------------------------------------------------------

void ChatView::onEnter()
{
    showGuildState();
    slideIn();
}

void ChatView::reopen(std::string_view guideType)
{
    guideType_ = guideType;
    // The view may still be sliding out. Clearing the mark lets it be closed again, and slideIn()
    // stops the old slide by its tag, along with the step at its end that would hide the view.
    isClosing_ = false;
    openWhereNewsIs();
    slideIn();
}

void ChatView::slideIn()
{
    Node& panel = ui.child("bg");
    panel.stopActionsByTag(slideTag);
    // The panel's position is that of its right edge, so this puts its left edge on the right edge
    // of the view. With a width of 1280, a panel of 400 and home at 1240 the start is 1240 + 1280
    // - 840 = 1680.
    panel.setPosition(home_.x + width() - (home_.x - panel.width()), home_.y);
    panel.run(action::moveTo(slideTime, home_, ease::sineOut), slideTag);
}

void ChatView::onClose()
{
    if (std::exchange(isClosing_, true))
        return;
    // Lines that came while the guild's chat was being read are reported now, since heardGuild()
    // only marks them.
    tellRead();
    NodeTool::remove(arrow_);
    NodeTool::remove(donation_);
    Node& panel = ui.child("bg");
    const Point outside{home_.x + width() - (home_.x - panel.width()), home_.y};
    panel.stopActionsByTag(slideTag);
    panel.run(
        action::sequence(action::moveTo(slideTime, outside), action::call([this] { setVisible(false); })),
        slideTag);
    if (SceneBase* scene = runningView())
        scene->removeSmallPopList(className());
}

// --- what it shows ---------------------------------------------------------------------------------------

void ChatView::showGuildState()
{
    // Requests to which he has given all he may are nothing for him any more.
    for (const Value::Entry& share : ownPlayer().getDonateData().entries())
        if (checkint(share.value["cur_num"]) >= checkint(share.value["max_num"]))
            std::erase_if(chatModel().getcountrychatlist(), [&](const ChatMessage& line) {
                // The keys of the shares are text, so the id is compared as text. The lines leave
                // the model itself, so the guild's list below is built without them.
                return line.isRequest() && concat(line.requestId()) == share.key;
            });
    world_->show(chatModel().getchatlist());
    guild_->show(chatModel().getcountrychatlist());
    openWhereNewsIs();
}

/// Else where he was last.
void ChatView::openWhereNewsIs()
{
    // Unread lines of the guild win over the tab that was chosen last.
    const bool isGuild = ownPlayer().getNewCountryChat() > 0 || ownPlayer().getChatindex() == guild;
    choose(isGuild ? guild : world);
}

void ChatView::choose(Tab tab)
{
    tab_ = tab;
    ownPlayer().setChatindex(tab);
    // Both lists are paused, so that what comes after a change of tab begins a row of its own,
    // even from the same player within a minute.
    world_->pause();
    guild_->pause();
    if (isReading(guild))
        markRead();
    tellRead();
    showState();
}

void ChatView::markRead()
{
    // Clears the count here at once but only notes that the server is to be told. Several lines
    // heard in a row thus lead to one call in tellRead(). Without a guild there is nothing to
    // report.
    ownPlayer().setNewCountryChat(0);
    hasReadMore_ = ownPlayer().isInSociaty();
}

void ChatView::tellRead()
{
    // The note is cleared as it is read, so a second call without new lines sends nothing.
    if (std::exchange(hasReadMore_, false))
        RpcCode::onRemoveChatClickHandle();
}

void ChatView::showState()
{
    // The world's page is open to everybody here; the level that it needs shows in the hint of the
    // field and is checked in send().
    const bool isGuild = tab_ == guild, canTalk = !isGuild || isMember();
    for (const auto& [button, tab] : {std::pair("btn_world", world), {"btn_country", guild}})
        ui.child<Button>(button).setLook(tab == tab_ ? Button::Look::Chosen : Button::Look::Normal);
    ui.setVisible("page_world", !isGuild);
    ui.setVisible("page_country", isGuild && canTalk);
    ui.setVisible("node", !canTalk);
    ui.setVisible("input_bg", canTalk);
    ui.setVisible("btn_send", canTalk);
    GlobalLanguageHandle(ui.child("input_bg"), isGuild || ownPlayer().getLevel() >= levelForWorld
                                                   ? getTipStr("chat_write")
                                                   : formatText(getTipStr("chat_from_level"), levelForWorld));
    ui.setVisible("ttf_quiet", world_->empty());
    ui.setVisible("ttf_quiet_country", guild_->empty());
    if (!canTalk)
        showInvitation();
    const auto members = ownPlayer().getSociatMemberNums();
    ui.setText("ttf_online_num", concat(members.online, "/", members.all));
    showRequestButton();
    showJumps();
}

void ChatView::showRequestButton()
{
    const bool isFull = roomForGuildSoldiers() <= 0;
    const int64_t wait = secondsUntilRequest();
    // The two nodes exclude each other: the first for a request that he may make now, the second
    // with the time left and the price. tick() brings both up to date while the guild's tab is
    // chosen.
    ui.setVisible("btn_node_1", wait <= 0);
    ui.setVisible("btn_node_2", wait > 0);
    for (const char* button : {"btn_apply", "btn_apply_paid"})
        ui.child(button).setGrey(isFull ? Grey::Alone : Grey::None);
    if (wait > 0) {
        const int64_t price = getDiamondsByNeedTime(static_cast<double>(wait), "country");
        ui.setText("ttf_wait", GlobalTimeMinSec(wait));
        ui.setNumber("ttf_price", price);
        showAffordable(ui.child<Label>("ttf_price"), price <= ownPlayer().getCredits());
    }

    // The arrow stands only while the guide asks for it and the request costs no waiting. It goes
    // when the tab changes and returns with it, until askForSoldiers() clears the guide.
    const bool needsArrow = guideType_ == "apply" && tab_ == guild && isMember() && wait <= 0;
    if (needsArrow && !arrow_) {
        Node& button = ui.child("btn_apply");
        // From the left: above it lie the tabs, and below it what was said.
        arrow_ = guideArrowAction(true, ArrowDirection::Under, -90).addTo(button, 1);
        arrow_->setPosition(0, button.height() / 2);
    } else if (!needsArrow) {
        NodeTool::remove(arrow_);
    }
}

void ChatView::showInvitation()
{
    const auto hall = ownPlayer().getCountryBuild();
    const bool isOpened = hall && hall->isCountryOpened();
    ui.setText("node/ttf", getTipStr(isOpened ? 3312 : 3311));
    ui.setText("btn_add", isOpened ? getTipStr("state_1004") : getTipStr(3333));
    ui.setVisible("btn_add", hall != nullptr);
    if (hall)
        ui.put("icon", createBuildIcon(hall->getBid(), hall).node);
    // An open hall leads to the guilds and passes no building; one that is not open leads to its
    // repair and passes its own id. Without a hall the button is hidden, and the handler does
    // nothing.
    ui.onTap("btn_add", [isOpened, hall] {
        if (hall)
            GlobalReserchCountryInfo({.etype = GuildParams::ownGuild,
                                      .isNoCountry = isOpened,
                                      .isRepair = !isOpened,
                                      .bid = isOpened ? MapId() : hall->mapId()});
    });

    const TaskModel* joining = ownPlayer().getJoinSociatyTask();
    int64_t diamonds = 0;
    // The reward is announced only while it can still be earned: the hall is open and the task is
    // not complete. Awards of 50 and 100 credits add up to 150, and other things are passed over.
    if (isOpened && joining && !joining->isComplete())
        for (const Award& award : joining->getAwardItems())
            diamonds += award.thing == "credits" ? award.count : 0;
    ui.setVisible("ttf_first_tip", diamonds > 0);
    ui.setVisible("img_credits", diamonds > 0);
    if (diamonds > 0) {
        ui.setText("ttf_first_tip", formatText(getTipStr("state_1003"), diamonds));
        const Node& words = ui.child("ttf_first_tip");
        // Must follow the setting of the text, whose width it uses: words at 300 that are 200 wide
        // put the icon at 300 - 100 - 6 = 194.
        ui.child("img_credits").setPosition(words.position().x - words.width() / 2 - 6, words.position().y);
    }
}

void ChatView::showJumps()
{
    ui.setVisible("btn_up", guild_->hasAbove());
    ui.setVisible("btn_down", guild_->hasBelow());
}

void ChatView::tick()
{
    // A hidden view lets its ages grow old.
    if (!visible())
        return;
    (tab_ == guild ? guild_ : world_)->refreshTimes();
    if (tab_ == guild)
        showRequestButton();
}

// --- what is said --------------------------------------------------------------------------------------

void ChatView::heardWorld(const Event& line)
{
    const ChatMessage message(line["chatList"]);
    if (message.record().isNone())
        return;
    world_->add(message);
    ui.setVisible("ttf_quiet", false);
}

void ChatView::heardGuild(const Event& line)
{
    if (!line.fields.has("country_list")) // he has left it
        return;
    if (isReading(guild))
        markRead();
    // The old request goes before the new one is added. In a full list of 100 this leaves 99, so
    // the addition pushes out no other row. Were the ids equal, a later drop() would take the new
    // row, as the search begins with the newest.
    if (line.fields.has("replaced"))
        guild_->drop(checkint(line["replaced"]));
    guild_->add(ChatMessage(line["country_list"]));
    ui.setVisible("ttf_quiet_country", false);
    showJumps();
}

void ChatView::heardDonation(const Value& change)
{
    const int64_t id = checkint(change[0]);
    // The progress is set before the end is looked at, so a finished request shows its last
    // numbers during the delay before it fades.
    guild_->setProgress(id, checkint(change[2]), change[3]);
    if (checkint(change[1]) == 0) {
        if (donation_ && donation_->requestId() == id)
            NodeTool::remove(donation_);
        guild_->fadeOut(id);
    } else if (donation_ && donation_->requestId() == id) {
        // The row may have changed its height with its needs, so the open donation is moved to
        // where the button is now.
        donation_->refreshPos(besideRequest(id));
    }
    showJumps();
}

void ChatView::send()
{
    auto& field = ui.child<TextField>("input_bg");
    const std::string text = field.text();
    if (text.empty() || !Request::isAuthenticated())
        return;
    // Checked before the field is cleared, so that a player below the level keeps what he typed.
    // The guild's chat has no such limit.
    if (tab_ == world && ownPlayer().getLevel() < levelForWorld)
        return showPlayerLevelLock(levelForWorld);
    field.setText("");
    tab_ == guild ? unheardLines().say(SocketSend::guildChat, Value::list({text, 0}))
                  : unheardLines().say(SocketSend::worldChat, text);
}

void ChatView::openActions(const ChatMessage& message, const NodeRef& head)
{
    const std::string uid = message.sender();
    // Read once when the menu opens; the second entry of the menu then either mutes or ends the
    // muting. The actions hold copies of the id and the name, so they do not depend on the row.
    const bool isShielded = ownPlayer().getShield().contains(uid);
    const auto shield = [uid, name = message.name()] {
        ownPlayer().addShield(uid);
        TipLayer::play2(formatText(getTipStr("chat_muted"), name));
    };
    const auto unshield = [uid] { ownPlayer().removeShield(uid); };
    PlayerActions({.uid = uid, .name = message.name()})
        .visit()
        .add(getTipStr(3079), shield)
        .add(getTipStr(isShielded ? 3078 : 3077), isShielded ? std::function<void()>(unshield) : shield)
        .look()
        .befriend()
        .showAt(head);
}

// --- soldiers --------------------------------------------------------------------------------------------

void ChatView::askForSoldiers()
{
    // He has followed the guide, so the arrow must not come back with the next
    // showRequestButton().
    guideType_.clear();
    NodeTool::remove(arrow_);
    openRequestSoldierView({}, guild_->newestOfMine());
}

void ChatView::openDonation(int64_t requestId)
{
    RpcCode::onGetDonateSoldiersHandle(requestId,
                                       {this, [this, requestId](const Value& answer) {
                                            NodeTool::remove(donation_);
                                            // The row is looked up when the answer arrives, not
                                            // when the request is sent: meanwhile it may have been
                                            // removed, or he may have left the guild's chat. An
                                            // earlier donation is closed in either case, so that
                                            // no two are open.
                                            const ChatRow* row = guild_->request(requestId);
                                            if (!row || !isReading(guild))
                                                return;
                                            donation_ = add(create<ChatCountryDonateSoldier>(*row, answer));
                                            donation_->refreshPos(besideRequest(requestId));
                                            donation_->tellIfFull();
                                        }});
}

/// The middle of the left edge of the panel, at the height of the request.
Point ChatView::besideRequest(int64_t requestId) const
{
    const Node& panel = const_cast<Ui&>(ui).child("bg");
    // The button is empty when its row is out of sight, and then half the height of the view is
    // used. The button's centre is in world coordinates, hence the way through toLocal().
    const NodeRef button = guild_->helpButton(requestId);
    const float height = button ? button->worldBox().center().y : this->height() / 2;
    return {home_.x - panel.width(), toLocal({0, height}).y};
}

} // namespace qv
