/*
 * Shows the common and rare gifts of the guild as two lists, one in front at a time, with counters
 * for the day. The data stays in the guild model, whose events redraw lists, notes and counters.
 * Each tick moves the times on and has the model drop expired gifts, and its event then brings the
 * new list. Taps on gifts only send a claim; the page takes nothing out of the lists itself.
 */
#include "client/guild/pages/my_country_gift.h"

#include "client/guild/models/own_guild.h"
#include "client/guild/pages/rpc_guild_pages.h"
#include "client/kit/function_info_view.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/ways/paying.h"
#include "client/rules/figure.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr GiftKind kinds[] = {GiftKind::common, GiftKind::rare};

Value::Items giftsOf(GiftKind kind)
{
    return kind == GiftKind::rare ? guild().getSociatyGiftRareData() : guild().getSociatyGiftData();
}

/// A member's, or that of somebody who has left; empty for a stranger.
std::string giverOf(const Value& gift, GiftKind kind)
{
    const std::string uid = gift["uid"].toText();
    for (const Value& member : guild().getSociatyMemberList())
        if (member["uid"].toText() == uid)
            return member["name"].toText();
    // Names fetched by `setNoMemberListName`; until its reply comes the lookup gives an empty
    // text.
    const Value& others =
        kind == GiftKind::rare ? guild().getNoMemberGiftRareName() : guild().getNoMemberGiftName();
    return others[uid]["name"].toText();
}

std::string timeText(int64_t seconds)
{
    return GlobalTimeFormat(std::max<int64_t>(seconds, 0), {.shortForm = true, .isDuration = true});
}

std::string counted(const char* label, const std::string& count)
{
    return concat(colonLink(getTipStr(label)), " ", count);
}

/// Seconds until a new member gets common gifts.
int64_t newcomersWait()
{
    // Above 0 while he still waits: joined at 1000, he has 400 seconds left at 87000.
    return guild().getjoinSociatyTime() + CountryNewNeedModel::JOIN_COUNTRY_GET_GIFT_TIEM - SERVERTIME();
}

} // namespace

MyCountryGift::MyCountryGift(Size area) : GuildPage("country_new/Page_Gifts", area)
{
    // `setSociatyInfo` asks for the givers of common gifts alone, so those of rare ones are asked
    // for here.
    guild().setNoMemberListName(giftsOf(GiftKind::rare), GiftKind::rare);
    for (const GiftKind kind : kinds)
        ui.onTap(concat("img_btn_", kind), [this, kind] { select(kind); });
    ui.onTap("layout_btn_info", [] { showDialog<FunctionInfoView>("country_gift_info"); });
    ui.onTap("btn_shop", [] { goShopBuy({.page = "gift"}); });
    ui.onTap("img_btn_all", [this] { openAll(); });
    showCounters();
    // Both lists are filled at once, as each tab shows its count; `select` fills the common one.
    showGifts(GiftKind::rare);
    select(GiftKind::common);

    using namespace GameEvent;
    addEventListener(REFRESH_COUNTRY_GIFT_DATA,
                     {this, [this](const Event& event) {
                          showGifts(event["index"].toInt() == 2 ? GiftKind::rare : GiftKind::common);
                          // After `showGifts`, as the notes count the tiles on show.
                          showNotes();
                          showCounters();
                      }});
    addEventListener(REFRESH_COUNTRY_GIFT_TROPHY_NUM, {this, &MyCountryGift::showCounters});
    addEventListener(UPDATE_SERVERTIME, {this, &MyCountryGift::tick});
}

void MyCountryGift::select(GiftKind kind)
{
    chosen_ = kind;
    for (const GiftKind each : kinds) {
        ui.child<Button>(concat("img_btn_", each))
            .setLook(each == kind ? Button::Look::Chosen : Button::Look::Normal);
        ui.setVisible(concat("scroll_gift_", each), each == kind);
    }
    ui.setVisible("layout_common", kind == GiftKind::common);
    ui.setVisible("layout_rare", kind == GiftKind::rare);
    showGifts(kind); // by now the names of strangers may be known
    showNotes();
}

void MyCountryGift::showGifts(GiftKind kind)
{
    std::vector<Gift> gifts;
    for (const Value& row : giftsOf(kind))
        gifts.push_back({.guid = row["guid"],
                         .item = row["id"].toInt(),
                         .giver = giverOf(row, kind),
                         .end = figureOf(row["time"]) + guild().getSociatyGiftCd()});
    // Counted before the list is moved away in the next line.
    createTipNum(gifts.size(), ui.child(concat("img_btn_", kind, "/tip_num")));
    tiles(kind).show(std::move(gifts));
}

