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
    show(applyList);
}

void CountryApplyList::show(const Value& applyList)
{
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
    const RpcCode::Reply settle{this, [this](const Value& answer) { answered(answer); }};
    row.onTap("btn_sure", [=] { RpcCode::onCountryAcceptHandle(uid, settle); });
    row.onTap("btn_refuse", [=] { RpcCode::onRefuseJoinCountryHandle(uid, settle); });
}

/// Others may have applied, or been settled by another leader, since it was opened.
void CountryApplyList::answered(const Value& answer)
{
    if (answer.has("applyList"))
        show(answer["applyList"]);
    onAnswered_(answer);
}

} // namespace qv
