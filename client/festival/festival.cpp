#include "client/festival/festival.h"

#include "client/channel/renewal.h"
#include "client/festival/festival_view.h"
#include "client/festival/rpc_festival.h"
#include "client/festival/sign_in_dialog.h"
#include "client/hud/hud.h"
#include "client/rules/festival_time.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"

namespace qv
{

namespace
{

/// A login brings the festival only while it lasts. One that begins later is fetched.
void fetchWhenItBegins(int64_t& seen)
{
    constexpr int64_t afterStart = 2; // the server's clock may be a little behind
    const int64_t now = SERVERTIME(), before = std::exchange(seen, now);
    const int64_t due = festivalAround(now).start + afterStart;
    if (before > 0 && before < due && due <= now)
        renewal().begin({RpcCode::renewFestival});
}

} // namespace

void startFestival()
{
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME,
                                withSession([seen = int64_t()]() mutable { fetchWhenItBegins(seen); }));
    hudWindows().festival = [] { showDialog<ActivityFestivalView>(); };
}

void openFestival() { showWindow<FestivalView>(); }

} // namespace qv
