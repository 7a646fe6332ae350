/*
 * Builds and updates the marks over a building from the looks computed elsewhere. The `show`
 * methods mostly remember what they last showed and leave an unchanged mark alone, so they can be
 * called repeatedly without restarting animations. Each piled mark has a height, and `arrange`
 * stacks those present from the bottom up, so it must follow any call that adds, removes or
 * resizes one. Taps leave through `onHarvest` and `onCraftingHelp` or through the functions handed
 * in with a mark.
 */
#include "client/city/building/building_marks.h"

#include "client/city/map/map_viewport.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_items.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/layout/timeline.h"
#include "engine/scene/map_layer.h"
#include "engine/ui/progress_bar.h"

namespace qv
{

namespace
{

using namespace action;

// The map is first seen at 0.3 of its size; there these are 16 pixels.
constexpr float textSize = 54, outlineWidth = 6;
constexpr Color ink{43, 23, 18}, brown{92, 54, 30}, nextGreen{146, 232, 36};
// Enters both the bubble's scale and its holder's height in `addBubble`, so the pile leaves room
// for the size that is seen.
constexpr float bubbleScale = 1.35f;
constexpr Point inBubble{60, 75};

// Takes over the label; the returned reference is good for as long as the label stays in the
// parent.
Label& addOutlined(Node& parent, std::unique_ptr<Label> label)
{
    label->setOutline(ink, outlineWidth);
    label->setShadow(ink, {0, -3}, 0);
    return parent.add(std::move(label));
}

void popIn(Node& node)
{
    // The scale at the time of the call is the one it ends with, so set it before. The pop starts
    // at 0.4 of it and runs slightly beyond it before settling.
    const float scale = node.scale();
    node.setScale(scale * 0.4f);
    node.run(scaleTo(0.22, scale, ease::backOut));
}

Sprite& addPicture(Node& parent, std::string_view picture, Point at, Size size = {})
{
    Sprite& sprite = parent.add(create<Sprite>(picture));
    sprite.setPosition(at);
    // The default size means the picture's own.
    if (size != Size{})
        sprite.setSize(size);
    return sprite;
}

/// Keeps its size on the screen while the map zooms.
class Prompt : public Sprite
{
public:
    Prompt() : Sprite("common_qipao_state_big.png")
    {
        // The tail stays on its place while the scale changes, as the lower middle is the fixed
        // point.
        setAnchor(0.5f, 0);
        setUpdating(true);
    }
    void update(double) override
    {
        // The length on the screen of one unit of the parent. It is measured in the parent because
        // the prompt's own scale, set below, would otherwise feed back into it.
        const float zoom = parent()->toWorld({1, 0}).distance(parent()->toWorld({}));
        // A parent shrunk to nothing would lead to a division by zero. At half of `mezzoScale` the
        // prompt is drawn at 2.
        if (zoom > 0)
            setScale(MapViewport::mezzoScale / zoom);
    }
};

/// In a holder that is piled up, so that the bubble's own press and pop do not move the others.
Sprite& addBubble(Node& holder, std::string name, bool isRed)
{
    Sprite& bubble = holder.add(create<Sprite>(isRed ? "qipao_big_red.png" : "qipao_big.png"));
    bubble.setName(std::move(name));
    bubble.setAnchor(0.5f, 0);
    bubble.setScale(bubbleScale);
    // The holder has no size of its own; without this height `arrange` would put the next mark
    // into the bubble.
    holder.setSize(0, bubble.height() * bubbleScale);
    return bubble;
}

void addReadyItem(Node& bubble, int64_t itemId)
{
    const std::string picture = ConfigHelp::getItemConfig(itemId)["icon"].toText() + ".png";
    // Items whose icon is not among the loaded pictures get the general item icon, without the
    // animated layout.
    if (!thePictures().has(picture)) {
        Node& icon = bubble.add(createItemIcon(itemId).node);
        icon.setPosition(inBubble);
        // Wide icons shrink to 84, narrow ones keep their size: 168 gives 0.5 and 60 gives 1.
        icon.setScale(84 / std::max(icon.width(), 84.0f));
        return;
    }
    LoadedLayout ready = Layout::loadNode(GlobalFun::layout("anim_box", "anim_qv_result"));
    ready.addTo(bubble).setPosition(inBubble);
    ready.root().setScale(0.85f);
    // Both sprites of the layout show the item, so they have to change together.
    for (const char* name : {"icon", "Sprite_5"})
        ready.child<Sprite>(name).setPicture(picture, true);
    ready.timeline().play(Loop::Yes);
}

// Returns the node so that the caller can still tint it or move it to another map layer, as
// `showHaste` does with the glow.
Node& addLoop(Node& parent, const char* name, float scale, Point at)
{
    LoadedLayout effect = Layout::loadNode(concat("skill_new/", name));
    Node& node = effect.addTo(parent);
    node.setScale(scale);
    node.setPosition(at);
    effect.timeline().play(Loop::Yes);
    return node;
}

} // namespace

BuildingMarks::BuildingMarks() { setMapLayer(*this, MapLayer::Mark); }

void BuildingMarks::arrange(float base)
{
    constexpr float gap = 6, overlap = 24; // roofs end in thin tips
    top_ = base - overlap;
    // The order here is the order from bottom to top, and missing marks leave no gap. `haste_` is
    // not among them, as it lies on the building itself.
    for (const NodeRef& mark :
         {bar_, NodeRef(prompt_), harvest_, NodeRef(player_), sign_, help_, name_, placing_})
        if (mark) {
            // Puts the lower edge at `top_`, whatever the anchor. With a base of 200, a bar 62
            // high and anchored at half stands at 176 + 31 = 207 and the next mark begins at 244.
            mark->setPosition(0, top_ + mark->height() * mark->anchor().y);
            top_ += mark->height() + gap;
        }
}

// Filling and time are children of the bar and go when it is removed, so `showBar` may use them
// only after making sure that there is a bar.
void BuildingMarks::makeBar()
{
    bar_ = addPicture(*this, "com_build_laodingbar_bg.png", {}, {310, 62});
    const Point middle = bar_->area().center();
    filling_ = bar_->add(create<ProgressBar>("com_build_bar.png", Size{286, 38}));
    filling_->setAnchor(0.5f, 0.5f);
    filling_->setPosition(middle);
    time_ = addOutlined(*bar_, LabelTTFDisplay("", textSize));
    time_->setPosition(middle + Point{0, 4});
}

void BuildingMarks::showBar(const std::optional<BuildingBarLook>& bar)
{
    if (!bar)
        return NodeTool::remove(bar_);
    if (!bar_)
        makeBar();
    // The colour differs by kind of countdown, and one bar can pass from one kind to another
    // without being removed.
    if (filling_->picture() != bar->picture)
        filling_->setPicture(bar->picture);
    filling_->setPercent(bar->percent);
    time_->setText(GlobalTimeFormat(bar->seconds, {.shortForm = true, .isDuration = true}));

    // To the right of the bar: {358, 31} at its size of 310 by 62. The arrows and the help button
    // both take their place from it.
    const Point end{bar_->width() + 48, bar_->height() / 2};
    if (!bar->isHurried) {
        NodeTool::remove(hurry_);
    } else if (!hurry_) {
        Figure& arrows = bar_->add(create<Figure>("animQV_jiasu"));
        arrows.playMovement(1, Loop::Yes);
        arrows.setPosition(end);
        hurry_ = arrows;
    }
    if (!bar->offersHelp) {
        NodeTool::remove(craftingHelp_);
    } else if (!craftingHelp_) {
        craftingHelp_ = addPicture(*bar_, "commom_btn_help.png", end + Point{10, 0}, {116, 120});
        craftingHelp_->setName("btn_help");
        // Looks up `onCraftingHelp` when tapped, so it may be assigned after the button appears,
        // but must be set by then, as calling an empty function throws.
        addClickEventListenerNew(craftingHelp_, [this](Node&) { onCraftingHelp(); });
    }
}

void BuildingMarks::showPrompt(const std::string& text)
{
    // An unchanged text keeps the bubble; any other text builds a new one, because its width
    // depends on the words.
    if (prompt_ && promptText_->text() == text)
        return;
    NodeTool::remove(prompt_);
    if (text.empty())
        return;
    prompt_ = add(create<Prompt>());
    promptText_ = prompt_->add(LabelTTFDisplay(text, textSize));
    promptText_->setTextColor(brown);
    promptText_->setOutline(brown, 0);
    // 28 on either side of the text, but at least 180 in all: a text of 200 gives 256, one of 100
    // gives 180.
    prompt_->setSize(std::max(promptText_->width() + 56, 180.0f), prompt_->height());
    promptText_->setPosition(prompt_->width() / 2, 71);
}

bool BuildingMarks::isOnPrompt(Point screen) const
{
    // Hidden marks keep their nodes, so visibility has to be tested before the box.
    return visible() && prompt_ && prompt_->worldBox().contains(screen);
}

void BuildingMarks::showHarvest(const std::optional<HarvestLook>& harvest, bool takesTaps)
{
    // Stores the new look and compares the old one in a single step. `takesTaps` is not part of
    // the comparison and is therefore applied below on each call.
    if (std::exchange(harvestShown_, harvest) != harvest) {
        NodeTool::remove(harvest_);
        if (!harvest)
            return;
        harvest_ = add(create<Node>());
        Sprite& bubble = addBubble(*harvest_, "btn_harvest", harvest->isRed);
        // An empty resource marks an item, as `harvestOf` fills in one or the other.
        if (harvest->resource.empty())
            addReadyItem(bubble, harvest->itemId);
        else
            addPicture(bubble, harvest->resource + ".png", inBubble, {82, 82});
        addClickEventListenerNew(bubble, [this](Node&) { onHarvest(); }, {.sound = 0});
        popIn(*harvest_);
    }
    // The bubble is the first child of the holder and carries the click data; the holder itself
    // takes no taps.
    if (harvest_)
        harvest_->children().front()->data<ClickFields>().isTouched = takesTaps;
}

void BuildingMarks::showName(const std::string& name, const std::string& level)
{
    if (std::exchange(nameShown_, name + level) == name + level)
        return;
    NodeTool::remove(name_);
    // A level without a name is not shown.
    if (name.empty())
        return;
    name_ = add(create<Node>());
    Label& first = addOutlined(*name_, LabelTTFDisplay(name, textSize + 6));
    // The name alone sets the height, so a level beside it does not lift the marks above.
    name_->setSize(0, first.height());
    first.setPosition(0, first.height() / 2);
    if (level.empty())
        return;
    Label& second = addOutlined(*name_, LabelTTFDisplay(level, textSize));
    second.setTextColor(nextGreen);
    lineUp({first, second}, first.position(), 16);
}

void BuildingMarks::showPlayer(const std::string& text)
{
    if (text.empty())
        return NodeTool::remove(player_);
    // The label is kept and only its text changes, unlike the marks that are rebuilt.
    if (!player_)
        player_ = addOutlined(*this, TextTTF("", 60)); // the font for what players typed
    player_->setText(text);
}

void BuildingMarks::showSign(const std::string& figure)
{
    // A fixed height for the pile, whatever the figure's frames measure; the figure is centred in
    // it at 88.
    constexpr float height = 176;
    if (std::exchange(signShown_, figure) == figure)
        return;
    NodeTool::remove(sign_);
    if (figure.empty())
        return;
    sign_ = add(create<Node>());
    sign_->setSize(0, height);
    Figure& bubble = sign_->add(create<Figure>(figure));
    bubble.setName(figure);
    bubble.setPosition(0, height / 2);
    bubble.playMovement(1, Loop::Yes);
    popIn(*sign_);
}

void BuildingMarks::showHaste(Haste haste, int tiles)
{
    // `tiles` is read only when the effect is made anew, that is, when the haste changes.
    if (std::exchange(hasteShown_, haste) == haste)
        return;
    NodeTool::remove(haste_);
    if (haste == Haste::None)
        return;
    // The negative order keeps it behind the other marks.
    haste_ = add(create<Node>(), -1);
    // Half the height of the ground, hence its centre, where the glow lies.
    const float size = static_cast<float>(tiles), middle = size * static_cast<float>(tileHeightHalf);
    // Drawn for five tiles, where the scale is 1.
    Node& glow = addLoop(*haste_, "anim_qv_gr_jiasu", size / 5, {0, middle});
    setMapLayer(glow, MapLayer::Floor);
    if (haste == Haste::Production)
        glow.setColor({110, 255, 140});
    // Grows more slowly than the glow: 0.5 for two tiles and 1 for six. It floats above the
    // centre, near the far end of the ground.
    addLoop(*haste_, "anim_qv_jiasupiaodian_ty", 0.25f + size / 8, {0, middle * 1.8f});
}

void BuildingMarks::showHelp(std::function<void()> onTap)
{
    // Functions cannot be compared, so the button is rebuilt on each call and always holds the
    // latest one.
    NodeTool::remove(help_);
    if (!onTap)
        return;
    help_ = add(create<Node>());
    Sprite& bubble = addBubble(*help_, "helpBtn", false);
    addPicture(bubble, "common_help.png", inBubble, {76, 76});
    addClickEventListenerNew(bubble, [onTap](Node&) { onTap(); });
}

Node& BuildingMarks::showPlacing(std::function<void()> onSure, std::function<void()> onCancel)
{
    constexpr float scale = 1.3f, apart = 112;
    // A second call replaces the former pair and its functions instead of adding to them.
    hidePlacing();
    placing_ = add(create<Node>(), 1);
    const auto button = [this](const char* name, float x, std::function<void()> tapped) -> Node& {
        Sprite& sprite = placing_->add(create<Sprite>(concat(name, ".png")));
        // Must come before the position below, which is taken from this height.
        placing_->setSize(0, sprite.height() * scale);
        sprite.setName(name);
        sprite.setScale(scale);
        sprite.setPosition(x, placing_->height() / 2);
        addClickEventListenerNew(sprite, [tapped](Node&) { tapped(); });
        return sprite;
    };
    button("build_cancel", -apart, std::move(onCancel));
    // A child of `placing_`, so it leaves with the pair and has no removal of its own.
    sure_ = button("build_sure", apart, std::move(onSure));
    return *sure_;
}

void BuildingMarks::enableSure(bool enabled)
{
    // Does nothing when no pair is shown, so the caller need not ask first.
    if (sure_)
        sure_->setGrey(enabled ? Grey::None : Grey::Alone);
}

void BuildingMarks::hidePlacing() { NodeTool::remove(placing_); }

} // namespace qv
