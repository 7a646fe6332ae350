#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

struct ActionRow;
struct SkillRow;
struct StatusRow;

/// What the code of the battle names itself. They are always among its sheets.
namespace effect
{
inline constexpr std::string_view gateDust = "anim_qv_fight_dust";  // flies to the left
inline constexpr std::string_view ruin = "anim_qv_jianzhu_destroy"; // from the foot of a building
inline constexpr std::string_view fallDust = "fall_dust";           // where a unit falls
inline constexpr std::string_view criticalHit = "hit_critical";
inline constexpr std::string_view guardAura = "fs_sj_20111"; // loops
inline constexpr std::string_view cityFire = "fs_huoyan";    // "begin", then "loop"
inline constexpr std::string_view summonGate = "stt074";
inline constexpr std::string_view aimMarker = "whirl";
inline constexpr std::string_view thrownWeapon = "sttwuqi";
inline constexpr std::string_view areaMark = "effect_glow.png";
} // namespace effect

inline bool isPicture(std::string_view name) { return name.ends_with(".png"); }

/// Collects the figures, pictures and sounds that rows of the tables will show.
class EffectNeeds
{
public:
    /// Begins with those of the code.
    EffectNeeds();

    void add(const ActionRow& row);
    void add(const SkillRow& row);
    void add(const StatusRow& row);
    /// Of all rows, and of all classes whether a row names them or not.
    void addAll();

    const std::set<std::string>& names() const { return names_; }
    const std::set<std::string>& sounds() const { return sounds_; }
    /// Names that stand where a class of their kind must, and are none.
    const std::set<std::string>& unknownClasses() const { return unknownClasses_; }

private:
    void addFigure(std::string_view name);
    void addFigures(const std::vector<std::string>& names);
    void addCastClass(std::string_view name);
    void addStatusClass(std::string_view name);

    std::set<std::string> names_, sounds_, unknownClasses_;
};

} // namespace qv
