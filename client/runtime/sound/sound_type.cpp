/*
 * Maps the numbers that screens use for sounds to file stems and plays them through the functions
 * of sound.h, so the player's sound settings hold here too. Effects and music have separate
 * numbers: 1 is a piece of music but no effect. A number or item without a sound is passed over in
 * silence.
 */
#include "client/runtime/sound/sound_type.h"

#include "base/text.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/app.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_voice_row.h"

#include <map>

namespace qv::SoundTypeQV
{

namespace
{
// Stems are relative to the sound folder and have no ending, as soundFile() adds both. Several
// numbers may share a stem, such as 29, 30 and 54, and the numbers have gaps.
const std::map<int, std::string_view> effects{
    {2, "slideup"},
    {3, "back"},
    {4, "recieve"},
    {5, "stageclick"},
    {6, "click"},
    {7, "hero_lv_up"},
    {9, "equip"},
    {10, "slidevertical"},
    {11, "first_clear"},
    {12, "exchange_htoN"},
    {13, "unlock"},
    {16, "battle_start"},
    {18, "normal_status_appear"},
    {19, "award/get_coin"},
    {20, "award/get_wood"},
    {21, "rel_detail_unlock"},
    {22, "table"},
    {24, "soldierFly"},
    {25, "fight_win"},
    {26, "fight_fail"},
    {27, "click_first"},
    {28, "award/get_item_appear"},
    {29, "award/add_resource"},
    {30, "award/add_resource"},
    {32, "build_up"},
    {33, "build_end"},
    {34, "build_end_soldier"},
    {35, "build_end_coin"},
    {36, "build_end_wood"},
    {37, "build_move"},
    {38, "build_can_not_down"},
    {39, "build_soldier"},
    {40, "build_city"},
    {41, "build_dec"},
    {42, "build_sociaty"},
    {43, "build_equipStrengthen"},
    {44, "build_storage_coin"},
    {45, "build_storage_wood"},
    {46, "award/get_coin"},
    {47, "award/get_wood"},
    {48, "build_make_soldierItem"},
    {49, "build_make_battleItem"},
    {50, "build_other"},
    {51, "open_box"},
    {52, "build/building_destroy"},
    {53, "award/add_key"},
    {54, "award/add_resource"},
    {57, "award/get_item_fly"},
    {59, "award/open_chest_beat"},
    {60, "award/open_chest_item"},
    {61, "award/train_end"},
    {62, "country/country_technology_donate"},
    {63, "country/country_technology_baoji"},
    {64, "box/box_baozhu"},
};
const std::map<int, std::string_view> music{{1, "fight"}, {2, "loading/loading"}};
constexpr int trainingEnd = sec61;
} // namespace

void QUORVALE_EFFECT(int id, bool loop)
{
    // May be null; the effect is then not held back.
    const SceneBase* view = runningView();
    if (id == trainingEnd && view && (view->isInFightView() || !view->isNotPop()))
        return;
    // A number that is not listed, such as 8, plays nothing.
    if (const auto found = effects.find(id); found != effects.end())
        qv::playSound(found->second, loop);
}

void EFFECT(int id, bool loop) { QUORVALE_EFFECT(id, loop); }

// For sounds without a number: takes the stem itself.
void QUORVALE_EFFECT_BY_STR(std::string_view stem, bool loop) { qv::playSound(stem, loop); }

void QUORVALE_MUSIC(int number, bool loop)
{
    if (const auto found = music.find(number); found != music.end())
        playMusic(found->second, loop);
}

void ITEM_SKILL_SOUND(const Value& id, bool loop)
{
    // The test for an empty `skill1` is needed here: with the folder before it the stem would no
    // longer be empty, and playSound() would ask for a file without a name.
    if (const HeroVoiceRow* voice = tableOf<HeroVoiceRow>().find(id.toText());
        voice && !voice->skill1.empty())
        qv::playSound(concat("item/skill/", voice->skill1), loop);
}

// The qv:: matters: without it the function would call itself without end.
void playSound(std::string_view stem, bool loop) { qv::playSound(stem, loop); }

} // namespace qv::SoundTypeQV
