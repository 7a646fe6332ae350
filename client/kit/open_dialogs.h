#pragma once

#include "engine/scene/ref.h"

#include <vector>

namespace qv
{

class PopUpBaseMask;

/// The dialogs that are open when a command leaves. Without an answer nobody knows whether what they ask or
/// offer is done already, so that a second press could pay twice.
class OpenDialogs
{
public:
    OpenDialogs();
    /// Closes them, as if the player did. Those in which he types stay.
    void withdraw() const;

private:
    std::vector<Ref<PopUpBaseMask>> dialogs_;
};

} // namespace qv
