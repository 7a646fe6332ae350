#pragma once

#include "client/kit/dialog.h"

namespace qv
{

class RichTextCountDown;

/// How long the player has been online today, and whether that is healthy. It counts on by itself.
class AntiAddictionView : public Dialog
{
public:
    /// With the own player's time.
    AntiAddictionView();
    explicit AntiAddictionView(int64_t secondsOnline);

private:
    void showTime();
    void showCertified();
    void hideCertifying();

    int64_t zeroAt_; // the device's time at which it would have been 0
    Ref<RichTextCountDown> time_;
};

} // namespace qv
