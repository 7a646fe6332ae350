#include "client/hud/be_attacked_view.h"

#include "client/kit/icons/player_head.h"
#include "client/kit/lists/row_list.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/store/key_value_store.h"

#include <algorithm>
#include <optional>
#include <set>

namespace qv
{

namespace
{

constexpr size_t mostRows = 10;

struct Attack {
    int64_t time = 0, trophies = 0, keys = 0;
    std::string portrait, name, guild;
    int64_t level = 0;
    std::optional<bool> hasFallen; // the city; of old attacks nobody tells
    int64_t coins = 0, wood = 0;   // that it lost
};

/// The newest first.
std::vector<Attack> readAttacks(const Value& reports)
{
    std::vector<Attack> attacks;
    for (const auto& [key, report] : record::entriesOf(reports)) {
        const Value& player = report["player"];
        attacks.push_back({checkint(report["time"]), checkint(report["trophy"]),
                           checkint(report["def_box_key"]), record::readName(player["portrait_"]),
                           record::readText(player["name"]), record::readText(player["sociaty_name"]),
                           checkint(player["level"])});
        if (!report.has("result"))
            continue;
        attacks.back().hasFallen = checkint(report["result"]) == 0;
        attacks.back().coins = checkint(report["awards"]["coin"]);
        attacks.back().wood = checkint(report["awards"]["wood"]);
    }
    std::ranges::stable_sort(attacks, std::greater(), &Attack::time);
    return attacks;
}

std::string storeKey() { return concat("attacks confirmed by ", UID()); }

/// The last that he has confirmed on this device. He knows all up to the time of the first of them.
std::set<AttackId> confirmedAttacks()
{
    const Result<Value> stored = parseJson(theStore().text(storeKey()));
    const Value kept = stored ? *stored : Value();
    std::set<AttackId> attacks;
    for (const Value& attack : kept.items())
        attacks.emplace(attack[0].toInt(), attack[1].toText());
    if (attacks.empty()) // earlier versions kept the time of the latest alone
        attacks.emplace(kept.toInt(), "");
    return attacks;
}

void keepConfirmed(const std::set<AttackId>& attacks)
{
    Value kept = Value::list();
    for (const auto& [time, name] : attacks)
        kept.push(Value::list({time, name}));
    theStore().setText(storeKey(), writeJson(kept));
}

std::string withSign(int64_t number) { return concat(number < 0 ? "" : "+", number); }

void showTime(Ui& row, const std::optional<Attack>& attack)
{
    if (attack)
        row.setText("ttf_time",
                    attack->time > 0 ? GlobalTimeFormat(attack->time, {.ago = true, .shortForm = true}) : "");
}

/// The row without an attack says that there were more.
void fillRow(Ui& row, const std::optional<Attack>& attack)
{
    row.setVisible("attack", attack.has_value());
    row.setVisible("ttf_more", !attack);
    if (!attack)
        return;
    row.put("head", create<PlayerHead>(attack->portrait));
    row.setNumber("ttf_level", attack->level);
    row.setTyped("ttf_name", attack->name);
    row.setTyped("country_name", attack->guild);
    showTime(row, attack);
    const bool hasFallen = attack->hasFallen == true;
    row.setVisible("ttf_fell", hasFallen);
    row.setVisible("ttf_held", attack->hasFallen == false);
    row.setVisible("loot", hasFallen);
    row.setVisible("keys", !hasFallen);
    row.setText("coin_num", shopNum2(-attack->coins));
    row.setText("wood_num", shopNum2(-attack->wood));
    row.setText("start_num", withSign(attack->keys));
}

} // namespace

BeAttackedView::BeAttackedView(const Value& reports, Callback<> onClosed) : Dialog("home/Layer_Be_Attacked")
{
    removeFunc = std::move(onClosed);
    ui.onTap("btn_sure", [this] { onClose(); });
    showChest();

    std::vector<std::optional<Attack>> rows;
    int64_t trophies = 0, keys = 0;
    for (const Attack& attack : readAttacks(reports)) {
        if (rows.size() == mostRows) {
            rows.emplace_back();
            break;
        }
        rows.emplace_back(attack);
        trophies += attack.trophies;
        keys += attack.keys;
    }
    RowList<std::optional<Attack>> list(ui, {.row = "home/Node_Be_Attacked_Item"}, fillRow);
    list.show(std::move(rows));
    // It opens while he is away.
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                {this, [list] {
                                     for (int i = 0; i < list.view().count(); ++i)
                                         if (Node* row = list.view().row(i))
                                             showTime(row->data<Ui>(), list.elements()[i]);
                                 }});
    ui.setText("cup_num", withSign(trophies));
    ui.setText("star_num", withSign(keys));
}

AttackId attackId(const Value& report)
{
    return {checkint(report["time"]), record::readText(report["player"]["name"])};
}

void showAttacks(const Value& reports, Callback<> onClosed)
{
    constexpr size_t mostKept = 100;
    std::set<AttackId> confirmed = confirmedAttacks();
    const int64_t knownUntil = confirmed.begin()->first;
    Value news = Value::list();
    for (const auto& [key, report] : record::entriesOf(reports)) {
        const AttackId attack = attackId(report);
        if (attack.first == 0 || (attack.first > knownUntil && confirmed.insert(attack).second))
            news.push(report);
    }
    if (news.empty())
        return onClosed();
    while (confirmed.size() > mostKept)
        confirmed.erase(confirmed.begin());
    showDialog<BeAttackedView>(news, withSession([confirmed, onClosed] {
                                   keepConfirmed(confirmed);
                                   onClosed();
                               }));
}

void BeAttackedView::showChest()
{
    const int64_t held = ownPlayer().getDefBoxKey(),
                  needed = ConfigHelp::getItemConfigNeedKeyNum(BoxOfDefenseId);
    ui.put("chest", createItemIcon(BoxOfDefenseId).node);
    ui.setText("box_title", ConfigHelp::getConfigName(BoxOfDefenseId));
    ui.setText("bar_bg/ttf", concat(held, "/", needed));
    ui.setShare("bar", std::min(held, needed), needed);
    ui.onTap("btn_details", [this] {
        CommonTipView::toggle(tipTopComView_, *this,
                              {.value = ConfigHelp::getItemConfigDescribe1(BoxOfDefenseId),
                               .posNode = ui.child("btn_details"),
                               .touchNode = ui.child("btn_details"),
                               .width = 400});
    });
}

} // namespace qv
