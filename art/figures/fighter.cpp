/*
 * Turns a unit into the pictures and clips a battle needs, and enters them in a book. For a figure
 * the camera is chosen first, since the length of the walk depends on how large the unit appears.
 * Then each clip is cut into frames, and a frame is added as a camera with a function that draws
 * the unit at one moment. People are drawn straight from a pose; whatever has a build is moved as
 * a whole, while its parts are posed elsewhere for the same clip and moment.
 */
#include "art/figures/fighter.h"

#include "base/text.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

constexpr float pi = std::numbers::pi_v<float>, radians = pi / 180;
constexpr float madePace = 50; // pixels a second; the game plays "walk" faster for those who are

enum class Body { Person, Giant, Mount, Flyer, Machine };

Body bodyOf(const Unit& unit)
{
    if (!unit.build)
        return Body::Person;
    if (unit.build == golem || unit.build == treant)
        return Body::Giant;
    if (unit.build == onHorse || unit.build == onBoar)
        return Body::Mount;
    // What no test above has named counts as a machine, so a new beast must be listed here or it
    // will roll on wheels.
    return hasWings(unit.build) || unit.build == balloon ? Body::Flyer : Body::Machine;
}

bool isHero(const Unit& unit) { return unit.name.starts_with("Hero") || unit.name == "SoldierBoss"; }

bool takesOneRow(const Unit& unit)
{
    if (!unit.build)
        return !isHero(unit) && unit.look.size < 1.1f;
    return unit.build == onHorse || unit.build == onOwl || unit.build == onBat || unit.build == balloon;
}

/// Small enough that a crowd shows its weapons, and more from the side, so that blows go across the screen.
Camera cameraOf(const Unit& unit)
{
    Camera camera = battleCamera();
    // The hero test must come first: a hero on a horse also takes one row, and would otherwise be
    // shown at 0.8.
    camera.unit *= isHero(unit) ? 1.14f : takesOneRow(unit) ? 0.8f : 1;
    camera.turn = bodyOf(unit) == Body::Mount || bodyOf(unit) == Body::Flyer ? 58 : 50;
    camera.sun = {0.06, 0.74, 0.67}; // higher, for short shadows that tell where one stands
    camera.exposure = 1.2f;
    if (bodyOf(unit) == Body::Flyer) { // the soft edge of its shadow reaches beyond what the scene needs
        // This uses `camera.unit` after its change above, so the size is in final pixels: 100 to
        // the unit and a scale of 1 give 270 by 260.
        camera.size = {std::ceil(2.7f * camera.unit * unit.scale),
                       std::ceil(2.6f * camera.unit * unit.scale)};
        camera.middle = {0, 0, 0.66 * unit.scale};
    }
    return camera;
}

/// Pixels on the screen for one round of its legs or wheels.
float strideOf(const Unit& unit, const Camera& camera)
{
    // The sine is the part of a forward movement that the turned camera shows across the screen.
    const float pixels = camera.unit * unit.scale * std::sin(camera.turn * radians);
    // A foot touches the ground while the leg swings fastest.
    const auto swinging = [&](float leg, float degrees) { return 5.3f * leg * degrees * radians * pixels; };
    // For a horse at 100 pixels to the unit, turned by 58 degrees, `pixels` is about 85. A leg of
    // 0.34 with a swing of 32 degrees then gives a stride of about 85, and at `madePace` the walk
    // lasts 1.7 seconds.
    switch (bodyOf(unit)) {
    case Body::Person:
        return swinging(0.25f * unit.look.size, runningStep);
    case Body::Giant:
        return swinging(0.3f, runningStep * 0.75f);
    case Body::Mount:
        return swinging(unit.build == onHorse ? 0.34f : 0.24f, 32);
    case Body::Machine:
        // The arc of a quarter turn at a radius of 0.21.
        return 0.21f * pi / 2 * pixels;
    case Body::Flyer:
        break;
    }
    return 48; // one beat of its wings
}

