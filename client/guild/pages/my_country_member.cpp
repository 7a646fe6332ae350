/*
 * Runs the page of the guild's members, where the player's own job decides which buttons he sees
 * and what he may do to others. A change of the guild redraws the whole page from the guild's
 * data, while smaller events redo just the rows or the buttons. A tap on another member opens a
 * menu put together from both jobs, and its choices go to the server as calls. Jobs are compared
 * as numbers, and a lower number means a higher job.
 */
#include "client/guild/pages/my_country_member.h"

#include "client/guild/country_apply_list.h"
#include "client/guild/country_send_mail.h"
#include "client/guild/member_row.h"
#include "client/guild/models/own_guild.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/alert_yes_no.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Without a known job he counts as a plain member, which gives him the fewest rights.
int ownJob() { return guild().getJob().value_or(plainMember); }

/// What a job may make of another.
struct Promotion {
    int own, his, title, job;
};
// More than one line may fit a pair of jobs. A leader who taps an officer is offered both 3288,
// which makes him deputy, and 3286, which makes him a plain member; a deputy who taps another
// deputy finds nothing here.
constexpr Promotion promotions[] = {
    {leader, plainMember, 3285, officer}, {leader, officer, 3288, deputy},
    {leader, officer, 3286, plainMember}, {leader, deputy, 3289, officer},
    {deputy, plainMember, 3285, officer}, {deputy, officer, 3286, plainMember}};

void askAndDo(int question, std::function<void()> run)
{
    AlertYesNo::confirm({.msg = getTipStr(question), .ttf_title = getTipStr("maintain_1000")},
                        withSession(std::move(run)));
}

void showActions(const GuildMember& member, const NodeRef& head)
{
    // Copied out of the member because the actions run later, when the reference may no longer
    // hold.
    const int64_t uid = member.uid;
    PlayerActions actions({.uid = std::to_string(uid), .name = member.name});
    actions.look().visit();
    for (const Promotion& step : promotions)
        if (step.own == ownJob() && step.his == member.job)
            actions.add(getTipStr(step.title),
                        [uid, job = step.job] { RpcCode::onSetPositionCountryHandle(uid, job); });
    // Needs a leader or deputy who stands above the other. A deputy may dismiss an officer, but
    // not a second deputy, since equal jobs fail the second test.
    if (ownJob() <= deputy && ownJob() < member.job)
        actions.add(getTipStr(3284),
                    [uid] { askAndDo(3282, [uid] { RpcCode::onKickOutCountryHandle(uid); }); });
    // Handing over the leadership is the same call as a promotion, but it costs the leader his own
    // place, so it asks first.
    if (ownJob() == leader)
        actions.add(getTipStr(3287),
                    [uid] { askAndDo(3384, [uid] { RpcCode::onSetPositionCountryHandle(uid, leader); }); });
    actions.befriend().showAt(head);
}

void leave()
{
    // A leader can go only as the last one in the guild; with two members or more he gets a tip
    // and no call is sent.
    if (ownJob() == leader && guild().getSociatyMemberList().size() > 1)
        TipLayer::code(3240);
    else
        RpcCode::onCountryExitHandle();
}

void writeMail()
{
    // The stored time itself is still too early: with 500 stored, the tip appears at 500 and the
    // dialog opens from 501.
    if (SERVERTIME() > checkint(guild().getSociatyInfo()["sociatyMailTime"]))
        showDialog<CountrySendMail>();
    else
        TipLayer::code(3239);
}

} // namespace

