/*
 * Plays ten seconds of a crowded fight in 300 steps of 1/30 s and counts the sounds that start,
 * told apart by their file names.
 */
#include "client/battle/view/voices.h"

#include "engine/audio/audio.h"
#include "tests/process_fixture.h"

using namespace qv;
using battle::Clip;

TEST_CASE_FIXTURE(ProcessFixture,
                  "in a crowd heroes shout now and then, blows stay few, and a hero's death is heard")
{
    startUp().PRODUCT_MODE = false; // no server to ask
    process.start();
    // Empties the list of what started before the fight, so that the counts hold only its own
    // sounds.
    theAudio().takeStarted();

    Voices voices;
    int shouts = 0, deaths = 0, blows = 0;
    constexpr int seconds = 10, stepsInASecond = 30;
    for (int step = 0; step < seconds * stepsInASecond; ++step) {
        const double now = static_cast<double>(step) / stepsInASecond;
        for (const int shooter : {20003, 20004, 20005, 20006, 20008, 20011, 40001})
            voices.begins(shooter, Clip::attack, now);
        for (const int fencer : {20001, 20002, 20007, 20009, 20010})
            voices.lands(fencer, now);
        // Step 150, at 5 s: the same unit was told to attack just above, and its death must be
        // heard all the same.
        if (step == 5 * stepsInASecond)
            voices.begins(40001, Clip::dying, now);
        wait(1.0 / stepsInASecond);
        for (const std::string& sound : theAudio().takeStarted()) {
            shouts += sound.ends_with("40001_atk.mp3");
            deaths += sound.ends_with("40001_dth.mp3");
            blows += sound.find("/soldier/") != sound.npos;
        }
    }
    CHECK(shouts >= 2);
    CHECK(shouts <= 4);
    CHECK(deaths == 1);
    // From 80 to 120 in ten seconds, though lands() alone is called 5 * 300 = 1500 times.
    CHECK(blows >= 8 * seconds);
    CHECK(blows <= 12 * seconds);
}
