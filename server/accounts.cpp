/*
 * Creates accounts, numbers their players and checks passwords. Accounts live in the call's shared
 * values under their name, while wrong tries are counted in this object alone. Whatever is not
 * allowed ends in require() or refuse() with a code.
 */
#include "server/accounts.h"

#include "base/text.h"
#include "client/rules/profile.h"
#include "engine/store/password_hash.h"
#include "server/call.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int triesAllowed = 5;
constexpr int64_t pauseSeconds = 60;
constexpr int64_t firstPlayer = 100001;

/// Such a character turns round what is written behind the name.
bool turnsText(char32_t c)
{
    return c == 0x61C || c == 0x200E || c == 0x200F || (c >= 0x2028 && c <= 0x202E) ||
           (c >= 0x2066 && c <= 0x2069);
}

} // namespace

bool isName(const std::string& name)
{
    // The length counts code points, not bytes. Spaces are allowed inside a name but not at its
    // ends.
    const std::u32string characters = codePoints(name);
    return isUtf8(name) && !characters.empty() && characters.size() <= longestPlayerName &&
           characters.front() != U' ' && characters.back() != U' ' &&
           std::none_of(characters.begin(), characters.end(),
                        [](char32_t c) { return c < U' ' || c == 0x7F || turnsText(c); });
}

bool Accounts::exists(Call& call, const std::string& name) { return call.shared("account " + name).isMap(); }

std::string Accounts::create(Call& call, const std::string& name, const std::string& password)
{
    require(isName(name), "fcec0004");
    Value& account = call.shared("account " + name);
    require(account.isNone(), "fcec0003");
    Value& next = call.shared("next player");
    // Lifts a missing or low counter to the first number; the loop then passes over numbers
    // already taken.
    int64_t uid = std::max(next.toInt(), firstPlayer);
    while (call.isTaken(std::to_string(uid)))
        ++uid;
    next = uid + 1;
    account = Value::map({{"uid", uid}, {"password", hashPassword(password)}});
    return std::to_string(uid);
}

std::string Accounts::check(Call& call, const std::string& name, const std::string& password)
{
    const Value account = call.shared("account " + name);
    // Comes before tries_[name], so unknown names leave no entry there.
    require(account.isMap(), "fcec0002");
    Tries& tries = tries_[name];
    if (call.now() - tries.last >= pauseSeconds)
        tries.wrong = 0;
    // Checked before the password, so during the pause even the right one is refused. Such
    // refusals do not prolong it: after a fifth wrong try at 1000, tries count again from 1060.
    require(tries.wrong < triesAllowed, "fcec0005");
    if (!matchesHash(password, account["password"].textView())) {
        tries = {tries.wrong + 1, call.now()};
        // Must not return, or the lines below would accept the password.
        refuse("fcec0001");
    }
    tries_.erase(name);
    return account["uid"].toText();
}

} // namespace qv::server
