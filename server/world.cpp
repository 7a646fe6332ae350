#include "server/world.h"

#include "base/text.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{
constexpr const char* clockKey = "clock";
}

World::World(const Clock& clock, const std::string& file) : store_(file), clock_(clock)
{
    const Value kept = read(clockKey);
    ahead_ = kept["ahead"].toReal();
    latest_ = kept["latest"].toReal();
}

int64_t World::time()
{
    const double now = clock_.deviceTimeExact() + ahead_;
    ahead_ += std::max(latest_ - now, 0.0);
    latest_ = std::max(latest_, now);
    return static_cast<int64_t>(latest_);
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
    std::map<std::string, std::string> texts{
        {clockKey, writeJson(Value::map({{"ahead", ahead_}, {"latest", latest_}}))}};
    for (const auto& [key, document] : changed)
        texts[key] = writeJson(document);
    if (Result<void> saved = store_.setTexts(texts); !saved)
        return saved;
    for (const auto& [key, document] : changed)
        known_[key] = document;
    return {};
}

} // namespace qv::server
