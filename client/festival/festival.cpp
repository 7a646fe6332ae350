#include "client/festival/festival.h"

#include "client/festival/festival_view.h"
#include "client/festival/sign_in_dialog.h"
#include "client/hud/hud.h"

namespace qv
{

void startFestival()
{
    hudWindows().festival = [] { showDialog<ActivityFestivalView>(); };
}

void openFestival() { showWindow<FestivalView>(); }

} // namespace qv
