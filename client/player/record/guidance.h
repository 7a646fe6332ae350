#pragma once

#include "client/player/record/part.h"

namespace qv::record
{

/// Which hints the player has seen, and where the short guides stand.
class Guidance : public Part<Guidance>
{
public:
    enum GUIDE_SIGN_NUM {
        SLAVEGUIDESIGN = 1000, // after the first occupation that he has won
        ACTIVITYGUIDESIGN = 1001,
        HEROTOWNMOVEGUIDESIGN = 1002,
        HEROTOWNSTARTGUIDESIGN = 1003,
        REWARDOFFGUIDESIGN = 1004,
        REWARDOFFLEVELSIGN = 1005,
        HEROSKILLATTGUIDESIGN = 1006,
        HEROSKILLDEFGUIDESIGN = 1007,
        SLAVEPROTECTTIMEGUIDESIGN = 1008,
        REWARDOFFOPENGUIDESIGN = 1009,
        PURPLEBOXGUIDESIGN = 1010,
        COUNTRYGUIDESIGN = 1011,
        FIGHTCOUNTRUEMBATTLENOTESIGN = 1012,
        IS_HERO_IN_EMBATTLE = 1013,
        IS_FIRST_DEF_BATTLE = 1014,
        IS_FIRST_ATK_BATTLE = 1015,
        NEWPLAYERHEROSUMMONSIGN = 1016,
        CITYtHREEAWARDSIGN = 1017,
        GOLDBOXOPENSIGN = 1018,
        ALTARGUIDESIGN = 1019,
        NEWPLAYERLEVERFRIEND = 1020,
        CHATAPPLYGUIDE = 1021,
        SEASONAWARDTIPGUIDESIGN = 1022,
        ARRAYNOPRODUCTGUIDESIGN = 1023,
        COUNTRYARRAYGUIDESIGN = 1024,
        SHOPFREEGUIDESIGN = 1025,
        HAVENEWHEROGUIDESIGN = 1026,
        SOLDIERUPLVGUIDESIGN = 1027,
        BATTLE_ACTIVE1_GUIDE = 1028,
        BATTLE_ACTIVE1_EMPTY_ARMY = 1029,
    };

    /// Nothing for one that was never set. The caller tells the server.
    const Value& getGuideSign(const Value& id) const { return guide_info[id.toText()]; }
    void setGuideSign(const Value& id, const Value& value) { guide_info.set(id.toText(), value); }
    bool isGuideSignComplete(const Value& id, int64_t value = 1) const;

    /// Hands the server's step to the tutorial.
    void setGuideStepHandle(int64_t step);
    /// Ends the tutorial of a player who has outgrown it.
    void changeGuideStep() const;
    /// Takes guideHaveSoldierNum from the signs, or from a count of all that he has trained.
    void setGuideSoldiers();
    void setGuideSoldiers(const Value& trained);

    Value guide_info = Value::map();
    int64_t guide = 0;               // the step of the tutorial at the login
    int64_t guideHaveSoldierNum = 0; // trained in the tutorial

    int newPlayerHeroSummonGuideStep = 0;
    int newPlayerSoldierUpGuideStep = 0;
    int arrayNotProductGuideStep = 0;
    int countryEmBattleGuideStep = 0;
    bool tipGuideIsShow = false;
    bool haveNewHeroIsGuide = false;
    bool soldierUpLvIsGuide = false;
    bool isCurrentSlaveGuide = false;
    bool trainingArrowSign = false;
};

} // namespace qv::record
