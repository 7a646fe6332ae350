#include "client/guild/country_find_filter_view.h"

#include "client/guild/guild_page.h"
#include "client/guild/step_buttons.h"
#include "engine/ui/check_box.h"

namespace qv
{

CountryFindFilterView::CountryFindFilterView(RpcCode::GuildSearch search,
                                             Callback<const RpcCode::GuildSearch&> onSure)
    : Dialog("country_new/Layer_Country_Find_Filter"), search_(std::move(search))
{
    onGuildJoined({this, &CountryFindFilterView::onClose});
    setSteps(ui, "members", search_.members, {.size = 1, .most = 50});
    setSteps(ui, "trophies", search_.trophies, {.size = 500, .most = mostGuildTrophies});
    auto& others = ui.child<CheckBox>("check_others");
    others.setWords(ui.child("ttf_others"));
    others.setTicked(!search_.onlyJoinable);
    others.onChange([this](bool ticked) { search_.onlyJoinable = !ticked; });

    ui.onTap("btn_cancel", [this] { onClose(); });
    ui.onTap("btn_sure", [this, onSure] {
        onSure(search_);
        onClose();
    });
}

} // namespace qv
