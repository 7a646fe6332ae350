/*
 * Builds the backdrop of a battle from seven sprites and animates it. init() holds the sheets that
 * sheetsOf() names and then places the pictures, so both take their names from the same helpers.
 * While placing, it fills the lists that darken() and shakeGate() work on, so shakeGate() needs
 * init() to have run.
 */
#include "client/battle/view/field_scenery.h"

#include "base/text.h"
#include "client/battle/rules/board.h"
#include "engine/draw/sprite.h"

namespace qv
{

using namespace action;

namespace
{

enum { Push = 1, Dusk };
enum { Land = -3, Gate = -2, Grove = -1, Foreground = 10000 };

constexpr Point middleOfScreen{640, 225};
constexpr Point gatePlaces[] = {{40, 260}, {1240, 260}}; // the attacker's, the defender's
constexpr int maps = 3, nations = 3;

// An id outside 1 to 3 falls back to the nearest map: 0 gives 1, and 7 gives 3.
int mapOf(const FieldPlace& place) { return std::clamp(place.mapId, 1, maps); }

std::string landOf(const FieldPlace& place)
{
    return concat("fight_bg/fight_land_embattle_", mapOf(place), ".jpg");
}

std::string sidesOf(const FieldPlace& place) { return concat("fight_land", mapOf(place)); }

// Files count nations from 1, so defends 1 with nation 2 gives mc_fight1_3.png. The clamp keeps an
// unknown nation on a picture of the nearest one.
std::string gateOf(int defends, int nation)
{
    return concat("mc_fight", defends, "_", std::clamp(nation + 1, 1, nations), ".png");
}

} // namespace

FieldScenery::FieldScenery(FieldPlace place) : place_(place) {}

void FieldScenery::init()
{
    setSize(battle::fieldWidth, battle::fieldHeight);
    for (const std::string& sheet : sheetsOf(place_))
        thePictures().hold(*this, sheet);
    const auto put = [this](const char* name, const std::string& picture, Point at, int z) -> Node& {
        Sprite& sprite = add(create<Sprite>(picture), z);
        sprite.setName(name);
        sprite.setPosition(at);
        pieces_.push_back(&sprite);
        return sprite;
    };
    const std::string sides = sidesOf(place_);
    put("bg", landOf(place_), middleOfScreen, Land);
    gates_[0] = &put("mc_fight_atk", gateOf(0, place_.attackerNation), gatePlaces[0], Gate);
    gates_[1] = &put("mc_fight_def", gateOf(1, place_.defenderNation), gatePlaces[1], Gate);
    put("bg_left", sides + "_left.png", {225, 428}, Grove);
    put("bg_right", sides + "_right.png", {1055, 428}, Grove);
    put("bg_under_left", sides + "_under_left.png", {150, -88}, Foreground);
    put("bg_under_right", sides + "_under_right.png", {1130, -88}, Foreground);
}

std::vector<std::string> FieldScenery::sheetsOf(const FieldPlace& place)
{
    return {landOf(place), sidesOf(place), gateOf(0, place.attackerNation), gateOf(1, place.defenderNation)};
}

const std::vector<Point>& FieldScenery::firePlaces()
{
    static const std::vector<Point> places{{1256, 96},  {1236, 470}, {1268, 250}, {1190, 500}, {1272, 50},
                                           {1250, 335}, {1060, 450}, {1262, 372}, {1150, 470}, {1274, 150},
                                           {1226, 410}, {1222, 520}, {1246, 200}, {1276, 10},  {1190, 545}};
    return places;
}

void FieldScenery::darken(double seconds)
{
    constexpr Color night{150, 142, 196};
    constexpr double falls = 0.25, lifts = 0.35;
    for (Node* piece : pieces_) {
        // Without this a second dusk would pull at the same tint as the first.
        piece->stopActionsByTag(Dusk);
        // Three seconds make 0.25 of falling, 2.75 of waiting and 0.35 of lifting, 3.35 together.
        // Below 0.25 the wait is zero instead of negative.
        piece->run(sequence(tintTo(falls, night), delay(std::max(0.0, seconds - falls)), tintTo(lifts, {})),
                   Dusk);
    }
}

void FieldScenery::shakeGate(bool attackers)
{
    Node& gate = *gates_[attackers ? 0 : 1];
    if (gate.hasAction(Push))
        return;
    // The place of rest is read from the gate itself, so the check above matters: read in
    // mid-push, it would let the gate creep away blow by blow.
    const Point rest = gate.position(), pushed = rest + Point{attackers ? -2.0f : 2.0f, 0};
    // The closing delay holds the tag, so blows within about 0.39 seconds share one tremble.
    gate.run(sequence(moveTo(0.04, pushed), moveTo(0.1, rest), delay(0.25)), Push);
}

} // namespace qv