void MyCountryGift::fillTile(GiftKind kind, Ui& tile, const Gift& gift)
{
    tile.setTyped("ttf_name", gift.giver);
    tile.put("img_gift_icon", gift.item ? createItemIcon(gift.item).node : nullptr);
    tile.setText("ttf_time", timeText(gift.end - SERVERTIME()));
    // Keeps its own copy of the id, since `gift` belongs to a list that the next `showGifts`
    // replaces.
    tile.onTap("bg", [kind, guid = gift.guid] {
        claimUnseen(withSession([kind, guid] { RpcCode::getCountryGift(kind, guid); }));
    });
}

/// What stands in an empty list, and how many gifts the button opens.
void MyCountryGift::showNotes()
{
    const size_t count = tiles(chosen_).elements().size();
    // The wait concerns common gifts alone; while it lasts it takes the place of the tip in an
    // empty list.
    const bool isCommon = chosen_ == GiftKind::common, waits = isCommon && newcomersWait() > 0;
    const bool isDayOver = isCommon && guild().getSociatyGiftOpenNum() >= guild().getSociatyGiftMaxNum();
    ui.setVisible("node_no", waits);
    Node& note = ui.child("node_no"); // below what has come already
    // In an empty list the note is centred, for example at 150 with a height of 100 in 400;
    // otherwise it sits at 8.
    note.setPosition(note.position().x, count == 0 ? (note.parent()->height() - note.height()) / 2 : 8);
    ui.setText("ttf_wait", concat(getTipStr("state_gift_1015"), " ", timeText(newcomersWait())));
    ui.setVisible("ttf_tip", count == 0 && !waits);
    ui.setText("ttf_tip", getTipStr(isDayOver ? "state_gift_1012" : "state_gift_1013"));

    const std::string openAll = getTipStr("guild_open_all");
    ui.setText("img_btn_all", count > 0 ? concat(openAll, " (", count, ")") : openAll);
    ui.child<Button>("img_btn_all").setLook(count > 0 ? Button::Look::Normal : Button::Look::Disabled);
}

void MyCountryGift::showCounters()
{
    const int64_t trophies = guild().getDailyTrophy();
    ui.setShare("bar_trophy", trophies, CountryNewNeedModel::DAY_TROPHY_NUM);
    ui.setText("ttf_trophy", concat(trophies, "/", CountryNewNeedModel::DAY_TROPHY_NUM));
    ui.setText("ttf_login", concat(getTipStr("state_gift_1008"), " ", guild().getLoginDayNum(), "/",
                                   CountryNewNeedModel::TOTAL_LOGIN_NUM));
    ui.setText("ttf_opened", counted("state_gift_1009", concat(guild().getSociatyGiftOpenNum(), "/",
                                                               guild().getSociatyGiftMaxNum())));
    // Once the time has passed the old text stays until a new refresh time is set.
    if (const int64_t left = guild().getNextRefreshTime() - SERVERTIME(); left >= 0)
        ui.setText("ttf_refresh", counted("state_gift_1010", timeText(left)));
}

void MyCountryGift::tick()
{
    showCounters();
    // Includes 0, one step more than `waits` in `showNotes`, so that the last call hides the note
    // when the wait is over.
    if (chosen_ == GiftKind::common && newcomersWait() >= 0)
        showNotes();
    for (const GiftKind kind : kinds) {
        const std::vector<Gift>& gifts = tiles(kind).elements();
        // Same limit as in the model, which keeps only gifts that end later than now, so the call
        // below drops this one.
        const auto hasEnded = [](const Gift& gift) { return gift.end <= SERVERTIME(); };
        if (const auto ended = std::ranges::find_if(gifts, hasEnded); ended != gifts.end()) {
            // Its event can redraw this list and replace the gifts, so the guid goes in as a copy,
            // and `continue` leaves `ended` and `gifts` unused afterwards.
            guild().refreshGiftData(kind, Value(ended->guid)); // drops all that have
            continue;
        }
        // Only the texts change here, so no list is rebuilt each second; a gift without a row node
        // at the moment is skipped.
        for (size_t i = 0; i < gifts.size(); ++i)
            if (Node* tile = tiles(kind).view().row(static_cast<int>(i)))
                tile->data<Ui>().setText("ttf_time", timeText(gifts[i].end - SERVERTIME()));
    }
}

void MyCountryGift::openAll()
{
    // The button keeps its tap handler when it looks disabled, so the empty list is checked here
    // too.
    if (!tiles(chosen_).elements().empty())
        claimUnseen(withSession([kind = chosen_] { RpcCode::getCountryGift(kind); }));
}

} // namespace qv
