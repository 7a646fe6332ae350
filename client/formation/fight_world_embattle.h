#pragma once

#include "client/battle/host/fighter_view_base.h"
#include "client/channel/http.h"
#include "client/formation/formation_editor.h"

namespace qv
{

class AlertYesNo;
struct Event;
class HpBar;

/// The phase before a battle: the editor faces the opponent's army, until the player or the countdown starts
/// the battle, or he leaves.
class FightWorldEmbattle : public BattleStage
{
public:
    explicit FightWorldEmbattle(std::shared_ptr<setFightWorld> setup);

    formation::FormationEditor& editor() { return *editor_; }
    /// `number`: one of his attack formations. Saving also keeps it for the next battle.
    void readFormation(int number);
    void saveFormation(int number);

    void tick(double seconds) override;
    std::string_view className() const override { return "FightWorldEmbattle"; }
    void init() override;
    void onEnter() override;
    void onExit() override;

private:
    void addEditor();
    void addTop();
    void addButtons();
    void addSweepButton();
    void addRelics();
    void listenToRecord();
    void showOpponent();
    void showSearchPrice();
    void showAwards();
    void remindOfReserves();
    void warnOnce();
    void tellHowGuildJoins();
    void onDrawWarningText(const std::string& text, std::optional<int64_t> sign);

    void pickFormation(bool saves);
    void restock();
    void reviveInHeroTown(const formation::Piece& hero);
    void takeRevivals(const Value& answer);
    void endRevivalThatIsDue();

    bool isBoardEmpty() const;
    void startCountdown();
    void onCountdownOver();
    void askAboutEmptyBoard();
    void onStartBattleHandle();
    void start();
    void overrideCloseRequest();
    void leave(bool isSeasonOver = false);

    void onRefreshDefHandle();
    void takeOpponent(const Value& answer);
    void search();
    void searchEnded(Http::End end);

    enum class State { Editing, Searching, Over };

    std::shared_ptr<setFightWorld> world_;
    State state_ = State::Editing;
    bool isCountdownOver_ = false;
    Ui ui_;
    formation::FormationEditor* editor_ = nullptr;
    HpBar* hpBar_ = nullptr;
    Ref<AlertYesNo> question_;
};

} // namespace qv