MyCountryMember::MyCountryMember(Size area) : GuildPage("country_new/Page_Member", area)
{
    ui.onTap("img_btn_find", [] { RpcCode::showGuildSearch(); });
    ui.onTap("img_btn_mail", [] { writeMail(); });
    // The list is read at the tap, so the dialog gets the applications of that moment and not
    // those from when the page was built.
    ui.onTap("img_btn_apply_list",
             [] { showDialog<CountryApplyList>(guild().getSociatyInfo()["applyList"]); });
    ui.onTap("img_btn_exit", [this] { askToLeave(); });

    refresh();
    onGuildChange({this, &MyCountryMember::refresh});
    // A changed state only touches what fillRow shows, so the rows are refilled without reading
    // the members anew.
    GameEvent::addEventListener(GameEvent::EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE,
                                {this, [this] { members_.refresh(); }});
    GameEvent::addEventListener(GameEvent::EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE,
                                {this, &MyCountryMember::showButtons});
}

/// Without a guild he could not open the gifts that he has got in it.
void MyCountryMember::askToLeave()
{
    const int gifts = guild().getCanGetGiftNum().all;
    const std::string waiting =
        gifts > 0 ? concat("\n", formatText(getTipStr("guild_gifts_wait"), gifts)) : "";
    const auto question = AlertYesNo::confirm({.msg = concat(getTipStr(3280), waiting),
                                               .otherWay = gifts > 0 ? leadToGifts : Callback<>(),
                                               .ttf_title = getTipStr(3281),
                                               .sureText = getTipStr("guild_leave")},
                                              {this, leave});
    // With gifts waiting, the button that would cancel leads to them and is the one recommended.
    // Without any, the question keeps its usual cancel button.
    if (gifts > 0) {
        question->setCancelText(getTipStr("guild_see_gifts"));
        question->adviseToCancel();
    }
}

void MyCountryMember::refresh()
{
    const GuildRecord record = GuildRecord::of(guild().getSociatyInfo());
    ui.setTyped("ttf_notice", record.notice.empty() ? getTipStr("guild_no_notice") : record.notice);
    showGuildRules(ui, record);
    showButtons();
    members_.show(guildMembers(Value::list(guild().getSociatyMemberList())));
}

/// Those that his job has, from right to left. The notice gets the rest of the line.
void MyCountryMember::showButtons()
{
    const int job = ownJob();
    const std::pair<const char*, bool> buttons[] = {{"img_btn_exit", true},
                                                    {"img_btn_find", true},
                                                    {"img_btn_apply_list", job <= officer},
                                                    {"img_btn_mail", job <= deputy}};
    // The right edge that is still free, measured within "buttons". At a width of 400, a first
    // button 80 wide is placed at 360 and leaves 312 for the next one. A hidden button takes no
    // room, so no gap remains.
    float right = ui.child("buttons").width();
    for (const auto& [name, isShown] : buttons) {
        Node& button = ui.child(name);
        button.setVisible(isShown);
        if (isShown) {
            button.setPosition(right - button.width() / 2, button.position().y);
            right -= button.width() + 8;
        }
    }
    Node& notice = ui.child("notice");
    // Must follow the loop, which leaves in right the place where the last visible button ends. If
    // "buttons" starts at 200, right is 150 and the notice starts at 20, the notice becomes 322
    // wide.
    ui.resize(notice, {ui.child("buttons").box().x + right - notice.box().x - 8, notice.height()});
    createTipNum(ownPlayer().getNewCountryApply(), ui.child("img_btn_apply_list/tip_num"));
}

void MyCountryMember::fillRow(Ui& row, const GuildMember& member)
{
    const auto& states = ownPlayer().getCountryMemberState();
    // States are keyed by the uid as text. A member without an entry is shown with no state rather
    // than with a default one.
    const auto state = states.find(std::to_string(member.uid));
    showGuildMember(row, member, state == states.end() ? std::nullopt : std::optional(state->second));
    // The handler keeps a copy of the member and a reference object for the head, beside which the
    // menu appears. A tap on his own row does nothing, so showActions never has the player himself
    // as its target.
    row.onTap("row", [member, head = NodeRef(row.child("head"))] {
        if (std::to_string(member.uid) != UID())
            showActions(member, head);
    });
}

} // namespace qv
