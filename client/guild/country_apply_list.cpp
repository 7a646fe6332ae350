#include "client/guild/country_apply_list.h"

#include "client/guild/guild_page.h"
#include "client/guild/rpc_guild.h"
#include "client/kit/icons/player_head.h"
#include "client/runtime/builders/icons.h"

namespace qv
{

CountryApplyList::CountryApplyList(const Value& applyList, Callback<const Value&> onAnswered)
    : Dialog("country_new/Layer_Country_Apply_List"), onAnswered_(std::move(onAnswered))
{
    onGuildLeft({this, &CountryApplyList::onClose});
    std::vector<Applicant> applicants;
    for (const Value& row : applyList.items())
        applicants.push_back({.uid = checkint(row["uid"]),
                              .name = row["name"].toText(),
                              .head = row["head"].toText(),
                              .level = checkint(row["level"]),
                              .trophyNum = checkint(row["trophyNum"]),
                              .nation = static_cast<int>(checkint(row["nation_id"]))});
    applicants_.show(std::move(applicants));
}

void CountryApplyList::fillRow(Ui& row, const Applicant& applicant)
{
    setNationNodeIcon(row.child("nation"), applicant.nation);
    row.put("head", create<PlayerHead>(applicant.head), 8);
    row.setNumber("ttf_level", applicant.level);
    row.setTyped("ttf_name", applicant.name);
    row.setNumber("ttf_trophy", applicant.trophyNum);

    const int64_t uid = applicant.uid;
    const RpcCode::Reply settle{this, [this, uid](const Value& answer) { answered(uid, answer); }};
    row.onTap("btn_sure", [=] { RpcCode::onCountryAcceptHandle(uid, settle); });
    row.onTap("btn_refuse", [=] { RpcCode::onRefuseJoinCountryHandle(uid, settle); });
}

void CountryApplyList::answered(int64_t uid, const Value& answer)
{
    applicants_.removeIf([uid](const Applicant& applicant) { return applicant.uid == uid; });
    onAnswered_(answer);
}

} // namespace qv
