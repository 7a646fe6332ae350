#pragma once

#include "client/kit/ui.h"
#include "client/player/building_looks.h"
#include "client/rules/hero_values.h"
#include "client/rules/item_model.h"
#include "client/runtime/events/callback.h"

#include <variant>

namespace qv
{

/// The card of a hero, a soldier, a battle item or a defence building. It is filled again for each, and is
/// as high as what it has to tell.
class FightHeroInfoView : public Node
{
public:
    struct Building {
        BuildingLooks looks;
        SoldierModel soldier; // whom it sends out
    };
    using Model = std::variant<HeroValues, SoldierModel, ItemModel, Building>;
    struct Facts {
        Model model;
        bool isEnemy = false;
        bool isDefSkill = false; // a hero's skills of defence, in place of those of attack
        int64_t defHpAdd = 0;    // by the buildings of the city that he defends
        int64_t defAttAdd = 0;
    };

    FightHeroInfoView();
    void init() override;
    virtual void show(const Facts& facts);

    /// A touch has begun beside it. That touch also reaches what lies there.
    Callback<> onClose;

    std::string_view className() const override { return classNameOf(*this); }

protected:
    virtual void initEventHandle();

    Ui ui_;

private:
    struct Row {
        std::string icon, name, value;
        int64_t bonus = 0;
    };
    void fill(const HeroValues& hero, const Facts& facts);
    void fill(const SoldierModel& soldier, const Facts& facts);
    void fill(const ItemModel& item, const Facts& facts);
    void fill(const Building& building, const Facts& facts);
    void setHead(const std::string& picture, const std::string& name, std::optional<int64_t> level);
    void setRows(const std::vector<Row>& rows);
    /// Answers the path of its medal.
    std::string addSkill(const std::string& name, std::string description);
    void arrange();

    bool touchBegan(const Touch& touch);
    void openSkillTip(size_t skill);
    void onTipClickHandle(Node& sign, bool isDefence);

    std::optional<SoldierModel> soldier_;
    std::vector<std::string> skillTips_;
    NodeRef atypeTipView_, tipView_;
};

/// One of the rewards that the hero town offers. It hears no touches; its owner shows and wires the button.
class FightHeroInfoHeroTownView : public FightHeroInfoView
{
public:
    /// `slevel`: of all the hero's skills; `snum`: how many soldiers. 0 for neither.
    FightHeroInfoHeroTownView(int64_t slevel, int64_t snum);

    void show(const Facts& facts) override;

protected:
    void initEventHandle() override {}

private:
    int64_t slevel_;
};

} // namespace qv
