#pragma once

#include "client/kit/dialog.h"

namespace qv
{

class CommonTipView;
class SkillModel;

/// One skill of a hero: what it does at each level, and the way to the next.
class SkillUpView : public Dialog
{
public:
    SkillUpView(int64_t heroId, int64_t skillId, Callback<> onRaised);

private:
    SkillModel skill() const;
    void changeInfo();
    void showSummon();
    void explainKind();
    void levelUp();
    void raised(const Value& answer);

    void addLevelPages();
    void showPageNumber(int index);

    void hintAtEnergy();
    void hintAtKind(bool isFirst);

    int64_t heroId_, skillId_;
    Callback<> onRaised_;
    Ref<CommonTipView> tip_;
};

} // namespace qv
