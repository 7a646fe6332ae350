/*
 * Shows battle reports, treatments and the mailbox behind four tabs. Choosing a tab runs turned(),
 * which builds the mailbox, shows the reports already held, or fetches them; an answer goes
 * through initData() into `reports_`, and createJournalView() puts the chosen list on screen. Both
 * battle tabs share one row list, so the look of a row depends on the tab chosen while it is
 * filled. Battle events either mark a report as avenged or empty the kept lists, and an empty list
 * is the signal to fetch.
 */
#include "client/social/mail/mail_view.h"

#include "client/battle/battle.h"
#include "client/battle/rpc_fight.h"
#include "client/kit/icons/guild_flag.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/values/time_format.h"
#include "client/social/mail/mail_box.h"
#include "client/social/rpc_mail.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// Keys of the answer, indexed by Page; the mailbox has none, so an index must stay below it.
constexpr const char* lists[] = {"defenseReport", "attackReport", "treatReport"};

/// The words above a battle, by tab: won, lost, and the same for a revolt.
constexpr int titles[][4] = {{3358, 3359, 3465, 3464}, {3360, 3361, 3466, 3467}};

void fillUnit(Ui& cell, const Report::Unit& unit)
{
    cell.put("unit", create<NodeIconView>(NodeIconView::Params{
                         .id = unit.id, .num = unit.count, .level = std::max<int64_t>(unit.level, 1)}));
}

void fillArmy(Ui& row, const Report& report)
{
    RowList<Report::Unit>(row, {.row = "barracks/Node_Loot", .list = "listView"}, fillUnit).show(report.army);
}

void fillTreatment(Ui& row, const Report& report)
{
    row.setText("time_ttf", GlobalTimeFormat(report.time, {.ago = true}));
    row.setNumber("cost_ttf", report.woodSpent);
    fillArmy(row, report);
}

// A missing amount hides its sign, while 0 is shown as a number, so the two stay distinct.
void showAmount(Ui& row, const std::string& thing, const std::optional<int64_t>& amount)
{
    row.setVisible(thing, amount.has_value());
    if (amount)
        row.setNumber(thing + "/ttf", *amount);
}

void showStars(Ui& row, const Report& report)
{
    row.setVisible("stars", !report.isRevolt);
    for (int star = 1; star <= 3; ++star)
        row.setVisible(concat("stars/star_", star), star <= report.stars);
}

void showPlayerOf(Ui& row, const Report& report)
{
    row.setTyped("name", report.player.name);
    row.setTyped("sociaty_name", report.player.guildName);
    row.setVisible("flag", report.player.guildId > 0);
    showGuildFlag(row, "flag", report.emblem, report.shield);
    // The tap comes later, so the player is copied and the button is held by a NodeRef, instead of
    // references to `report` and `row`.
    row.onTap("btn_tip", [player = report.player, button = NodeRef(row.child("btn_tip"))] {
        PlayerActions({player.uid, player.name, player.guildId})
            .look()
            .visit()
            .unfriend()
            .guild()
            .showAt(button);
    });
}

} // namespace

// Members are built in the order of the class, so `tabs_` comes last and its callback turned()
// finds the lists it uses already built.
MailView::MailView()
    : CommonBgView({.layout = "mail/Layer_Mail", .title = getTipStr(1544), .purses = Purses::None}),
      battles_(ui, {.row = "mail/Layer_Mail_Item", .list = "battles"},
               std::bind_front(&MailView::fillBattle, this)),
      treatments_(ui, {.row = "mail/Node_Treatment", .list = "treatments"}, fillTreatment)
{
    mailReportPoint();
    tabs_.chooseNews(defence);
    // Cleared only after the first mailReportPoint() has put the count on the tab; the second one
    // below takes the defence badge down to 0.
    ownPlayer().report_sign = 0;

    GameEvent::addEventListener(GameEvent::EVENT_UPDATE_NEW_SIGN, {this, &MailView::mailReportPoint});
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_END, {this, &MailView::changeRevenge});
    GameEvent::addEventListener(GameEvent::EVENT_QV_BATTLE_GAME_END, {this, &MailView::refreshData});
    mailReportPoint();
    GameEvent::dispatchEvent(GameEvent::EVENT_UPDATE_NEW_SIGN);
}

void MailView::mailReportPoint()
{
    const GameUser& player = ownPlayer();
    // In the order of Page. Attacks have no count of their own, hence the fixed 0.
    const int64_t news[pageCount] = {player.report_sign, 0, player.treat_sign,
                                     MailBoxModel::getInstance().getMailSign()};
    for (size_t page = 0; page < pageCount; ++page)
        tabs_.setBadge(page, news[page]);
}

