#include "client/kit/items/insufficient_resources_view.h"

#include "client/kit/items/item_sources.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

namespace qv
{

namespace
{

constexpr int viewTag = 54331;
constexpr int64_t sweepTicket = 50106;

/// The keys of title and message.
std::pair<Value, Value> wordingOf(const InsufficientResourcesView::Lack& lack)
{
    const Value page = ConfigHelp::getItemConfig(lack.itemId)["sortType"];
    if (page == "skill" || page == "hero")
        return {2981, 3144};
    if (page == "soldier")
        return {2981, 3026};
    if (lack.itemId == sweepTicket)
        return {"train_1004", "saodang_item_not_enought"};
    return {lack.ismaterial ? "fcec0058" : "3136", 3025};
}

} // namespace

Ref<InsufficientResourcesView> InsufficientResourcesView::show(Lack lack)
{
    return showDialog<InsufficientResourcesView>(std::move(lack));
}

InsufficientResourcesView::InsufficientResourcesView(Lack lack)
    : Dialog("alert/Layer_Insufficient_Resources"), lack_(std::move(lack))
{
    setTag(viewTag);
    setCommonQualityBg(ui.child("img_quality"), lack_.itemId);
    ui.put("node_item", createItemIcon(lack_.itemId).node);
    const int64_t owned = ownPlayer().getItemNum(lack_.itemId);
    ui.setShare("bar", owned, owned + lack_.needNum);
    ui.setText("ttf_share", concat(owned, "/", owned + lack_.needNum));
    showWords();
    showSources();
}

void InsufficientResourcesView::showWords()
{
    const auto [title, message] = wordingOf(lack_);
    const std::string name = ConfigHelp::getConfigName(lack_.itemId);
    setTitle(ConfigHelp::getTipStr(title));
    ui.setText("ttf_content",
               ConfigHelp::getAssistMsgStr(
                   message, Value::map({{"value1", lack_.needNum}, {"value2", name}, {"value3", name}})));
}

void InsufficientResourcesView::showSources()
{
    std::vector<const ItemSource*> sources = sourcesOf(lack_.itemId);
    if (lack_.itemId == sweepTicket && ownPlayer().isOpenVip())
        std::erase_if(sources, [](const ItemSource* source) { return source->key == "shop"; });
    for (size_t i = 0; i < std::min<size_t>(sources.size(), 2); ++i)
        fillSlot(concat("node_", i + 1), *sources[i]);
    Node &body = ui.child("bg"), &first = ui.child("node_1");
    if (sources.empty())
        ui.resize(body, {body.width(), body.height() - first.height()});
    lineUp({first, ui.child("node_2")}, {body.width() / 2, first.position().y}, 20);
}

void InsufficientResourcesView::fillSlot(const std::string& slot, const ItemSource& source)
{
    ui.setVisible(slot, true);
    ui.setPicture(slot + "/icon", source.picture);
    ui.setText(slot + "/btn", ConfigHelp::getTipStr(source.label));
    ui.onTap(slot + "/btn", [this, &source] {
        const Lack lack = lack_;
        if (source.leadsAway)
            remove();
        source.go(lack.itemId, lack.func);
    });
}

} // namespace qv
