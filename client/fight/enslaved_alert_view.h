#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// What a slave can do who wants to attack: pay his ransom, revolt, or go on as he is.
class EnslavedAlertView : public Dialog
{
public:
    /// `goOn`: the search, after the ransom or without it.
    explicit EnslavedAlertView(Callback<> goOn);

private:
    void showRansom();
    void closeAndGoOn();

    Callback<> goOn_;
};

} // namespace qv