void MailView::turned(size_t page)
{
    // The count is set to 0 before the event goes out, because mailReportPoint() listens to it and
    // reads the count for the badge.
    if (page == treatment && ownPlayer().treat_sign > 0) {
        RpcCode::onRemoveTreatSignHandle();
        ownPlayer().treat_sign = 0;
        GameEvent::dispatchEvent(GameEvent::EVENT_UPDATE_NEW_SIGN);
    }

    if (mailBox_)
        mailBox_->remove();
    ui.setVisible("ttf_tip", false);
    if (page == mailbox) {
        Node& place = ui.child("bg_content");
        mailBox_ = place.add(create<MailBox>(place.size()));
    } else if (reports_[page].empty()) {
        // The other battle tab may have left its rows in the shared list; they would stand here
        // until the answer comes.
        battles_.show({});
        fetch(page);
    } else {
        createJournalView();
    }
}

void MailView::fetch(size_t page)
{
    const auto fetched = [this](const Value& answer) {
        initData(answer);
        // The player may have turned to another tab since the request. `reports_` has no entry for
        // the mailbox, so createJournalView() must not run on that tab.
        if (tabs_.chosen() != mailbox)
            createJournalView();
    };
    // The request counts from 1: defence, which is page 0, asks for 1, and treatment asks for 3.
    RpcCode::onGetMailInfoHandle(static_cast<int>(page) + 1, {this, fetched});
}

void MailView::initData(const Value& answer)
{
    for (size_t page = 0; page < mailbox; ++page)
        if (answer.has(lists[page]))
            reports_[page] = readReports(answer[lists[page]]);
}

void MailView::createJournalView()
{
    const size_t page = tabs_.chosen();
    const Reports& reports = reports_[page];
    ui.setVisible("ttf_tip", reports.empty());
    ui.setText("ttf_tip", getTipStr(page == treatment ? 3390 : 3357));
    ui.setPicture("empty_sign", page == treatment ? "btn_cure.png" : "hud_icon_battle.png");
    RowList<Report>& rows = page == treatment ? treatments_ : battles_;
    rows.show(reports);
    rows.view().scrollTo({});
}

void MailView::fillBattle(Ui& row, const Report& report)
{
    const int* title = titles[tabs_.chosen() == attack ? 1 : 0];
    row.setVisible("title_bg", report.isWon);
    row.setVisible("title_bg_lost", !report.isWon);
    // A revolt lost on the defence tab takes titles[0][2 + 1], which is 3464.
    row.setText(report.isWon ? "title_bg/ttf" : "title_bg_lost/ttf",
                getTipStr(title[(report.isRevolt ? 2 : 0) + (report.isWon ? 0 : 1)]));
    row.setText("time_ttf", GlobalTimeFormat(report.time, {.ago = true}));
    showStars(row, report);
    showPlayerOf(row, report);
    fillArmy(row, report);

    showAmount(row, "coin_sign", report.coin);
    showAmount(row, "wood_sign", report.wood);
    showAmount(row, "trophy_sign", report.trophies);
    row.setVisible("award_num_icon", !report.isRevolt && report.trophyChange.has_value());
    // A gain of 12 reads +12, a loss brings its own minus, and 0 stays bare.
    if (const int64_t change = report.trophyChange.value_or(0); !report.isRevolt)
        row.setText("award_num_icon/ttf", concat(change > 0 ? "+" : "", change));

    row.setVisible("btn_replay", report.hasReplay);
    row.setVisible("replayed_ttf", !report.hasReplay);
    row.onTap("btn_replay", [id = report.id] { onReplayHandle(id); });
    fillRevenge(row, report);
}

void MailView::fillRevenge(Ui& row, const Report& report)
{
    // The same rows serve both battle tabs, and an answer is offered on the defence tab alone.
    const Report::Revenge revenge = tabs_.chosen() == defence ? report.revenge : Report::none;
    row.setVisible("btn_defense", revenge == Report::possible);
    row.onTap("btn_defense", [this, id = report.id] { takeRevenge(id); });
    row.setText("defensed_ttf", revenge == Report::taken        ? getTipStr(3362)
                                : revenge == Report::wasRevenge ? getTipStr(3363)
                                : revenge == Report::beatenOff  ? getTipStr("rizhi_1000")
                                                                : "");
}

void MailView::takeRevenge(const std::string& reportId)
{
    if (ownPlayer().checkCityIsMine())
        RpcCode::onRequestRevengeBatleHandle(reportId);
    else
        TipLayer::code("fcec0199");
}

/// The list in view stays, but for the attack that was answered.
void MailView::changeRevenge(const Event& end)
{
    if (end["invalid"] == 1 || !end.fields.has("report_id"))
        return;
    Reports inView = battles_.elements(); // an earlier battle may have emptied `reports_`
    // Marked in both: the copy is what is shown now, and the kept list is what turned() shows
    // later without fetching.
    for (Reports* reports : {&inView, &reports_[defence]})
        for (Report& report : *reports)
            if (end["report_id"] == report.id)
                report.revenge = Report::taken;
    battles_.show(std::move(inView));
}

/// Both are fetched anew when their tabs are chosen again.
void MailView::refreshData()
{
    reports_[defence].clear();
    reports_[attack].clear();
}

} // namespace qv
