#pragma once

#include "base/geometry.h"
#include "base/value.h"

namespace qv
{

/// So many of one thing, in the pack or on a screen. The id may be that of any table, or the word of a
/// resource. Whatever is asked of an id without a row is 0, false or empty.
class ItemModel
{
public:
    explicit ItemModel(Value id, int64_t count = 0);

    /// As it was given.
    const Value& getId() const { return id_; }
    const Value& getConfig() const { return config_; }

    int64_t getItemNum() const { return count_; }
    void setItemNum(int64_t count) { count_ = count; }
    /// Both answer the new count. Nothing is taken from none.
    int64_t addNum(int64_t more = 1) { return count_ += more; }
    int64_t reduceNum(int64_t less = 1) { return count_ -= count_ > 0 ? less : 0; }

    std::string_view getItemType() const { return config_["itemType"].textView(); }
    std::string_view getItemType2() const { return config_["itemType_2"].textView(); }
    /// From its window in the pack.
    bool isItemCanUse() const { return getItemType() == "exp" || getItemType() == "pack"; }
    bool isSandglassAndCanUse() const { return getItemType() == "sandglass" && getItemType2() != "nouse"; }

    /// It can be taken into a battle, as a buff or to cast a skill.
    bool getIsBatuse() const { return getItemType() == "batuse"; }
    bool isBuff() const { return getItemType2() == "buff"; }
    bool isSkill() const { return getItemType2() == "skill"; }
    /// In one battle.
    int64_t getCanUseNum() const { return config_["time"].toInt(); }
    int64_t getSkillId() const { return config_["skill_id"].toInt(); }
    double getSkillCD() const { return config_["cd"].toReal(); }

    /// Its page in the pack, and its place there; 0 is not listed.
    std::string_view getSortType() const { return config_["sortType"].textView(); }
    int64_t getSortId() const { return config_["sortId"].toInt(); }
    /// A list of the places where it is found.
    const Value& getSource() const { return config_["source"]; }

    /// From 1, the rarest, to 6; 0 without one.
    int getQuality() const;
    Color getQualityTextColor() const;
    std::string getQualityText() const;
    std::string getIcon() const { return config_["icon"].toText(); }
    std::string getIconUrl() const;
    /// The key of its name.
    std::string getName() const { return config_["name"].toText(); }
    std::string getNameStr() const;
    std::string getDescribe() const;

    /// Lent by the hero trial.
    bool getIsHeroTown() const { return isHeroTown_; }
    void setIsHeroTown(bool is) { isHeroTown_ = is; }
    /// Cannot be taken along, since its twin from the trial or the pack is.
    bool getHeroTownMutex() const { return isHeroTownMutex_; }
    void setHeroTownMutex(bool is) { isHeroTownMutex_ = is; }

private:
    Value id_;
    Value config_;
    int64_t count_;
    bool isHeroTown_ = false;
    bool isHeroTownMutex_ = false;
};

} // namespace qv