/// How all of a beast or machine moves; its parts move by themselves.
Place motionOf(const Unit& unit, const std::string& clip, float moment)
{
    // `clip` is a name of the poses, so walking is "run" here. With "stop" each of the amounts
    // below is 0 and, but for giants, the figure stays in place.
    const Body body = bodyOf(unit);
    if (body == Body::Giant)
        return rootOf(poseAt(clip, moment, Stance::Usual, Blow::Smash), 1);
    const bool attacks = clip == "attack";
    const float back = attacks ? drawnBack(moment) : 0, out = attacks ? struckOut(moment) : 0;
    const float shoved = clip == "beattack" ? 1 - moment : 0;
    const float fallen = clip == "dying" ? rise(0.05f, 0.7f, moment) : 0;
    const float glad = clip == "idle" ? std::sin(moment * pi) : 0;
    const float gait = clip == "run" ? std::sin(moment * 2 * pi) : 0;
    if (body == Body::Machine)
        return Place(-0.07 * (out + shoved), 0.12 * fallen, 0.012 * std::abs(gait) + 0.05 * glad)
            .lean(5 * out - 4 * shoved + 12 * fallen)
            .tilt(-40 * fallen);
    if (body == Body::Mount) {
        // The sine makes a dying mount rear once, highest half way through the fall. The squares
        // below keep it upright at first and then tip it over quickly.
        const float reared = back + glad + 0.4f * shoved + 1.5f * std::sin(fallen * pi);
        const float up = 0.09f * reared + 0.03f * std::abs(gait) - 0.1f * fallen;
        return Place(0.2 * out - 0.06 * shoved, -0.25 * fallen, up + 0.1 * fallen * fallen)
            .lean(5 * out + 3 * gait - 20 * reared)
            .tilt(72 * fallen * fallen);
    }
    const float dives = unit.build == balloon ? 0.25f : 1, ahead = clip == "run" ? 8 : 0;
    return Place(dives * (0.12 * out - 0.05 * back) - 0.06 * shoved - 0.55 * fallen, 0,
                 0.1 * (back + glad) - 0.08 * out - 0.06 * fallen)
        .lean(dives * (24 * out - 14 * back - 14 * glad + ahead) - 10 * shoved +
              (unit.build == balloon ? 82 : 68) * fallen)
        .tilt(24 * fallen);
}

void fight(Scene& s, const Unit& unit, const std::string& clip, float moment)
{
    if (unit.build)
        return s.group(motionOf(unit, clip, moment), [&] { stand(s, unit, clip, moment); });
    Pose pose = poseOf(unit.look, clip, moment);
    // `strideOf` leaves `legs` out of account, so this division keeps the feet in step with the
    // ground: legs of 1.25 swing through 0.8 of the angle.
    if (clip != "stop" && unit.look.legs > 1) // long legs cover the same ground with less of a swing
        for (float& leg : pose.legs)
            leg /= unit.look.legs;
    person(s, unit.look, pose);
}

struct FightClip {
    std::vector<std::string> names; // that the game knows it by
    std::string movement;           // that the poses know it by
    int frames;
    float seconds; // of all frames
};

std::vector<FightClip> clipsOf(const Unit& unit, const Camera& camera)
{
    // Frame i shows the moment i / frames, so 1 is never drawn. What must be seen has to happen
    // earlier: the last of 6 dying frames is at 0.83, when the figure already lies still.
    std::vector<FightClip> clips = {{{"stop"}, "stop", 4, 1},
                                    {{"walk"}, "run", 8, strideOf(unit, camera) / madePace},
                                    {{"attack"}, "attack", 8, 0.7f},
                                    {{"dying"}, "dying", 6, 0.8f},
                                    {{"idle"}, "idle", 4, 0.6f}};
    // Heroes have a skill clip and no "beattack"; the others have it the other way round. The
    // three skill names share one set of pictures.
    if (isHero(unit))
        clips.push_back({{"skill1", "skill2", "skill3"}, "skill", 10, 1.25f});
    else
        clips.push_back({{"beattack"}, "beattack", 2, 0.2f});
    return clips;
}

void addOnSheet(Book& book, const Unit& unit, const std::string& figure, const std::string& sheet)
{
    const Camera camera = cameraOf(unit);
    Value described = Value::list();
    for (const FightClip& clip : clipsOf(unit, camera)) {
        Value frames = Value::list(), events = Value::map();
        for (int i = 0; i < clip.frames; ++i) {
            const std::string picture = concat(figure, "_", clip.movement, "_", i, ".png");
            const float moment = static_cast<float>(i) / static_cast<float>(clip.frames);
            frames.push(picture);
            // The unit, the movement and the moment are captured by value, so the function stays
            // valid when this loop and its clips are gone.
            book.add(sheet, picture, {camera, [unit, movement = clip.movement, moment](Scene& s) {
                                          fight(s, unit, movement, moment);
                                      }});
        }
        // The blow lands on the middle frame: 4 of 8 is the moment 0.5, at which `struckOut`
        // reaches its height. Other timings of the attack must keep to this.
        if (clip.movement == "attack")
            events.set(concat(clip.frames / 2), "hit");
        for (const std::string& name : clip.names)
            described.push(Value::map({{"name", name},
                                       {"seconds", clip.seconds / static_cast<float>(clip.frames)},
                                       {"frames", frames},
                                       {"events", events}}));
    }
    book.animate(figure, Value::map({{"sheet", sheet}, {"clips", described}}));
}

} // namespace

void addFighter(Book& book, const Unit& unit)
{
    const bool isOrc = unit.look.people.ears == orcFace;
    // Larger units go on sheets under "large/", both for the battle and for the rival colours.
    const std::string sheet = (takesOneRow(unit) ? "" : "large/") + unit.name;
    addOnSheet(book, unit, "battle_" + unit.name, "hs/battle/" + sheet);
    addOnSheet(book, unit, "rival_" + unit.name, (isOrc ? "hs/violet/" : "hs/red/") + sheet);
}

} // namespace qv
