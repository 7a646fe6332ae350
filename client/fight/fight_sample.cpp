/*
 * Fills the hub with invented cages and opens its pages, guides and dialogs as samples. The
 * invented data goes into the player's real record, so Pretence saves the old values first and
 * puts them back when the hub goes. Timing matters: the record is filled after 0.5 seconds and a
 * guide starts at 0.6, when the cages it may point at are there.
 */
#include "app/samples/sample.h"
#include "client/fight/enslaved_alert_view.h"
#include "client/fight/hub_guides.h"
#include "client/fight/play_interface_view.h"
#include "client/fight/slave_check_garrison.h"
#include "client/fight/slave_seek_layer.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// Just begun, helped, served and fled.
Value fullCages()
{
    Value::Items cages = parseJson(R"([
        {"uid": 1055, "hours": 4, "worked": 600, "owner_army": [20001, 20001, 20002, 20003, 20005, 20006, 20008, 40001],
         "player": {"name": "Lionheart of Harrow", "portrait": "head2", "level": 48, "nation_id": 0}},
        {"uid": 9000001, "hours": 3, "worked": 4000, "assist_time": 3600, "player": {"level": 7, "nation_id": 2}},
        {"uid": 1020, "hours": 2, "worked": 7200, "is_award": 1, "optType": 1, "awards": {"exp": 124, "box_key": 60}},
        {"uid": 1039, "hours": 2, "worked": 3000,
         "player": {"name": "ذئب الصحراء", "portrait": "head9", "level": 21, "nation_id": 2}}])")
                             ->items();
    // Times are set from now, so a sample looks the same whenever it opens. The first cage has
    // worked 600 of 4 * 3600 seconds and has 13800 left; the third has worked all 7200 of its two
    // hours and is just finished.
    for (Value& cage : cages) {
        cage.set("begin_time", SERVERTIME() - cage["worked"].toInt());
        cage.set("end_time", cage["begin_time"].toInt() + cage["hours"].toInt() * 3600);
    }
    return Value::list(cages);
}

/// Puts the record back as it was when the sample goes.
class Pretence : public Node
{
public:
    // Saves on construction, so it must be created before the invented data is set. It keeps the
    // raw rows, the form that setSlave() takes back.
    Pretence()
    {
        for (const record::SlaveSlot& slave : ownPlayer().getSlave())
            cages_.push(slave.row);
        shield_ = ownPlayer().getProtectedTime().end;
    }
    void onExit() override
    {
        // Runs when the node leaves together with the hub it was added to, however the sample is
        // closed.
        ownPlayer().setSlave(cages_);
        ownPlayer().setProtectedTime(shield_);
    }

private:
    Value cages_;
    int64_t shield_ = 0;
};

PlayInterfaceView& showFullHub(PlayInterfaceView::Page page)
{
    const auto hub = showWindow<PlayInterfaceView>(PlayTab::slaves, false);
    // Added at once, while the record is still the real one; the callback below replaces it only
    // later.
    hub->add(create<Pretence>());
    hub->after(0.5, [] { // the answer about the keys has come
        ownPlayer().setSlave(fullCages());
        // A shield of two and a half hours.
        ownPlayer().setProtectedTime(SERVERTIME() + 9000);
    });
    hub->changeSelectView(page);
    return *hub;
}

std::function<void()> lesson(HubLesson lesson, PlayInterfaceView::Page page)
{
    // Returns a function and opens nothing yet, so that building the table of samples has no
    // effect on the screen.
    return [lesson, page] {
        PlayInterfaceView& hub = showFullHub(page);
        // The reference stays valid because the hub itself runs the delayed call.
        hub.after(0.6, [&hub, lesson] { hub.guides().teach(lesson); });
    };
}

record::SlaveSlot guardedSlave()
{
    // Takes the first cage, the only one with an army, and names its uid as text to match the
    // number 1055 in the row.
    const Value row = fullCages()[0];
    return {{}, "1055", false, false, readArmy(row["owner_army"]), row};
}

// The entries with a full hub come with Pretence; the empty ones show the player's record as it
// is.
const Sample samples[] = {
    {"hub_cages_empty", [] { openPlayHub(PlayTab::slaves); }},
    {"hub_cages_full", [] { showFullHub(PlayInterfaceView::slave); }},
    {"hub_slaves_none",
     [] {
         showWindow<PlayInterfaceView>(PlayTab::slaves, false)
             ->changeSelectView(PlayInterfaceView::slave_details);
     }},
    {"hub_slaves_full", [] { showFullHub(PlayInterfaceView::slave_details); }},
    {"hub_guide_closed", "new", lesson(HubLesson::trainFirst, PlayInterfaceView::active)},
    {"hub_guide_activities", lesson(HubLesson::activities, PlayInterfaceView::slave)},
    {"hub_guide_hero_town", lesson(HubLesson::heroTown, PlayInterfaceView::active)},
    {"hub_guide_bounties", lesson(HubLesson::bounties, PlayInterfaceView::active)},
    {"hub_guide_cages", lesson(HubLesson::cages, PlayInterfaceView::slave)},
    {"hub_guide_garrison", lesson(HubLesson::garrison, PlayInterfaceView::slave_details)},
    {"hub_guide_work", lesson(HubLesson::work, PlayInterfaceView::slave_details)},
    {"hub_guide_chest", lesson(HubLesson::chest, PlayInterfaceView::slave)},
    {"garrison", [] { showDialog<SlaveCheckGarrison>(guardedSlave()); }},
    {"garrison_none", [] { showDialog<SlaveCheckGarrison>(record::SlaveSlot{}); }},
    {"enslaved_alert", [] { showDialog<EnslavedAlertView>(Callback<>()); }},
    {"seeking_opponent", [] { showSeekLayer(); }},
};

} // namespace

} // namespace qv
