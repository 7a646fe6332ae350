#pragma once

#include "client/city/building/build_item_view.h"

namespace qv
{

/// A building as a picture outside the map: in the store, in lists and among rewards. Its size holds all of
/// it, and its anchor is the middle.
class BuildItemComView : public Node
{
public:
    BuildItemComView(std::shared_ptr<BuildItemModel> model, std::string uid);
    std::string_view className() const override { return "BuildItemComView"; }

    void onDarkHandle() { setGrey(Grey::Tree); }
};

/// Lets `createBuildIcon` make them.
void startBuildings();

} // namespace qv
