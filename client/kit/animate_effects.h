/*
 * Turns a short description of an effect (figure, clip, looping, scale, speed, sound) into a
 * figure that is already playing. Each inline helper fills in an Effect and hands it to play(),
 * which is defined in animate_figures.cpp, so another effect needs one line here and no code of
 * its own. The caller owns the figure that comes back.
 */
#pragma once

#include "client/runtime/events/callback.h"
#include "engine/anim/figure.h"

/// Ready-made effects that no screen shows yet. Until art/effects makes their figures, each is a stand-in.
namespace qv::QuorvaleAnimate
{

// The defaults give one run of the clip at normal size and speed, without sound, and the helpers
// name only what differs. Some calls fill the fields by position, so swapping `figure` and `clip`
// would still compile and play the wrong thing.
struct Effect {
    // Both names are views, so the text behind them has to live until play() returns.
    std::string_view figure;
    std::string_view clip; // without one, its first
    Loop loop = Loop::No;
    // Such a figure takes itself away, so no plain pointer to it may be kept past its end.
    bool goesAtEnd = false;
    float scale = 1, speed = 1;
    // 0 means silence; play() starts a sound for other numbers only.
    int sound = 0;
    Callback<> onComplete;
};
std::unique_ptr<Figure> play(const Effect& effect);

inline std::unique_ptr<Figure> playCutCaiLiaoAnimation() { return play({"anim_cutSS"}); }
inline std::unique_ptr<Figure> playRoleAnimation() { return play({"anim_role"}); }
inline std::unique_ptr<Figure> playAnimFloatingAnimation() { return play({"anim_Floating"}); }
inline std::unique_ptr<Figure> playAnimIncrease() { return play({"anim_Increase"}); }
inline std::unique_ptr<Figure> playAnimAscending() { return play({"anim_Ascending"}); }
inline std::unique_ptr<Figure> playAnimBonanza() { return play({"anim_bonanza"}); }
inline std::unique_ptr<Figure> playAnimBungle() { return play({"anim_bungle"}); }
inline std::unique_ptr<Figure> playAnimClickClicks() { return play({"anim_Clicks"}); }
inline std::unique_ptr<Figure> playCutItemAnimation() { return play({.figure = "anim_cut", .sound = 9}); }
inline std::unique_ptr<Figure> playAnimMaterialsAnimation()
{
    // Half of the default speed of 1, so a clip of one second lasts two.
    return play({.figure = "anim_materials", .speed = 0.5f});
}

inline std::unique_ptr<Figure> playQvAnimN() { return play({.figure = "anim_N", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> playQvAnimP() { return play({.figure = "anim_P", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> playExpeditionC1() { return play({.figure = "anim_Nz", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> playExpeditionB1() { return play({.figure = "anim_Pz", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> playExpeditionB2()
{
    return play({.figure = "anim_revolve", .goesAtEnd = true});
}
inline std::unique_ptr<Figure> playMoneyAni() { return play({.figure = "money", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> playAnimwoodAni() { return play({.figure = "anim_wood", .goesAtEnd = true}); }
inline std::unique_ptr<Figure> animFangDaJ() { return play({.figure = "anim_fangdaj", .goesAtEnd = true}); }

inline std::unique_ptr<Figure> playExpeditionC2()
{
    // It loops without `goesAtEnd`, so it stays until its owner removes it.
    return play({.figure = "anim_particle", .loop = Loop::Yes});
}
inline std::unique_ptr<Figure> playAnimAiaoHuaAni()
{
    return play({.figure = "loding_piaohua", .loop = Loop::Yes, .scale = 0.35f});
}
inline std::unique_ptr<Figure> playFazhenAnimation() { return play({"fazhen", "faquan", Loop::Yes}); }

inline std::unique_ptr<Figure> playVictoryAnimation() { return play({"victory", "victory"}); }
inline std::unique_ptr<Figure> playLoseAnimation() { return play({"anim_QVfailure", "lose"}); }
inline std::unique_ptr<Figure> playGameBeginAnimation() { return play({"fighting", "fighting"}); }
inline std::unique_ptr<Figure> playEntirety(Callback<> onComplete)
{
    // The one helper here that tells its caller about the end.
    return play({.figure = "entirety", .clip = "grade", .onComplete = std::move(onComplete)});
}

} // namespace qv::QuorvaleAnimate
