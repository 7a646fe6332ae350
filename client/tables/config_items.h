#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <cstdint>
#include <optional>
#include <string>

/// What everything is that can be owned, received or paid. An id is a number, its text, or the word of a
/// resource such as "coin"; see item_ids.h. Whatever is asked of an id without a row is 0, false or empty.
namespace qv
{

/// The level that a chest's name and odds depend on; 0 for anything else.
int64_t getBoxLevelById(const Value& id);

namespace ConfigHelp
{

int64_t getItemType(const Value& id);
/// The item type divided finer: ITEM_EMBLEM, ITEM_FRAGMENT.
int64_t getEmblemType(const Value& id);
bool getIsPack(const Value& id);

/// The item that stands for a resource or a VIP card, else the id itself.
Value getConnectIdById(const Value& id);
/// The row in the table of the id's type. Some resource words answer themselves and so have no fields.
Value getItemConfig(const Value& id);

std::string getConfigName(const Value& id);
std::string getItemConfigDescribe1(const Value& id);
std::string getInfoDesc(const Value& row);
/// The long name of a hero; empty for anything else.
std::string getNameHero(const Value& id);

/// The pack page that shows the item: "emblem", "item", "material", "basic" or "debris".
std::string getItemConfigSortType(const Value& id);
/// Whether the item belongs in the pack.
bool getItemIsInItems(const Value& id);
int64_t getItemConfigNeedKeyNum(const Value& id);
/// The population that one unit takes.
int64_t getSoliderPopulation(const Value& id);
int64_t getFragmentNeedNum(const Value& id);
int64_t getFragmentNeedCoin(const Value& id);
/// From 1, the rarest, to 6; 0 without one. A unit has that of its emblem, every building 4.
int getQuality(const Value& id);
/// Chances by item.
Value probabilityShowByBoxId(const Value& id);
Value getItemMake(const Value& id = {});

struct UnitFaction {
    std::string name; // "human", "elf", "orc"; empty for any other, then without a row
    Value row;
};
UnitFaction getSoliderHeroFac(const Value& id);

/// Files, with ".png". `big` asks for the whole unit in place of its head.
std::string getConfigIcon(const Value& id, bool big = false);
std::string getConfigIconHero(const Value& id);
/// Without ".png".
std::string getConfigIconSoldier(const Value& id);
/// For the names in rewards, such as "50017_3": without ".png".
std::string getSpriteFrame(const Value& name);
/// Of a quality from 1 to 4.
std::optional<Color> getEquipColor(const Value& quality);

} // namespace ConfigHelp

} // namespace qv
