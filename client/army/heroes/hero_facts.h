#pragma once

#include "client/army/raising.h"
#include "client/player/hero_model.h"

#include <span>

/// What the windows of heroes tell, reckoned without a node.
namespace qv
{

/// A copy of the player's own; of level 0 when he has not summoned him.
HeroModel currentHero(int64_t id);

/// Heroes under one heading, those who can be raised first.
struct HeroGroup {
    Value title; // its key
    std::vector<int64_t> ids;
};
/// Those he owns and those he lacks. `forAltar` leaves out who is awake. No group is empty.
std::vector<HeroGroup> heroGroups(bool forAltar);

/// The heroes through which the arrows of the altar lead.
class HeroRing
{
public:
    explicit HeroRing(bool forAltar);
    /// `by`: 1 or -1. From one who has left the ring both lead to its first.
    int64_t neighbour(int64_t id, int by) const;
    bool leadsOnFrom(int64_t id) const { return neighbour(id, 1) != id; }

private:
    std::vector<int64_t> ids_;
};

/// One of the four figures that grow with a hero's level.
struct HeroStat {
    const char* icon;
    int title; // its key
    int64_t (HeroValues::*figure)(bool next) const;
    bool isRegeneration = false;
};
std::span<const HeroStat> heroStats();
/// He gets it every few seconds: "/3 s".
std::string regenerationUnit();

/// A figure with its picture.
struct HeroFact {
    std::string icon, title, value;
};
std::vector<HeroFact> attributesOf(const HeroValues& hero);

/// What stands between a skill and its next level.
struct SkillStep {
    enum State { HeroMissing, AtMaximum, HeroTooLow, Open };
    SkillStep(const HeroValues& hero, const SkillModel& skill);

    State state = Open;
    int64_t heroLevel = 0, exp = 0; // that it needs, and brings
    Requirement need;
};

/// A figure of a skill that grows with its level.
struct SkillFact {
    std::string title;
    std::string first, added; // at level 1, and since then: "+30", or empty
    std::string now;          // their sum
    double share = 0;         // of what it is at the last level
};
std::vector<SkillFact> skillFactsAt(const SkillModel& skill, int64_t level);

} // namespace qv
