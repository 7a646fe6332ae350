#include "app/samples/sample.h"
#include "base/value.h"
#include "client/army/army.h"
#include "client/army/barracks/steal_journal.h"
#include "client/army/barracks/training_troops.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

Ref<TrainingTroops> open(TrainingTroops::Tab tab)
{
    const auto window =
        showDialog<TrainingTroops>(ownPlayer().getBuildByType("soldier").at(0)->mapId(), false);
    window->loadTypeView(tab);
    return window;
}

void showThefts()
{
    Value::Items thefts = parseJson(R"([
        {"opt_type": 1, "list": [[20101, 3], [20102, 1]],
         "player": {"uid": 1001, "sid": 12, "name": "Wilhelmina Longbeard", "sociatyName": "Iron Oak",
                    "sociatyFlag1": "head_bg2", "sociatyFlag": "country_head4"}},
        {"opt_type": 2, "list": [[20001, 12]], "player": {"uid": 1002}},
        {"opt_type": 2, "list": [[20002, 2]]}])")
                              ->items();
    int64_t time = SERVERTIME();
    for (Value& theft : thefts)
        theft.set("time", time -= 40'000);
    auto journal = create<StealJournal>();
    journal->show(Value::list(thefts));
    open(TrainingTroops::Journal)->showPage(std::move(journal));
}

const Sample samples[] = {
    {"barracks_training", [] { open(TrainingTroops::Training); }},
    {"barracks_army", [] { open(TrainingTroops::Army); }},
    {"barracks_list", [] { open(TrainingTroops::List); }},
    {"barracks_no_thefts", [] { open(TrainingTroops::Journal); }},
    {"barracks_thefts", showThefts},
    {"soldier_plain", [] { openSoldierInfo(20001); }},
    {"soldier_with_skill", [] { openSoldierInfo(20007, 3, withSession([] {})); }},
    {"soldier_sprite", [] { openSoldierInfo(20111); }},
    {"barracks_army_full", "full", [] { open(TrainingTroops::Army); }},
};

} // namespace

} // namespace qv
