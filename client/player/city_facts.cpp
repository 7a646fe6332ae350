/*
 * Looks a player's CityFacts up by uid among the app's objects; with no app, no such object or one
 * of another type, a shared default object answers.
 */
#include "client/player/city_facts.h"

#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"

namespace qv
{
namespace
{

const CityFacts& cityOf(const std::string& uid)
{
    static const CityFacts nobody;
    const auto* city = app() ? dynamic_cast<const CityFacts*>(app()->getObject(uid).get()) : nullptr;
    return city ? *city : nobody;
}

} // namespace

const CityFacts& ownCity() { return cityOf(UID()); }

const CityFacts& shownCity() { return cityOf(VISIT_UID().empty() ? UID() : VISIT_UID()); }

} // namespace qv
