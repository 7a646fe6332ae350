#pragma once

#include "client/city/menu/menu_code.h"
#include "client/kit/ui.h"
#include "client/rules/map_id.h"
#include "client/runtime/events/callback.h"
#include "engine/scene/node.h"

namespace qv
{

/// The row of buttons of the selected building. It stands with its origin at the middle of the screen's lower
/// edge, slides up by itself, keeps its prices true, and tells of a press.
class HomeBottomEjectBtnView : public Node
{
public:
    /// Without codes it shows nothing.
    HomeBottomEjectBtnView(MapId building, MenuCodes codes);

    const MapId& bid() const { return bid_; }
    /// Without it, the bar carries a press out by itself.
    Callback<int /*code*/, const MapId&> onPress;
    /// The buttons are called as in MENU_LIST, and have this tag plus their code.
    static constexpr int firstButtonTag = 200000;

    void onEnter() override;
    std::string_view className() const override { return "HomeBottomEjectBtnView"; }

private:
    void holdGaps();
    void addButton(size_t place);
    void refresh();
    void press(int code);
    void reopen();

    MapId bid_;
    MenuCodes menuList_;
    bool wasBusy_ = false;
    Ui strip_;
    std::vector<Ui> buttons_;
};

} // namespace qv
