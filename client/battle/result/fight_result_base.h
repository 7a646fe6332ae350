#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ui.h"

#include <span>

namespace qv
{

/// The panel that tells what a battle brought: crest, the player's hero, the buttons. A subclass names the
/// layout of its content, 600 x 372, and fills it; FightResultSlave::showPanel shows it.
class FightResultBase : public PopUpBaseMask
{
public:
    /// Ends the whole result; a name tells what the city opens then.
    Callback<std::string_view> closeFunc;

    /// The way to the infirmary ends the result as the go-on button does.
    void tellOfBedless(int64_t count);

    void onEnter() override;
    std::string_view className() const override { return classNameOf(*this); }

protected:
    struct Look {
        std::string_view content;
        bool isWin = true;
        std::optional<int64_t> starNum = {}; // nothing for battles that have none
        std::optional<int> nation = {};      // of the hero; else the player's
    };
    explicit FightResultBase(const Look& look);

    /// The panel has grown.
    virtual void onPlayCompleteHandle() {}
    virtual void onGoonClickHandle() { closeFunc({}); }
    void onBackKey() override;
    /// Adds the button beside go-on.
    void offerAgain(Callback<> again);

    /// The content of a lost battle that pays little: `lossContent`, with the four ways to a stronger army.
    static constexpr std::string_view lossContent = "fight_world/result/Node_Result_Lose";
    enum class Way { buildAltar, addCityDef, makeItem, soldierLvUp };
    void showLoss(int64_t coin, int64_t wood, std::span<const Way, 4> ways);

    Ui panel; // `btn_goon`, `btn_again`, `side` below the hero
    Ui content;
    const bool isWin;

private:
    std::optional<int64_t> starNum_;
};

/// Fills a cell of the layout "fight_world/result/Node_Result_Taining_Item". Coins or wood that find no room
/// are grey.
void fillRewardCell(Ui& cell, const std::string& key, int64_t count);

} // namespace qv
