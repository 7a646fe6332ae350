#pragma once

#include "client/city/menu/menu_button.h"
#include "client/kit/dialog.h"
#include "client/rules/map_id.h"

#include <memory>

namespace qv
{

/// Offers to open what a cleared plot has left: at once for diamonds, or by a worker for coins or wood.
/// The chest's menu comes back when it closes.
class OpenLandBoxView : public Dialog
{
public:
    explicit OpenLandBoxView(const std::shared_ptr<BuildItemModel>& chest);

private:
    void showPrice();
    void buy();
    void open();

    MapId bid_;
    MenuPrice price_;
};

} // namespace qv
