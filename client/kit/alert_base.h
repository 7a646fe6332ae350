#pragma once

#include "client/kit/dialog.h"
#include "client/runtime/events/event_emitter.h"

#include <string>

namespace qv
{

/// A Dialog that tells its opener by named events what the player did. Its frame stands from init() on; a tap
/// outside closes it only after setCanTouchArea().
class AlertBase : public Dialog, public EventEmitter
{
public:
    explicit AlertBase(std::string title = {}) : Dialog(Options{}), title_(std::move(title)) {}

    virtual std::string getLayoutUrl() const { return "alert/Layer_Alert_Base"; }
    void init() override;
    /// The body: a touch that begins and ends outside it closes the dialog.
    void setCanTouchArea(NodeRef body) { node_bg = std::move(body); }

private:
    std::string title_;
};

} // namespace qv
