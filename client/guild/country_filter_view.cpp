#include "client/guild/country_filter_view.h"

#include "client/guild/country_find_filter_view.h"
#include "client/guild/joining.h"
#include "client/kit/icons/guild_flag.h"
#include "client/kit/ways/social_ways.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "engine/ui/text_field.h"

namespace qv
{

CountryFilterView::CountryFilterView(Size size, const Value& found)
{
    setSize(size);
    ui_ = Layout::loadLayer("country_new/Layer_Country_Filter_View", size);
    ui_.addTo(*this);
    guilds_.emplace(ui_, RowListNames{.row = "country_new/Node_Country_Item"},
                    std::bind_front(&CountryFilterView::initItem, this));
    setScrollCountryList(found);

    ui_.onTap("btn_find", [this] { find(); });
    ui_.child<TextField>("input").onReturn([this] { find(); });
    ui_.onTap("btn_filter", [this] {
        showDialog<CountryFindFilterView>(
            search_, Callback<const RpcCode::GuildSearch&>{
                         this, [this](const RpcCode::GuildSearch& wish) { search_ = wish; }});
    });
}

void CountryFilterView::setScrollCountryList(const Value& found)
{
    std::vector<GuildRecord> guilds;
    for (const Value& row : found.items())
        guilds.push_back(GuildRecord::of(row));
    guilds_->show(std::move(guilds));
}

/// One that finds nothing leaves the earlier ones there.
void CountryFilterView::find()
{
    search_.word = ui_.child<TextField>("input").text();
    RpcCode::onCountryFindHandle(search_, {this, [this](const Value& answer) {
                                               if (answer["sociatyList"].empty())
                                                   TipLayer::code(3249);
                                               else
                                                   setScrollCountryList(answer["sociatyList"]);
                                           }});
}

void CountryFilterView::initItem(Ui& row, const GuildRecord& guild)
{
    showGuildFlag(row, "flag", guild.emblem, guild.shield);
    row.setTyped("ttf_name", guild.name);
    row.setText("ttf_apply", guild.applyText());
    row.setText("ttf_members", guild.membersText());
    row.setNumber("ttf_trophy", guild.trophies);
    offerToJoin(row, guild);
    constexpr float beside = 206, atTheEdge = 16; // of the join button
    row.child("figures").setPosition(
        row.root().width() - (row.child("btn_join").visible() ? beside : atTheEdge), 0);
    row.onTap("row", [sid = guild.sid] { GlobalCheckCountryView(sid); });
}

} // namespace qv
