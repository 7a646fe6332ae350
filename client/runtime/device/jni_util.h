#pragma once

#include "base/value.h"

#include <functional>
#include <string>

namespace qv
{

/// The bridge to the application around the client on a phone, as far as the runtime needs it. The rest is in
/// client/platform.
namespace JniUtil
{
/// What the store's software answered at the last login: `auth` is 1 for a certified name, `age` in years.
/// Nothing before, and after a restart.
Value& userData();
/// Something while the player is paying in a store: however long he is away then, the game must wait for him.
Value& payData();

/// Tells the store's software the game's id for the account; Android only.
void setAccountId(const std::string& accountId);

/// Hands a picture to the phone's sharing. `onShared` runs once, when the phone says that it was shared or
/// has said nothing for 2 s, and never after the running scene has gone. On a desktop it runs at once.
void sdkShareImage(const std::string& path, std::function<void()> onShared);
} // namespace JniUtil

/// Whether the limits on play time hold: for minors and for those without a certified name. Stores have rules
/// of their own.
bool IsAntiAddiction();
/// Whether the player's name is certified.
bool IsAnth();

} // namespace qv
