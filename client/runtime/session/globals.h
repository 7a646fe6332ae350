#pragma once

#include "base/value.h"

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace qv
{

/// The login and the flags that screens share; a restart sets all back to these values.
struct Globals {
    std::string UID;       // the logged-in player
    std::string VISIT_UID; // the player whose city is being visited
    std::string AUTH_KEY;  // empty while logged out
    int64_t leavelGameTime =
        0; // device time when the application went to the background; 0 in the foreground
    bool IS_BEATTACKED = true;
    bool isvipTipEject = true;
    bool isvipTipEjectEnd = false;
    bool isPreventionOfAddiction = false;
    bool isServerMaintainEject = true;
    bool isAddClickEventListenerAndMoveCancel = false;
    int friendHaveBoxNum = 0;
    int isOpenPurpleBoxGuide = 0;
    Value SeasonAwardConfig;
    Value nationBuildFrames;
    int HERO_MAX_LEVEL = 35;
    int SKILL_MAX_LEVEL = 10;
};

/// Of the current session.
Globals& globals();

inline const std::string& UID() { return globals().UID; }
inline const std::string& VISIT_UID() { return globals().VISIT_UID; }
inline const std::string& AUTH_KEY() { return globals().AUTH_KEY; }

/// The game server's clock in whole seconds; 0 until its first answer.
int64_t SERVERTIME();
void SET_SERVER_TIME(const Value& seconds);

/// Those that the client offers. Arabic is there for players who chose it earlier.
inline constexpr std::array<std::string_view, 3> LANGUAGE_LIST{"en", "cn", "tw"};
/// One of them, or "ar".
const std::string& LANGUAGE();
/// Takes effect at the next look-up of a text; the caller raises EVENT_QV_CHANGE_LANGUAGE.
void setLANGUAGE(const std::string& code);
/// "language/en/" + file
std::string LANG_PATH(std::string_view file);

} // namespace qv
