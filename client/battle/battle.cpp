#include "client/battle/battle.h"

#include "client/runtime/navigation/not_open_yet.h"

namespace qv
{

void openFormations() { notOpenYet(); }
void openDefenceEditor() { notOpenYet(); }
void onAntiFight() { notOpenYet(); }
void friendPK(std::string_view) { notOpenYet(); }

} // namespace qv
