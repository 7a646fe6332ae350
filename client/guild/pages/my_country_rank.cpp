/*
 * Ranks the guild's members by what they gave, in one list for technology and one for donations.
 * Choosing a list fetches its numbers the first time; take joins them with the member list, sorts
 * them and hands them to the rows. The state kept for each list prevents repeated calls and tells
 * an empty ranking from one that has not arrived.
 */
#include "client/guild/pages/my_country_rank.h"

#include "client/guild/pages/rpc_guild_pages.h"
#include "client/kit/icons/player_head.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/session/globals.h"
#include "client/social/social.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int jobTexts = 3268; // before that of the leader

// Kinds count from 0 but the nodes in the layout from 1, so technology belongs to img_btn_1 and
// scroll_rank_1.
std::string buttonOf(size_t kind) { return concat("img_btn_", kind + 1); }
std::string listOf(size_t kind) { return concat("scroll_rank_", kind + 1); }

} // namespace

// The two lists must stand in the order of Kind, because rows_ is indexed by it. Each gets its
// kind bound into fillRow, which picks the icon by it.
MyCountryRank::MyCountryRank(Size area)
    : GuildPage("country_new/Page_Ranking", area),
      rows_{RowList<Ranked>(
                ui,
                {.row = "country_new/rank/Node_Country_Rank_Item", .list = listOf(technology), .empty = "-"},
                std::bind_front(&MyCountryRank::fillRow, this, technology)),
            RowList<Ranked>(
                ui,
                {.row = "country_new/rank/Node_Country_Rank_Item", .list = listOf(donation), .empty = "-"},
                std::bind_front(&MyCountryRank::fillRow, this, donation))}
{
    for (const Kind kind : {technology, donation})
        ui.onTap(buttonOf(kind), [this, kind] { select(kind); });
}

void MyCountryRank::select(Kind kind)
{
    chosen_ = kind;
    for (const Kind each : {technology, donation}) {
        ui.child<Button>(buttonOf(each)).setLook(each == kind ? Button::Look::Chosen : Button::Look::Normal);
        ui.setVisible(listOf(each), each == kind);
    }
    showEmpty();
    // A list on its way or already known is not asked for again, so switching between the two
    // sends no further calls.
    if (states_[kind] == State::unknown)
        fetch(kind);
}

/// Once; after a failure again when it is next chosen.
void MyCountryRank::fetch(Kind kind)
{
    states_[kind] = State::asked;
    const RpcCode::Reply taken{this, [this, kind](const Value& values) { take(kind, values); }};
    // If take has run, the state is known and stays so. Still being asked at the end means that no
    // values came, and going back to unknown allows another try.
    const RpcCode::OnEnd ended{this, [this, kind] {
                                   if (states_[kind] == State::asked)
                                       states_[kind] = State::unknown;
                               }};
    if (kind == technology)
        RpcCode::getCountryRankTechnologyData(taken, ended);
    else
        RpcCode::getCountryRankDonateData(taken, ended);
}

void MyCountryRank::take(Kind kind, const Value& givenByUid)
{
    const char* field = kind == technology ? "donate_exp" : "donate_population";
    std::vector<Ranked> rows;
    // Starts from the members and not from the answer, so an entry for somebody outside the member
    // list is ignored, and a member without an entry is left out instead of ranked with 0.
    for (const GuildMember& member :
         guildMembers(Value::list(CountryNewNeedModel::getInstance().getSociatyMemberList())))
        if (const Value& given = givenByUid[std::to_string(member.uid)]; !given.isNone())
            rows.push_back({member, checkint(given[field])});
    // Equal amounts keep the order of the member list but still get different ranks: 50, 50 and 20
    // become 1, 2 and 3.
    std::ranges::stable_sort(rows, std::greater(), &Ranked::given);
    for (int rank = 1; Ranked & row : rows)
        row.rank = rank++;
    // Set before showEmpty, which reads it. The answer may belong to the list that is not chosen;
    // the hint still follows the chosen one.
    states_[kind] = State::known;
    rows_[kind].show(std::move(rows));
    showEmpty();
}

void MyCountryRank::showEmpty()
{
    // The hint waits for an answer, so it does not show while the numbers are being fetched or
    // after a failure.
    ui.setVisible("ttf_tip", states_[chosen_] == State::known && rows_[chosen_].elements().empty());
}

void MyCountryRank::fillRow(Kind kind, Ui& row, const Ranked& ranked)
{
    constexpr int medals = 3;
    const GuildMember& member = ranked.member;
    const bool isMe = member.uid == checkint(UID()), hasMedal = ranked.rank <= medals;
    row.setVisible("own", isMe);
    row.setVisible("img_rank", hasMedal);
    // Ranks 1 to 3 have a picture each, such as medal_2.png, and their number is blanked; from 4
    // on the number is shown.
    if (hasMedal)
        row.setPicture("img_rank", concat("medal_", ranked.rank, ".png"));
    row.setText("ttf_index", hasMedal ? "" : std::to_string(ranked.rank));
    row.put("head", create<PlayerHead>(member.head), 8);
    row.setNumber("ttf_level", member.level);
    setNationNodeIcon(row.child("nation"), member.nation);
    row.setTyped("ttf_name", member.name);
    // The texts lie in the order of the jobs, so job 2 reads text 3270.
    row.setText("ttf_job", ConfigHelp::getTipStr(jobTexts + member.job));
    row.setPicture("value_icon", kind == technology ? "exp.png" : "com_icon_renkou.png");
    row.setNumber("ttf_value", ranked.given);
    row.onTap("bg", [head = NodeRef(row.child("head")), isMe, member] {
        if (!isMe)
            PlayerActions({.uid = std::to_string(member.uid), .name = member.name})
                .look()
                .visit()
                .showAt(head);
    });
}

} // namespace qv
