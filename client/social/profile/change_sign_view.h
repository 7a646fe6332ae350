#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Where the player writes the line that others read on his page. It may be empty.
class ChangeSignView : public Dialog
{
public:
    /// `onChanged` gets the answer, with its `signature`.
    ChangeSignView(const std::string& current, Callback<const Value&> onChanged);

private:
    void send();

    Callback<const Value&> onChanged_;
};

} // namespace qv
