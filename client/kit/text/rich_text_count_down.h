#pragma once

#include "engine/text/rich_label.h"

#include <optional>

namespace qv
{

struct CountDownOptions {
    bool isOnlyTwo = false; // two units instead of three
    std::string frontText;
    std::string behindText;
    float fontSize = 16; // numbers are larger by 2
    Color fontColor;
    Color numFontColor;
};

/// A time between two texts: "Ends in 1d 3h 20m". Units of 0 are left out. It stands still until
/// openScheduler(); a screen may also call setString() in each second.
class RichTextCountDown : public RichLabel
{
public:
    explicit RichTextCountDown(int64_t seconds = 0, CountDownOptions options = {});

    /// 0 or less shows the two texts alone. Those that are not given stay.
    void setString(int64_t seconds, std::optional<std::string> frontText = {},
                   std::optional<std::string> behindText = {});
    /// Follows the server's clock down to 0. With `onEnd` it then calls that, and goes 0.1 s later.
    void openScheduler(std::function<void()> onEnd = {});
    /// Of words and numbers.
    void setRichTextCountDownColor(Color color);

    void update(double seconds) override;

private:
    void show();

    CountDownOptions options_;
    int64_t time_ = 0;      // the seconds shown
    int64_t serTime_ = 0;   // the server's time when they were set, also by the screen
    int64_t countedAt_ = 0; // and when it last looked for its end
    std::function<void()> onEnd_;
};

std::unique_ptr<RichTextCountDown> createCountDownRichText(int64_t seconds, CountDownOptions options = {});
/// In two units, without texts.
std::unique_ptr<RichTextCountDown> timeFormatsmh(int64_t seconds);

} // namespace qv
