/*
 * Builds ready-made animations and hands each to the caller, who then owns it. play() applies an
 * Effect to a new figure, and playing() is the short way to it for a name, a clip and a loop.
 * looping() serves those animations that are whole layouts with a timeline. createGuideLight()
 * differs: it adds its halo to a given node and returns only a reference.
 */
#include "client/kit/animate_figures.h"

#include "client/kit/animate_effects.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"

namespace qv::QuorvaleAnimate
{

namespace
{

// Loops unless told otherwise, while an Effect by itself plays once.
std::unique_ptr<Figure> playing(std::string_view name, std::string_view clip, Loop loop = Loop::Yes)
{
    return play({name, clip, loop});
}

std::unique_ptr<Node> looping(std::string_view layout)
{
    // The LoadedLayout ends with this function, so the timeline is started first and then the root
    // is taken out for the caller.
    LoadedLayout loaded = Layout::loadNode(layout);
    loaded.timeline().play(Loop::Yes);
    return loaded.takeRoot();
}

} // namespace

std::unique_ptr<Figure> play(const Effect& effect)
{
    auto figure = create<Figure>(effect.figure);
    figure->setName(std::string(effect.figure));
    figure->setScale(effect.scale);
    figure->setSpeed(effect.speed);
    // The callback is copied because `effect` is often a temporary, gone long before the clip
    // ends. The clip's name is ignored: whichever clip ends, `onComplete` runs.
    figure->onEnd = [onComplete = effect.onComplete](const std::string&) { onComplete(); };
    if (effect.clip.empty())
        figure->playMovement(1, effect.loop);
    else
        figure->play(effect.clip, effect.loop);
    if (effect.goesAtEnd)
        figure->removeAtEnd();
    // The sound starts as the figure is made, not when it is added to a scene, so build the figure
    // only when it is due.
    if (effect.sound != 0)
        SoundTypeQV::QUORVALE_EFFECT(effect.sound);
    return figure;
}

std::unique_ptr<Figure> playLevelUpHsAnimation()
{
    return play({.figure = "levelup_hs", .clip = "levelup", .sound = SoundTypeQV::sec33});
}

std::unique_ptr<Figure> playQVJiasuAnimation() { return playing("animQV_jiasu", "animQV_jiasu"); }
std::unique_ptr<Node> playQVJiasugAnimation() { return looping("skill_new/anim_qv_gr_jiasu"); }
std::unique_ptr<Node> playQVJiasugdAnimation() { return looping("skill_new/anim_qv_jiasupiaodian_ty"); }

std::unique_ptr<Figure> playAnimQVSlave() { return playing("animQV_Slave01", "despair"); }
std::unique_ptr<Figure> playSlave001Animation(std::string_view clip, int nation)
{
    // Any nation but 1 and 2 gets the plain figure: the default 0 gives "Slave001", and so would
    // 3.
    return playing(nation == 1 ? "Slave001_elf" : nation == 2 ? "Slave001_orc" : "Slave001", clip);
}

std::unique_ptr<Figure> playAnimQvDituBx(std::string_view name, Callback<> onOpened)
{
    auto chest = playing(name, "appear", Loop::No);
    chest->setScale(0.5f);
    // Replaces the handler that play() has set. The end of "appear" starts the beating, whose own
    // ends are ignored, and the end of "open" reports to the caller. A plain pointer is enough,
    // since the figure itself holds this handler.
    chest->onEnd = [figure = chest.get(), onOpened](const std::string& clip) {
        if (clip == "appear")
            figure->play("beat", Loop::Yes);
        else if (clip == "open")
            onOpened();
    };
    return chest;
}

// Does not go through play(), so no clip is started here and the node is not named after the
// figure.
std::unique_ptr<Figure> playBuildAni(std::string_view name) { return create<Figure>(name); }
std::unique_ptr<Figure> playBoxOpenAnimation(std::string_view name) { return playing(name, "click"); }

NodeRef createGuideLight(NodeRef node)
{
    // An empty reference in gives an empty one back. Otherwise the halo becomes a child of the
    // node and goes when the node goes.
    if (!node)
        return {};
    Node& halo = node->add(addGuideAperture(0.8f));
    halo.setPosition(node->area().center());
    return halo;
}

std::unique_ptr<Figure> playBuffAnimPoisoning() { return playing("poisoning", "gape"); }
std::unique_ptr<Figure> playBuffAnimDizziness() { return playing("dizziness", "dizziness"); }

std::unique_ptr<Figure> playSkillWuQi()
{
    auto weapon = playing("sttwuqi", "Maneuver");
    weapon->setScale(0.55f);
    return weapon;
}

std::unique_ptr<Figure> playDoSkillAnim(bool isYellow)
{
    return playing("whirl", isYellow ? "yellow" : "green");
}

} // namespace qv::QuorvaleAnimate
