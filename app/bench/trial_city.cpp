/*
 * Builds a crowded city as a scene of its own: a map that can be zoomed and dragged, with a HUD
 * over it. Ground, buildings and walls go into the content of the view, the HUD into the scene, so
 * zooming leaves the HUD alone. What a building looks like and carries follows from its running
 * number alone, so each call builds the same city.
 */
#include "app/bench/trial_city.h"

#include "app/gallery/city_props.h"
#include "base/text.h"
#include "engine/anim/figure.h"
#include "engine/scene/map_layer.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/zoom_view.h"

namespace qv
{

namespace
{

// Four such pictures, two by two, make a map of 10012 x 5460.
constexpr Size quarter{5006, 2730}; // of the land
constexpr int lots = 12;            // along each side, of four tiles each

/// The lower corner of a tile.
Point cornerOf(int x, int y)
{
    // A step in x goes right and up, a step in y left and up. Tile (4, 0) has its corner at
    // (5245.6, 1152.8).
    return {5000 + static_cast<float>(x - y) * 61.4f, 1030 + static_cast<float>(x + y) * 30.7f};
}

Sprite& stand(Node& parent, std::string_view picture, Point foot, int z = 0)
{
    Sprite& sprite = parent.add(create<Sprite>(picture), z);
    // Anchored at the middle of the lower edge, so the position is where the picture touches the
    // ground.
    sprite.setAnchor(0.5f, 0);
    sprite.setPosition(foot);
    return sprite;
}

void layGround(Node& map)
{
    for (const bool right : {false, true})
        for (const bool top : {false, true}) {
            const std::string name =
                concat("commonbg/bg_", top ? "top" : "under", right ? "_right" : "_left", ".jpg");
            // The middle of this quarter: the top left one lies at (2503, 4095).
            const Point middle{(right ? 1.5f : 0.5f) * quarter.width, (top ? 1.5f : 0.5f) * quarter.height};
            setMapLayer(props::picture(map, name, middle, quarter), MapLayer::Floor);
        }
}

void addCountdown(Node& marks, int seconds)
{
    props::picture(marks, "com_build_laodingbar_bg.png", {}, {270, 58});
    auto& bar = marks.add(create<ProgressBar>("com_build_bar.png", Size{245, 34}));
    bar.runTo(100, seconds);
    Label& left = props::words(marks, "", {0, 60}, "w18", 54);
    // The function keeps its own count of the seconds, and its timer belongs to the label that it
    // changes. The label stays empty for the first second.
    left.every(1, [&left, seconds]() mutable { left.setText(concat(--seconds, "s")); });
}

void addBubble(Node& marks)
{
    using namespace action;
    Sprite& bubble = props::picture(marks, "qipao_big.png", {}, {120, 132});
    props::picture(bubble, "star.png", {60, 74}, {65, 65});
    // Up and down by the same 20, so the bubble does not drift however long it runs.
    bubble.run(forever(sequence(moveBy(0.6, {0, 20}), moveBy(0.6, {0, -20}))));
}

void addBuilding(Node& map, Point foot, int number)
{
    constexpr int kinds[] = {2, 3, 4, 12, 17, 18, 19, 20, 21, 22, 23, 24, 25};
    const int kind = kinds[static_cast<size_t>(number) % std::size(kinds)];
    // The lower the foot, the higher the order, so buildings in front cover those behind: a foot
    // at 1153 gives 4307.
    Node& building = map.add(create<Node>(), static_cast<int>(2 * quarter.height - foot.y));
    building.setPosition(foot);
    setMapLayer(stand(building, "d_kb_3.png", {}), MapLayer::Floor);
    // Kinds below 10 get another zero, and the ending alternates between 4 and 5: number 0 shows
    // build002_4.png, number 3 build012_5.png.
    stand(building, concat("build_human/build0", kind < 10 ? "0" : "", kind, "_", 4 + number % 2, ".png"),
          {});
    if (number % 9 == 0) {
        Figure& work = building.add(create<Figure>("anim_qv_by_r"));
        work.setPosition(0, 90);
        work.playMovement(5, Loop::Yes);
    }
    Node& marks = building.add(create<Node>());
    marks.setPosition(0, 340);
    setMapLayer(marks, MapLayer::Mark);
    // A building carries one mark at most, and the countdown goes first: number 28 also fits the
    // plate's rule but gets a countdown.
    if (number % 25 == 3)
        addCountdown(marks, 3000 + number);
    else if (number % 8 == 1)
        addBubble(marks);
    else if (number % 8 == 4)
        props::words(marks, concat("Lv. ", number % 30), {}, "w18", 54);
}

void fill(Node& map)
{
    layGround(map);
    // Eleven rows of twelve, four tiles apart: number 13 stands on tile (4, 4).
    for (int number = 0; number < lots * (lots - 1); ++number)
        addBuilding(map, cornerOf(number % lots * 4, number / lots * 4), number);
    for (int number = 0; number < 120; ++number) {
        // Three rows of 40 without gaps, at y 11, 23 and 35: number 45 stands on tile (9, 23).
        const Point foot = cornerOf(4 + number % 40, 11 + number / 40 * 12);
        stand(map, "build_human/build013.png", foot, static_cast<int>(2 * quarter.height - foot.y));
    }
}

void addHud(Node& scene)
{
    for (int i = 0; i < 4; ++i) {
        const float step = static_cast<float>(i);
        props::hudButton(scene, "gold", "btn_train.png", "Army", {scene.width() - 64 - 112 * step, 64});
        props::hudButton(scene, "blue", "btn_make.png", "Tasks", {64, 64 + 116 * step});
        Node& purse = props::panel(scene, "bar_back", {260 + 260 * step, scene.height() - 36}, {220, 40});
        props::words(purse, "1,204,300", purse.area().center(), "w18", 22);
    }
}

} // namespace

std::unique_ptr<Scene> trialCity()
{
    auto scene = create<Scene>();
    for (const char* sheet : {"build_common", "com_btn_icon"})
        thePictures().hold(*scene, sheet);
    auto& view = scene->add(create<ZoomView>(scene->size()));
    view.setPosition(scene->area().center());
    view.setContentSize(quarter * 2);
    view.setZoomLimits(0.22f, 1);
    makeMap(view.content());
    fill(view.content());
    // The middle of the 48 by 48 tiles; the scale lies within the zoom limits set above.
    view.lookAt(cornerOf(24, 24), 0.3f);
    addHud(*scene);
    return scene;
}

} // namespace qv
