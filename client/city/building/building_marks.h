#pragma once

#include "client/city/building/building_look.h"
#include "engine/scene/node.h"

namespace qv
{

class Label;
class ProgressBar;
class Sprite;

/// What floats over a building, one above the other: bar, bubble, name, buttons. Its origin is the lower
/// corner of the ground. Each `show` changes only what differs, and takes the mark away for nothing.
class BuildingMarks : public Node
{
public:
    BuildingMarks();

    /// The height from which they pile up. Call it after the others.
    void arrange(float base);
    /// Of the highest mark.
    float top() const { return top_; }

    void showBar(const std::optional<BuildingBarLook>& bar);
    void showPrompt(const std::string& text);
    bool isOnPrompt(Point screen) const;
    void showHarvest(const std::optional<HarvestLook>& harvest, bool takesTaps);
    void showName(const std::string& name, const std::string& level);
    /// Who owns the city, or sits in the cage.
    void showPlayer(const std::string& text);
    /// A bubble that is a figure.
    void showSign(const std::string& figure);
    /// `tiles`: of the building. The glow lies on the floor.
    void showHaste(Haste haste, int tiles);
    void showHelp(std::function<void()> onTap);

    /// Confirm and cancel; answers the first.
    Node& showPlacing(std::function<void()> onSure, std::function<void()> onCancel);
    void enableSure(bool enabled);
    void hidePlacing();

    std::function<void()> onHarvest, onCraftingHelp;

private:
    void makeBar();

    float top_ = 0;
    NodeRef bar_, hurry_, craftingHelp_, harvest_, sign_, name_, haste_, help_, placing_, sure_;
    Ref<ProgressBar> filling_;
    Ref<Label> time_, promptText_, player_;
    Ref<Sprite> prompt_;
    std::optional<HarvestLook> harvestShown_;
    std::string nameShown_, signShown_;
    Haste hasteShown_ = Haste::None;
};

} // namespace qv
