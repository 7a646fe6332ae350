#include "server/world.h"

#include "base/text.h"
#include "base/time_spans.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{
constexpr const char* clockKey = "clock";

/// How far a clock that was set back by so much must leap forward to count as set right: nearly as far. Of
/// days half is enough, since some set the date in steps. A shorter leap is time in which nobody played.
double leapThatMends(double back) { return back > 2 * day ? back / 2 : std::min<double>(back * 0.9, day); }
} // namespace

World::World(const Clock& clock, const std::string& file) : store_(file), clock_(clock)
{
    const Value kept = read(clockKey);
    ahead_ = kept["ahead"].toReal();
    latest_ = kept["latest"].toReal();
    for (const Value& seconds : kept["set_back"].items())
        setBack_.push_back(seconds.toReal());
    if (!kept.has("set_back") && ahead_ > 0) // older files do not tell it apart
        setBack_.push_back(ahead_);
    const Value players = kept.isNone() ? read("players") : Value(); // those before them lack the clock
    for (const Value& uid : players.items())
        latest_ = std::max(latest_, read(recordKey(uid.toText()))["secret"]["seen"].toReal());
}

int64_t World::time()
{
    constexpr double unevenness = 1; // a window's clock may step back by less, after a slow picture
    constexpr size_t mostSetBacks = 100;
    const double device = clock_.deviceTimeExact();
    double leap = device + ahead_ - latest_;
    if (leap < -unevenness) {
        if (setBack_.size() == mostSetBacks) { // the oldest two become one
            setBack_[1] += setBack_[0];
            setBack_.erase(setBack_.begin());
        }
        setBack_.push_back(-leap);
        ahead_ -= leap;
    }
    while (!setBack_.empty() && leap >= leapThatMends(setBack_.back())) {
        const double undone = std::min(leap, setBack_.back());
        leap -= undone;
        ahead_ -= undone;
        if ((setBack_.back() -= undone) <= 0)
            setBack_.pop_back();
    }
    latest_ = std::max(latest_, device + ahead_);
    return static_cast<int64_t>(latest_);
}

void World::advance(double seconds)
{
    ahead_ += seconds;
    latest_ = std::max(latest_, clock_.deviceTimeExact() + ahead_); // no leap of the device's clock
}

Value World::read(const std::string& key)
{
    if (const auto known = known_.find(key); known != known_.end())
        return known->second;
    const Value document = parseJson(store_.text(key)).valueOr({});
    if (!document.isNone())
        known_[key] = document;
    return document;
}

bool World::isLost(const std::string& key) const
{
    return !known_.contains(key) && store_.has(key) && !parseJson(store_.text(key));
}

Value World::record(const std::string& uid)
{
    const std::string key = recordKey(uid);
    if (const Value kept = read(key); kept.isMap())
        return kept;
    const Value resident = makeResident(uid, time());
    if (resident.isMap())
        known_[key] = resident;
    return resident;
}

Value World::glimpse(const std::string& uid)
{
    const Value kept = read(recordKey(uid));
    return kept.isMap() ? kept : makeResidentGlimpse(uid);
}

std::string World::recordKey(std::string_view uid) { return concat("record ", uid); }

Result<void> World::save(const Documents& changed)
{
    if (changed.empty())
        return {};
    const Value setBack = Value::list(Value::Items(setBack_.begin(), setBack_.end()));
    std::map<std::string, std::string> texts{
        {clockKey, writeJson(Value::map({{"ahead", ahead_}, {"latest", latest_}, {"set_back", setBack}}))}};
    for (const auto& [key, document] : changed)
        texts[key] = writeJson(document);
    if (Result<void> saved = store_.setTexts(texts); !saved)
        return saved;
    for (const auto& [key, document] : changed)
        known_[key] = document;
    return {};
}

} // namespace qv::server
