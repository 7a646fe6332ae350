#include "client/tables/diamond_prices.h"

#include "base/error.h"
#include "base/text.h"
#include "client/tables/config_settings.h"

#include <algorithm>
#include <cmath>
#include <optional>

// The server charges by the same figures, so the order of the operations counts.
namespace qv
{

namespace
{

using ConfigHelp::getSystemConfig;

int64_t roundUp(double price) { return static_cast<int64_t>(std::ceil(price)); }

/// On the straight lines between the points of two settings; nothing beyond the last point.
std::optional<int64_t> betweenPoints(double amount, const Value& amounts, const Value& prices)
{
    if (amount <= amounts[0].toReal())
        return prices[0].toInt();
    for (size_t k = 1; k < amounts.items().size(); ++k) {
        const double from = amounts[k - 1].toReal(), to = amounts[k].toReal();
        const double priceFrom = prices[k - 1].toReal(), priceTo = prices[k].toReal();
        if (amount <= to)
            return roundUp((amount - from) / ((to - from) / (priceTo - priceFrom)) + priceFrom);
    }
    return {};
}

/// The setting that tells how many seconds a diamond buys; empty for a kind without one.
std::string_view rateSetting(std::string_view kind)
{
    constexpr std::pair<std::string_view, std::string_view> settings[] = {
        {"slave", "slave_work"},
        {"training", "produce_battle_item"},
        {"material", "produce_soldier_item"},
        {"request", "sociaty_help"},
        {"country", "sociaty_help"},
        {"trainBox", "train_box"},
        {"trainSoldier", "soldier_complete"},
        {"resurrection", "hero_reborn"},
        {"ransom", "redeem_oneself"},
        {"TrainingSpeed", "soldier_speed_up"},
    };
    for (const auto& [name, setting] : settings)
        if (name == kind)
            return setting;
    return {};
}

/// Its pieces do not quite meet: 59 minutes cost 21, 60 minutes 20.
int64_t onFixedCurve(double minutes)
{
    constexpr struct {
        double from, price, minutesPerDiamond;
    } pieces[] = {{10080, 1000, 11.67}, {1440, 260, 11.67}, {60, 20, 5.75}, {1, 1, 3}};
    if (minutes >= 20160)
        return 1864;
    for (const auto& piece : pieces)
        if (minutes >= piece.from)
            return roundUp(piece.price + (minutes - piece.from) / piece.minutesPerDiamond);
    return 1;
}

} // namespace

int64_t getDiamondsByNeedTime(double amount, std::string_view kind)
{
    if (kind == "build" || kind == "train")
        return betweenPoints(amount, getSystemConfig("time_range"), getSystemConfig("time_credits_range"))
            .value_or(notForSale);
    if (kind == "coin" || kind == "wood") {
        const Value& prices = getSystemConfig(concat(kind, "_credits_range"));
        return betweenPoints(amount, getSystemConfig(concat(kind, "_range")), prices)
            .value_or(prices[prices.size() - 1].toInt());
    }
    if (const std::string_view setting = rateSetting(kind); !setting.empty()) {
        const int64_t rate = getSystemConfig(setting).toInt();
        ensure(rate > 0, "a price in diamonds without its rate");
        return std::max<int64_t>(roundUp(amount / static_cast<double>(rate)), 1);
    }
    return onFixedCurve(std::ceil(amount / 60));
}

} // namespace qv
