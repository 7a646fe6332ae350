#pragma once

#include "client/battle/result/battle_result.h"
#include "client/kit/ui.h"

#include <span>

/// What the screens of a result share.
namespace qv
{

/// A layout of 1280 x 720 in the middle of the screen, smaller where the screen is.
Ui loadResultLayout(Node& parent, std::string_view path);

/// Swords, laurel and title, with three stars above. Its middle is that of the title.
class ResultCrest : public Node
{
public:
    ResultCrest(bool isWin, std::string_view title);
    /// It comes in, and then shines or broods.
    void play(std::function<void()> onArrived = {});
    /// Where they would dazzle.
    void hideRays() { ui_.setVisible("rays", false); }
    /// As it is when it has come in.
    void stand();
    /// Shows the three places. The first star lights after `first` seconds, each other one `gap` later.
    void lightStars(int64_t count, double first, double gap);

private:
    Ui ui_;
    bool isWin_;
};

/// "Victory" or "Defeat".
std::string resultTitle(bool isWin);
/// Why a victory brought no slave; empty when it did.
std::string whyNoSlave(const BattleResult& result);
/// 0 for what is no whole number from 0 to 3.
int64_t starsOf(const Value& starNum);

/// Fills a scroll view with a head for each loss; many are smaller, and stand in two rows. Answers the
/// population that they were.
enum class HeadsFrom { left, right, middle };
int64_t loadArmy(Ui& screen, std::string_view list, std::span<const battle::Loss> losses, HeadsFrom from);

/// The hero who stands for a nation: large and breathing, and as a bust.
std::unique_ptr<Node> createNationHero(int nation);
std::string nationAvatar(int nation);

/// What the city opens then.
constexpr std::string_view infirmaryWay = "infirmary";
/// Tells of soldiers who are dead because no bed was free; a tap leads to the infirmary, or to the store.
void showBedless(Ui& screen, int64_t count, const Callback<>& toInfirmary);

/// Counts up from 0, with a plus before a gain.
void countGain(Ui& screen, std::string_view label, int64_t amount);

} // namespace qv
