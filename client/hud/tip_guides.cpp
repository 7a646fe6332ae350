#include "client/hud/tip_guides.h"

#include "client/channel/rpc_slaves.h"
#include "client/city/menu/hud_routes.h"
#include "client/guide/models/hole_step.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/screen/node_tool.h"
#include "client/tables/config_help.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace qv::hud
{

namespace
{

constexpr int64_t lastLevelOfBeginners = 4; // of the main city
constexpr int64_t levelAfterFirstBattles = 3;
constexpr double secondsToRead = 12; // then the arrow alone stays: the words cover a part of the city
constexpr double secondsToSee = 3;   // then they need not come again

bool isDone(GameUser::GUIDE_SIGN_NUM sign) { return ownPlayer().isGuideSignComplete(sign); }

bool hasSoldiers() { return ownPlayer().getisHaveAvailablePerson() > 0; }

bool lacksSoldiers() { return ownPlayer().getMainCityBuildLevel() <= lastLevelOfBeginners && !hasSoldiers(); }

} // namespace

struct TipGuides::Tip {
    std::string_view button;
    const char* text; // nothing: the arrow alone
    Point away;       // from the button to the words
    bool yields;      // to those above it
    bool (*isDue)();
    int sign = 0; // that the press keeps; the ways to shop and formations keep theirs
};

// The first that is due shows.
constexpr Point up{1, 1}, down{1, -1}, below{0, -1};
const TipGuides::Tip TipGuides::tips[] = {
    {"battle", "yindao_1025", up, true,
     [] {
         return ownPlayer().soldierUpLvIsGuide && !isDone(GameUser::SOLDIERUPLVGUIDESIGN) && !lacksSoldiers();
     },
     GameUser::SOLDIERUPLVGUIDESIGN},
    {"battle", "yindao_1024", up, true,
     [] {
         return ownPlayer().haveNewHeroIsGuide && !isDone(GameUser::HAVENEWHEROGUIDESIGN) && !lacksSoldiers();
     },
     GameUser::HAVENEWHEROGUIDESIGN},
    {"battle", "yindao_1016", up, true,
     [] { return ownPlayer().getMainCityBuildLevel() < levelAfterFirstBattles && hasSoldiers(); }},
    {"season", "yindao_1026", down, false,
     [] { return ownPlayer().getSeasonCanRewardNum() > 0 && !isDone(GameUser::SEASONAWARDTIPGUIDESIGN); },
     GameUser::SEASONAWARDTIPGUIDESIGN},
    {"shop", "yindao_1028", below, false,
     [] { return ownPlayer().getShopSignApply().isFree && !isDone(GameUser::SHOPFREEGUIDESIGN); }},
    {"array", "yindao_1027", up, false,
     [] { return !ownPlayer().isBoxKeyProduction() && !isDone(GameUser::ARRAYNOPRODUCTGUIDESIGN); }},
    {"battle_country", nullptr, up, true, lacksSoldiers},
};

TipGuides::TipGuides(HomeView& view) : Part(view)
{
    hudHints().removeTipGuideUi = {&home, [this] { removeTipGuideUi(); }};
    on(GameEvent::EVENT_QV_CHANGE_LANGUAGE, [this] { removeTipGuideUi(); }); // it comes back in the new one
}

void TipGuides::check(bool isCityBare)
{
    const auto isDue = [this](const Tip& tip) {
        return !followed_.contains(&tip) && ui.child(concat("btn_", tip.button)).shown() && tip.isDue();
    };
    if (shown_ && !isDue(*shown_))
        removeTipGuideUi();
    if (!isCityBare || (!shown_ && hasAnotherTheWord()))
        return;
    const auto first = std::ranges::find_if(tips, isDue);
    if (first != std::end(tips) && (!shown_ || (shown_->yields && first < shown_)))
        show(*first);
}

/// It may pause between two steps. One that says nothing for longer was broken off.
bool TipGuides::hasAnotherTheWord()
{
    constexpr int longestPause = 3;
    bool& hasWord = ownPlayer().tipGuideIsShow;
    pause_ = hasWord && !shownHole() ? pause_ + 1 : 0;
    hasWord = hasWord && pause_ <= longestPause;
    return hasWord;
}

void TipGuides::show(const Tip& tip)
{
    removeTipGuideUi();
    shown_ = &tip;
    ownPlayer().tipGuideIsShow = true;
    hudHints().shopFreeShow = tip.button == "shop";
    hudHints().arrayGuideShow = tip.button == "array";
    signs_ = home.add(signsOf(tip, ui));
    Node* words = signs_->childByName("words");
    if (words && read_.contains(&tip)) {
        words->remove();
    } else if (words) { // they do what they say, until they have been read
        home.addButtonEventInterval(*words, std::string(tip.button == "season" ? "bg_season" : tip.button));
        words->run(action::sequence(
            action::delay(secondsToSee), action::call([this, &tip] { read_.insert(&tip); }),
            action::delay(secondsToRead - secondsToSee), action::fadeOut(0.5), action::removeSelf()));
    }
}

std::unique_ptr<Node> TipGuides::signsOf(const Tip& tip, Ui& hud)
{
    constexpr float arrowLength = 70, degrees = 57.2958f;
    const Node& button = hud.child(concat("btn_", tip.button));
    const Point reach{tip.away.x * button.width() * 0.3f, tip.away.y * button.height() * 0.3f};
    auto signs = create<Node>();
    signs->setPosition(button.toWorld(button.area().center() + reach));
    const float turn = std::atan2(tip.away.x, tip.away.y) * degrees;
    guideArrowAction(true, ArrowDirection::Under, turn).addTo(*signs);
    if (tip.text) {
        Node& words = signs->add(addGuideKuang(ConfigHelp::getTipStr(tip.text)));
        words.setAnchor((1 - tip.away.x) / 2, (1 - tip.away.y) / 2);
        words.setPosition(tip.away * arrowLength);
        words.setName("words");
    }
    return signs;
}

std::unique_ptr<Node> TipGuides::signsOf(size_t hint, Ui& hud) { return signsOf(tips[hint], hud); }

void TipGuides::pressed(std::string_view button)
{
    if (!shown_ || !shown_->text || !button.ends_with(shown_->button)) // the season's is "bg_season"
        return;
    followed_.insert(shown_);
    if (shown_->sign != 0)
        RpcCode::slaveGuideSign(shown_->sign, 1);
    removeTipGuideUi();
}

void TipGuides::removeTipGuideUi()
{
    hudHints().shopFreeShow = hudHints().arrayGuideShow = false;
    NodeTool::remove(signs_);
    if (std::exchange(shown_, nullptr))
        ownPlayer().tipGuideIsShow = false;
}

} // namespace qv::hud
