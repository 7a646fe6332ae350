#pragma once

#include "client/formation/formation_editor.h"
#include "client/formation/page/formation_page.h"
#include "client/formation/page/fw_def_grids_statistics.h"
#include "client/kit/common_bg_view.h"

namespace qv
{

namespace formation
{
class KeyLesson;
}

/// The editor at home, for one attack formation or for the defence. The record learns nothing of it before
/// the player confirms, so the page may be closed at any moment.
class FightWorldEmbattleView : public CommonBgView
{
public:
    explicit FightWorldEmbattleView(const PageEntry& entry);

    formation::FormationEditor& editor() { return *editor_; }

    void init() override;
    void onExit() override;

private:
    formation::Stance stance() const;
    formation::FormationStock stock() const;
    formation::StoredFormation saved() const;

    void addEditor();
    void initLayout();
    void addLessons();
    void listenToRecord();
    void onBoardChanged();

    bool isOperating();
    void onSureClickHandle();
    void onDoSureHandle();
    void saveDefence();
    void onCancelHandle();

    PageEntry entry_;
    formation::FormationEditor* editor_ = nullptr;
    formation::FWDefGridsStatistics gridsStatistics_{ui, *this};
    Ref<formation::KeyLesson> keyLesson_;
    bool isAutoCk_ = false, isSaving_ = false;
    NodeRef alert_;
};

} // namespace qv
