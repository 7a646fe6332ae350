#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// Asks for the player's name and identity number, and hands them to the phone. Neither is kept or logged.
class RealNameView : public Dialog
{
public:
    explicit RealNameView(Callback<> onCertified);

    /// 17 digits and their check character, by GB 11643.
    static bool canAntiaddIdentity(std::string_view idNumber);

protected:
    void onTouchEndedHandle(bool, Point) override {} // a slip of the finger must not cost what was typed

private:
    void submit();
    void answered(bool certified);

    Callback<> onCertified_;
};

} // namespace qv
