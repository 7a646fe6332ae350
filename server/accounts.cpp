#include "server/accounts.h"

#include "base/text.h"
#include "base/value.h"
#include "engine/store/password_hash.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int triesAllowed = 5;
constexpr int64_t pauseSeconds = 60;
constexpr int64_t firstPlayer = 100001;

/// In any script, as long as it can be read and typed again.
bool isName(const std::string& name)
{
    const std::u32string characters = codePoints(name);
    return isUtf8(name) && !characters.empty() && characters.size() <= 20 && characters.front() != U' ' &&
           characters.back() != U' ' && std::none_of(characters.begin(), characters.end(), [](char32_t c) {
               return c < U' ' || c == 0x7F;
           });
}

} // namespace

Result<std::string> Accounts::create(const std::string& name, const std::string& password)
{
    if (!isName(name))
        return fail("fcec0004");
    if (store_.has("account " + name))
        return fail("fcec0003");
    const int64_t uid = Value(store_.text("next player", std::to_string(firstPlayer))).toInt();
    store_.setText("next player", std::to_string(uid + 1));
    store_.setText("account " + name,
                   writeJson(Value::map({{"uid", uid}, {"password", hashPassword(password)}})));
    return std::to_string(uid);
}

Result<std::string> Accounts::check(const std::string& name, const std::string& password, int64_t now)
{
    const Value account = parseJson(store_.text("account " + name)).valueOr({});
    if (!account.isMap())
        return fail("fcec0002");
    Tries& tries = tries_[name];
    if (now - tries.last >= pauseSeconds)
        tries.wrong = 0;
    if (tries.wrong >= triesAllowed)
        return fail("fcec0005");
    if (!matchesHash(password, account["password"].textView())) {
        ++tries.wrong;
        tries.last = now;
        return fail("fcec0001");
    }
    tries_.erase(name);
    return account["uid"].toText();
}

} // namespace qv
