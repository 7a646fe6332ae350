/*
 * Ties the sound columns of a battle to the folders their files are in. Heroes, soldiers and items
 * share the one table, so attack has a pattern for heroes and one for soldiers, and skill1 one for
 * heroes and one for items. A row fills just the columns it needs.
 */
#pragma once

#include "client/tables/table.h"

namespace qv
{

/// Sounds of heroes, soldiers and items in battle; empty for none.
struct HeroVoiceRow : TableRow {
    static constexpr const char* table = "heroVoice";

    std::string death;
    std::string attack;
    std::string attacked; // when its attack lands
    std::string skill1;
    std::string skill2;
    std::string skill3;

    static void describe(Columns<HeroVoiceRow>& c)
    {
        c.sound("death", &HeroVoiceRow::death, {"hero/dying/{}"}).orEmpty();
        c.sound("attack", &HeroVoiceRow::attack, {"hero/attack/{}", "soldier/attack/{}"}).orEmpty();
        c.sound("attacked", &HeroVoiceRow::attacked, {"soldier/attack/{}"}).orEmpty();
        c.sound("skill1", &HeroVoiceRow::skill1, {"hero/skill/{}", "item/skill/{}"}).orEmpty();
        c.sound("skill2", &HeroVoiceRow::skill2, {"hero/skill/{}"}).orEmpty();
        c.sound("skill3", &HeroVoiceRow::skill3, {"hero/skill/{}"}).orEmpty();
        c.unread({"attack_delay"});
    }
};

} // namespace qv
