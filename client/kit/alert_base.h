#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/events/event_emitter.h"
#include "engine/layout/loaded_layout.h"

#include <string>

namespace qv
{

/// A dialog with the common frame: title and close button. Subclasses tell their openers by named events what
/// the player did.
class AlertBase : public PopUpBaseMask, public EventEmitter
{
public:
    explicit AlertBase(std::string title = {}) : PopUpBaseMask(true, 0.5f), title_(std::move(title)) {}

    virtual std::string getLayoutUrl() const { return "alert/Layer_Alert_Base"; }
    void onEnter() override;
    void setTitle(std::string_view text);
    /// The body: a touch that begins and ends outside it closes the dialog.
    void setCanTouchArea(NodeRef body) { node_bg = std::move(body); }
    std::string_view className() const override { return "AlertBase"; }

protected:
    LoadedLayout layout;

private:
    std::string title_;
};

} // namespace qv
