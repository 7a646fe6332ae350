/*
 * Collects the rules of the game into one Handlers object. allHandlers starts with an empty one
 * and passes it by reference through each family's add function, which enters its commands,
 * messages and hooks; the caller gets the filled object. The order of the calls matters where
 * families share an entry, and the vectors keep hooks in the order in which they were appended.
 * done builds the answer that most commands give.
 */
#include "server/handlers.h"

namespace qv::server
{

// One for each file of commands/.
void addAccount(Handlers& handlers);
// A new family needs a declaration here and a call in allHandlers. With the declaration alone the
// program still builds, but the family's commands are not entered.
void addProfile(Handlers& handlers);
void addActivities(Handlers& handlers);
void addFestival(Handlers& handlers);
void addArmy(Handlers& handlers);
void addChat(Handlers& handlers);
void addCity(Handlers& handlers);
void addBarracks(Handlers& handlers);
void addBounties(Handlers& handlers);
void addCityLayouts(Handlers& handlers);
void addCityProduction(Handlers& handlers);
void addCityRewards(Handlers& handlers);
void addCombats(Handlers& handlers);
void addFight(Handlers& handlers);
void addSlaves(Handlers& handlers);
void addTraining(Handlers& handlers);
void addFriends(Handlers& handlers);
void addGuide(Handlers& handlers);
void addGuild(Handlers& handlers);
void addGuildLead(Handlers& handlers);
void addGuildHelp(Handlers& handlers);
void addGuildTechnology(Handlers& handlers);
void addGuildGifts(Handlers& handlers);
void addHeroes(Handlers& handlers);
void addRankings(Handlers& handlers);
void addHeroTown(Handlers& handlers);
void addSoldiers(Handlers& handlers);
void addItems(Handlers& handlers);
void addMail(Handlers& handlers);
void addGoals(Handlers& handlers);
void addCamp(Handlers& handlers);
void addDefence(Handlers& handlers);
void addShop(Handlers& handlers);

Handlers allHandlers()
{
    Handlers handlers;
    addAccount(handlers);
    addProfile(handlers);
    addActivities(handlers);
    addFestival(handlers);
    addArmy(handlers);
    addCity(handlers);
    addCityLayouts(handlers);
    addCityProduction(handlers);
    addBarracks(handlers); // after the workshops, with which it shares a command
    addCityRewards(handlers);
    addBounties(handlers);
    addCombats(handlers);
    addFight(handlers);
    addSlaves(handlers);
    addTraining(handlers);
    addFriends(handlers);
    addGuide(handlers);
    addGuild(handlers);
    addGuildLead(handlers);
    addGuildHelp(handlers);
    addGuildTechnology(handlers);
    addGuildGifts(handlers);
    addChat(handlers);
    addHeroes(handlers);
    addRankings(handlers);
    addHeroTown(handlers);
    addSoldiers(handlers);
    addItems(handlers);
    addMail(handlers);
    addGoals(handlers);
    addCamp(handlers);
    addDefence(handlers);
    addShop(handlers);
    return handlers;
}

// Sets the fields after `ret`, on the same map: done({{"sid", 101}}) gives {"ret": 1, "sid": 101},
// and done() gives {"ret": 1} alone.
Value done(std::initializer_list<Value::Entry> fields)
{
    Value result = Value::map({{"ret", 1}});
    for (const Value::Entry& field : fields)
        result.set(field.key, field.value);
    return result;
}

} // namespace qv::server
