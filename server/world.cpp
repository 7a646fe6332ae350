#include "server/world.h"

#include "engine/store/password_hash.h"

namespace qv
{

Value World::player(const std::string& uid) const
{
    return parseJson(store_.text("player " + uid)).valueOr({});
}

void World::savePlayer(const Value& record)
{
    store_.setText("player " + record["uid"].toText(), writeJson(record));
}

std::string World::logIn(const std::string& uid) { return logins_[uid] = randomKey(); }

bool World::isLoggedIn(const std::string& uid, const std::string& key) const
{
    const auto login = logins_.find(uid);
    return login != logins_.end() && login->second == key;
}

} // namespace qv
