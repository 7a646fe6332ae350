#pragma once

#include "client/kit/ui.h"
#include "client/runtime/screen/layout.h"

namespace qv
{

/// What a tab of the play hub shows. It is made when it is first shown, and lives as long as the hub, also
/// below a battle. A subclass fills `ui`, and its own group of `header`.
class HubPage : public Node
{
public:
    /// `hub`: the hub's own layout.
    HubPage(std::string_view layout, Ui& hub) : header(hub)
    {
        setSize(hub.child("container").size());
        ui = Layout::loadLayer(layout, size());
        ui.addTo(*this);
    }

    /// Each time that it comes to the front.
    virtual void onShown() {}
    /// The hub's help button was tapped, and the hub has no rules to show for this page.
    virtual void onHelp(Node& /*button*/) {}

    /// What a guide may point at, by its name; nothing while there is none.
    virtual NodeRef guideTarget(std::string_view name) { return ui.child(name); }

    std::string_view className() const override { return classNameOf(*this); }

protected:
    Ui ui;
    Ui& header;
};

} // namespace qv
