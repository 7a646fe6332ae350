/*
 * Shows the stages of a track as pages to leaf through, and a small panel about one hero. The
 * pages are all filled once in the constructor; afterwards a turn only changes title, picture and
 * arrows through updateTitle(). A tap on a hero in the player's stages opens the panel over the
 * dialog, while a hero's own track shows badge and frame instead.
 */
#include "client/goals/season_stage_tip_view.h"

#include "client/army/army.h"
#include "client/goals/season_stage.h"
#include "client/player/hero_model.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "engine/scene/stage.h"
#include "engine/ui/page_view.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

SeasonStageTipView::SeasonStageTipView(int64_t hero, int64_t stage, const SeasonTrack& track)
    : Dialog("task_saiji/Layer_Stage_Info_View"),
      hero_(hero),
      stages_(stagesOf(track)),
      pages_(ui.child<PageView>("pageView"))
{
    // Removed before the pages are made, so that page and index in `stages_` stay the same.
    if (hero_ != 0 && !stages_.empty())
        stages_.erase(stages_.begin()); // his first stage brings nothing
    for (const SeasonTier& each : stages_)
        fillPage(pages_.addPage(), each);
    // No bounds are checked here: updateTitle() hides the arrow that would lead past either end.
    ui.onTap("img_btn_left", [this] { pages_.showPage(pages_.current() - 1, PageView::turnTime); });
    ui.onTap("img_btn_right", [this] { pages_.showPage(pages_.current() + 1, PageView::turnTime); });
    pages_.onTurn([this](int page) { updateTitle(page); });
    // `stage` counts from 1: stage 3 opens page 2. For a hero, whose first stage is gone, 1 means
    // his first badge. Values outside go to the nearest page.
    pages_.showPage(static_cast<int>(std::clamp<int64_t>(stage - 1, 0, std::ssize(stages_) - 1)));
    // Sets the title of the opening page without relying on a turn being reported.
    updateTitle(pages_.current());
}

void SeasonStageTipView::fillPage(Node& page, const SeasonTier& stage)
{
    Ui content =
        Layout::loadNode(hero_ == 0 ? "task_saiji/Node_Stage_Cup_Item" : "task_saiji/Node_Stage_Hero_Item");
    content.addTo(page);
    if (hero_ != 0) {
        showBadgeAndFrame(content.child("layout_item"), hero_, stage);
        return;
    }
    // The panel is centred on the tapped icon.
    showStageHeroes(content.child("layout_hero"), stage, [this](Node& node, int64_t hero) {
        add(create<SeasonStageTipHeroInfoView>(node.worldBox().center(), hero), 1);
    });
    showStageItems(content.child("layout_item"), stage);
}

void SeasonStageTipView::updateTitle(int page)
{
    if (stages_.empty())
        return;
    const SeasonTier& stage = stages_[static_cast<size_t>(page)];
    setTitle(stageTitle(hero_, stage));
    ui.setPicture("img_title_icon", stagePicture(hero_, stage));
    ui.setVisible("img_btn_left", page > 0);
    ui.setVisible("img_btn_right", page + 1 < std::ssize(stages_));
}

SeasonStageTipHeroInfoView::SeasonStageTipHeroInfoView(Point middle, int64_t hero)
    : PopUpBaseMask({.swallow = true, .alpha = 0})
{
    Ui panel = Layout::loadNode("task_saiji/Node_Stage_Hero_Info");
    Node& body = panel.addTo(*this);
    body.setAnchor(0.5f, 0.5f);
    // Keeps the whole panel 10 inside the screen. With a width of 400 and a screen of 1280 the
    // middle stays between 210 and 1070, so a hero at the edge does not push it out. This counts
    // on the centred anchor set above.
    const Size half{body.width() / 2 + 10, body.height() / 2 + 10}, screen = theStage().size();
    body.setPosition(std::clamp(middle.x, half.width, screen.width - half.width),
                     std::clamp(middle.y, half.height, screen.height - half.height));

    const HeroModel model(hero);
    panel.setText("ttf_title", model.getName());
    panel.setNumber("img_shengming/ttf", model.hp());
    panel.setNumber("img_jingong/ttf", model.attack());
    panel.setNumber("img_fangyu/ttf", model.def());
    constexpr size_t slots = 4;
    // The layout has four places, named from 1. Those without a skill are hidden, and skills
    // beyond the fourth are not shown.
    for (size_t place = 0; place < slots; ++place) {
        const std::string medal = concat("skill_", place + 1);
        panel.setVisible(medal, place < model.getSkillModels().size());
        if (place < model.getSkillModels().size())
            showSkillMedal(panel, medal, model.getSkillModels()[place]);
    }
    lineUp({panel.child("skill_1"), panel.child("skill_2"), panel.child("skill_3"), panel.child("skill_4")},
           {body.width() / 2, panel.child("skill_1").position().y}, 30);
}

} // namespace qv
