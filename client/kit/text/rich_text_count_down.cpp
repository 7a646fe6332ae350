/*
 * Builds a sentence of front text, remaining time and closing text, and can count it down by the
 * server's clock. setString() stores the seconds together with the moment they were set, and
 * show() rebuilds the whole sentence from that. Once openScheduler() has run, update() feeds the
 * reduced time back through setString(), so each step starts from a fresh pair of values.
 */
#include "client/kit/text/rich_text_count_down.h"

#include "base/text.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"

#include <span>

namespace qv
{

namespace
{
struct Unit {
    const char* key;
    int64_t seconds;
};
constexpr Unit units[] = {{"time_day", 86400}, {"time_hour", 3600}, {"time_minute", 60}, {"time_second", 1}};

/// A unit leads only when there is more than one of it: a whole day is "24h".
std::span<const Unit> unitsFor(int64_t seconds, size_t count)
{
    std::span<const Unit> left = units;
    // With a count of 2, 3600 s drops days and hours and reads "60m"; with 3 the loop stops after
    // days and it reads "1h".
    while (left.size() > count && seconds <= left.front().seconds)
        left = left.subspan(1);
    return left.first(count);
}

/// Whether a space belongs between two parts of the sentence.
bool standApart(std::string_view before, std::string_view after)
{
    // Chinese text is set without spaces between its parts.
    if (before.empty() || after.empty() || LANGUAGE() == "cn" || LANGUAGE() == "tw")
        return false;
    constexpr std::string_view opening = " \n(", closing = " \n).,!";
    return opening.find(before.back()) == opening.npos && closing.find(after.front()) == closing.npos;
}

RichElement piece(std::string text, std::string font, float size, Color color)
{
    constexpr Color black{0, 0, 0};
    // The sum runs to 765. A dark colour gets no shadow either.
    const bool isDark = color.r + color.g + color.b < 300; // it needs no rim
    return {.text = std::move(text),
            .font = std::move(font),
            .size = size,
            .look = isDark ? TextLook{color} : TextLook{color, black, 1, black, {0, -2}, 1}};
}
} // namespace

RichTextCountDown::RichTextCountDown(int64_t seconds, CountDownOptions options) : options_(std::move(options))
{
    setString(seconds);
}

void RichTextCountDown::setString(int64_t seconds, std::optional<std::string> frontText,
                                  std::optional<std::string> behindText)
{
    time_ = std::max<int64_t>(seconds, 0);
    serTime_ = SERVERTIME();
    if (frontText)
        options_.frontText = std::move(*frontText);
    if (behindText)
        options_.behindText = std::move(*behindText);
    show();
}

void RichTextCountDown::openScheduler(std::function<void()> onEnd)
{
    onEnd_ = std::move(onEnd);
    // Starting from serTime_ and not from now lets the first update() count time that passed since
    // the seconds were set. It also means that a time of 0 ends only when the clock has moved on
    // from that moment.
    countedAt_ = serTime_;
    setUpdating(true);
}

void RichTextCountDown::setRichTextCountDownColor(Color color)
{
    options_.fontColor = options_.numFontColor = color;
    show();
}

void RichTextCountDown::update(double /*seconds*/)
{
    // By the clock, not by steps: time in the background counts too.
    const int64_t now = SERVERTIME();
    // Frames within the same clock value are skipped, so the text is not rebuilt for nothing.
    if (std::exchange(countedAt_, now) == now)
        return;
    // With 10 s set at 100 and the clock at 103, this stores 7 s set at 103. A setString() by the
    // screen in between resets both values, so no time is taken off twice.
    setString(time_ - (now - serTime_));
    if (time_ > 0)
        return;
    setUpdating(false);
    // Moved into a local, so it runs once and outlives this node if the callback destroys it. The
    // removal is scheduled first because no member may be touched after the call. Without a
    // callback the node stays and shows its two texts.
    if (const auto onEnd = std::exchange(onEnd_, nullptr)) {
        after(0.1, [this] { remove(); });
        onEnd();
    }
}

/// The pieces are one sentence, so that in Arabic they run from right to left.
void RichTextCountDown::show()
{
    std::vector<RichElement> pieces;
    const auto addWords = [&](std::string text) {
        if (!text.empty())
            pieces.push_back(piece(std::move(text), GlobalGetFont(), options_.fontSize, options_.fontColor));
    };
    const auto leaveRoomFor = [&](std::string_view next) {
        if (!pieces.empty() && standApart(pieces.back().text, next))
            addWords(" ");
    };

    addWords(options_.frontText);
    int64_t left = time_;
    // For 100000 s and three units this gives 1 day, 3 hours and 46 minutes; the last 40 s are
    // dropped. 7205 s gives 2 hours and 5 seconds, as the 0 minutes are skipped.
    for (const Unit& unit : unitsFor(time_, options_.isOnlyTwo ? 2 : 3)) {
        if (left < unit.seconds)
            continue;
        const std::string number = std::to_string(left / unit.seconds);
        left %= unit.seconds;
        // Asked before the number but not before its unit, so the two stay joined.
        leaveRoomFor(number);
        pieces.push_back(piece(number, "fonts/display.ttf", options_.fontSize + 2, options_.numFontColor));
        addWords(formatText(ConfigHelp::getTipStr(unit.key), ""));
    }
    leaveRoomFor(options_.behindText);
    addWords(options_.behindText);
    setElements(std::move(pieces));
}

std::unique_ptr<RichTextCountDown> createCountDownRichText(int64_t seconds, CountDownOptions options)
{
    return create<RichTextCountDown>(seconds, std::move(options));
}

std::unique_ptr<RichTextCountDown> timeFormatsmh(int64_t seconds)
{
    // 3725 s shows 1 hour and 2 minutes; the remaining 5 s are left out.
    return createCountDownRichText(seconds, {.isOnlyTwo = true});
}

} // namespace qv
