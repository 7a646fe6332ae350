/*
 * Wraps the thumbnail of a building in a node that can be laid out like any picture, and installs
 * the function that makes such nodes.
 */
#include "client/city/building/build_card.h"

#include "client/runtime/navigation/screens.h"
#include "client/runtime/session/globals.h"

namespace qv
{

BuildItemComView::BuildItemComView(std::shared_ptr<BuildItemModel> model, std::string uid)
{
    auto& building =
        add(create<BuildItemView>(std::move(model), std::move(uid), BuildItemView::Role::Thumbnail));
    // A picture 150 high over a floor box of 80 gives a height of 150.
    setSize(building.width(), std::max(building.pictureHeight(), building.height()));
    setAnchor(0.5f, 0.5f);
    building.setPosition(building.area().center());
}

void startBuildings()
{
    screens().buildCard = [](const Value& record, std::shared_ptr<BuildItemModel> model) {
        // The record is read only when no model is given.
        if (!model)
            model = std::make_shared<BuildItemModel>(record);
        return BuildIcon{create<BuildItemComView>(model, UID()), model};
    };
}

} // namespace qv
