#pragma once

#include "client/kit/pop_up_base_mask.h"

#include <functional>
#include <memory>
#include <string>

namespace qv
{

/// A dialog with a body of fixed size in the middle of the screen.
class PopUp : public PopUpBaseMask
{
public:
    explicit PopUp(Size size) : PopUpBaseMask(modal), size_(size) {}
    void init() override;
    std::string_view className() const override { return "PopUp"; }

private:
    Size size_;
};

/// Dialogs by name, of which each is open once at the most.
namespace PopUpManager
{
using Make = std::function<std::unique_ptr<PopUpBaseMask>()>;

/// Closes the others and shows this one.
NodeRef showDialog(const std::string& name, const Make& make);
/// Shows it above those that are open.
NodeRef showSubDialog(const std::string& name, const Make& make);
void closeDialog(const std::string& name);
/// Closes all.
void doCleanup();
} // namespace PopUpManager

} // namespace qv
