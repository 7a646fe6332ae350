#pragma once

#include "client/kit/dialog.h"
#include "client/social/profile/name_change.h"

namespace qv
{

/// Asks for a new name, and for its price.
class ChangeNameView : public Dialog
{
public:
    explicit ChangeNameView(NameChange change);

private:
    void showPrice();
    void send();
    void showNewPrice();
    void changed(const Value& answer);

    NameChange change_;
    int64_t shownPrice_ = 0;
    bool isPriceNew_ = false;
};

} // namespace qv
