/*
 * Plays at random with a scene full of widgets, to show that callbacks may change the scene, its
 * lists and its timers while these are at work. act() picks a living node and does something to
 * it; most of what it starts carries a callback from anything(), which calls act() again. After
 * 400 steps the callbacks go quiet, and the test checks that scrolling views have come to rest
 * within their bounds. A seed fixes the stream of random numbers, so a run that fails can be
 * repeated.
 */
#include "engine/input/hold.h"
#include "engine/input/input.h"
#include "engine/scene/timer.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/page_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_field.h"
#include "engine/ui/zoom_view.h"
#include "tests/engine_fixture.h"

#include <random>

using namespace qv;
using namespace qv::action;

namespace
{

/// Does anything at any time, above all within callbacks: adds, removes and moves nodes, starts and stops
/// what runs on them, changes lists. Fingers come only between steps, as they do from the window.
class RandomPlay
{
public:
    explicit RandomPlay(unsigned seed) : random_(seed) {}

    void run(Engine& engine)
    {
        // 400 steps with 5 acts each make 2,000 acts, besides those in callbacks. A step is 1/30
        // or 0.1 seconds long, so about 27 seconds pass in the scene.
        for (int i = 0; i < 400; ++i) {
            for (int k = 0; k < 5; ++k)
                act();
            touch();
            engine.step(below(2) ? 1.0 / 30 : 0.1);
        }
        // Set before the touches are cancelled, so that callbacks which this or the later waiting
        // sets off do nothing.
        rests_ = true;
        theInput().cancelAll();
    }
    /// Those that are left.
    const std::vector<NodeRef>& nodes()
    {
        // A NodeRef does not keep its node alive and tests as false once the node is gone.
        std::erase_if(nodes_, [](const NodeRef& node) { return !node; });
        return nodes_;
    }

private:
    // From 0 to end - 1. end must be above 0, as the remainder of a division by 0 is undefined.
    int below(int end) { return static_cast<int>(random_() % static_cast<unsigned>(end)); }
    Point point() { return {static_cast<float>(below(1280)), static_cast<float>(below(720))}; }
    // 0 in more than half of the cases, else up to 0.45 in steps of 0.05, so that much begins and
    // ends within one step.
    double seconds() { return below(2) ? 0 : below(10) * 0.05; }

    std::function<void()> anything()
    {
        return [this] {
            constexpr int deepest = 4;
            // An act can set off another callback before it returns. depth_ counts how many are
            // inside each other, and the fifth does nothing, which ends the recursion.
            if (rests_ || depth_ == deepest)
                return;
            ++depth_;
            // Up to two acts, and none in a third of the calls.
            for (int i = below(3); i > 0; --i)
                act();
            --depth_;
        };
    }

    TouchListener listener()
    {
        const auto heard = [call = anything()](const Touch&) { call(); };
        return {.began =
                    [this, heard](const Touch& touch) {
                        heard(touch);
                        // True two times out of three, so touches are both accepted and refused.
                        return below(3) > 0;
                    },
                .moved = heard,
                .ended = heard,
                .cancelled = heard,
                .swallow = below(2) == 0,
                .allFingers = below(2) == 0,
                .overhears = below(2) == 0};
    }

    std::unique_ptr<Node> makeNode()
    {
        // Takes an argument of whatever type and ignores it, so one lambda fits onScroll, onTurn
        // and onChange.
        const auto notice = [call = anything()](auto) { call(); };
        // Five of the eight numbers give a widget of their own; 5, 6 and 7 give a plain node that
        // listens for taps and holds.
        switch (below(8)) {
        case 0: {
            auto list = create<ListView>(ScrollWays::Vertical, Size{300, 300});
            list->onScroll(notice);
            list->setRows({.make =
                               [this](int) {
                                   auto row = create<Button>("", "row");
                                   row->listen(listener());
                                   return row;
                               },
                           .fill = [call = anything()](Node&, int) { call(); },
                           .length = [](int) { return 40.0f; }},
                          below(30));
            return list;
        }
        case 1: {
            auto map = create<ZoomView>(Size{500, 500});
            map->setContentSize({2000, 2000});
            map->onScroll(notice);
            return map;
        }
        case 2:
            return create<TextField>();
        case 3: {
            auto pages = create<PageView>(Size{400, 400});
            // Up to three pages, and at times none at all.
            for (int count = below(4); count > 0; --count)
                pages->addPage().listen(listener());
            pages->onTurn(notice);
            return pages;
        }
        case 4: {
            auto slider = create<Slider>(Size{400, 200});
            slider->onChange(notice);
            return slider;
        }
        default: {
            auto node = create<Node>();
            node->setSize(300, 300);
            listenForHold(*node, {.tapped = anything(), .held = anything(), .after = 0.1, .every = 0.05});
            return node;
        }
        }
    }

    void add()
    {
        constexpr size_t most = 100;
        Node* parent = below(2) ? any() : nullptr;
        // act() calls any() just before, which drops dead references, so this counts living nodes.
        // Rows and pages are not in nodes_ and do not count.
        if (nodes_.size() > most)
            return;
        auto made = makeNode();
        made->setPosition(point());
        made->listen(listener());
        // Noted before the scene or the parent takes ownership, because made is empty after the
        // move.
        nodes_.emplace_back(*made);
        const NodeRef alive = parent;
        (alive ? *alive : *theStage().scene()).add(std::move(made), below(3) - 1);
    }

    // nodes() runs first and sweeps out the dead, so the entry picked from nodes_ is a living one.
    Node* any() { return nodes().empty() ? nullptr : nodes_[random_() % nodes_.size()].get(); }

    void change(ListView& list)
    {
        const int count = list.count();
        switch (below(4)) {
        case 0:
            return list.reload(below(40));
        case 1:
            // count itself is drawn too, which puts the new rows behind the last one.
            return list.inserted(below(count + 1), 2);
        case 2:
            return list.scrollToRow(below(count + 1), seconds());
        default:
            // An empty list has nothing to remove, and below(0) would divide by 0.
            if (count > 0)
                list.removed(below(count));
        }
    }

    void act()
    {
        Node* node = any();
        // Adds a node when none is left, and otherwise in one of four acts, to make up for those
        // removed.
        if (!node || below(4) == 0)
            return add();
        switch (below(10)) {
        case 0:
            return node->remove();
        case 1:
            // detach() hands over the ownership, so the node must be added again here or it would
            // be destroyed with held.
            if (auto held = node->detach())
                theStage().scene()->add(std::move(held));
            return;
        case 2:
            node->run(sequence(moveBy(seconds(), {5, 5}), call(anything()), delay(seconds()), removeSelf()));
            return;
        case 3:
            node->every(seconds(), anything(), below(3));
            return;
        case 4:
            return node->stopActionsByTag(below(3));
        case 5:
            // Replaces the timer from before, perhaps within that timer's own callback. The 0.01
            // keeps the interval above 0, unlike that of node->every() above.
            timer_ = every(0.01 + seconds(), anything());
            return;
        case 6:
            // 0, 1 or 2; the test sets it back to 1 before it waits for everything to finish.
            return node->setTimeScale(static_cast<float>(below(3)));
        case 7:
            return theInput().cancelWithin(*node);
        default:
            if (auto* list = dynamic_cast<ListView*>(node))
                change(*list);
            else if (auto* map = dynamic_cast<ZoomView*>(node))
                map->lookAt(point(), 1, seconds());
        }
    }

    void touch()
    {
        // The finger is drawn without regard to its state, so one that is not down may be moved or
        // released, and one that is down pressed again.
        const int finger = below(3);
        switch (below(4)) {
        case 0:
            return theInput().press(finger, point());
        case 1:
            return theInput().release(finger, point());
        default:
            theInput().move(finger, point());
        }
    }

    std::mt19937 random_;
    std::vector<NodeRef> nodes_;
    Timer timer_;
    int depth_ = 0;
    bool rests_ = false;
};

} // namespace

TEST_CASE("whatever callbacks do, nothing breaks and all comes to rest")
{
    for (const unsigned seed : {1, 2, 3}) {
        CAPTURE(seed);
        // Declared before the fixture and so destroyed after it: the callbacks on the nodes hold
        // the address of play.
        RandomPlay play(seed);
        EngineFixture fixture;
        play.run(fixture.engine);
        for (const NodeRef& node : play.nodes())
            node->setTimeScale(1);
        // Far longer than the 0.45 seconds that a single random duration can have.
        fixture.wait(5);
        for (const NodeRef& node : play.nodes())
            if (const Ref<ScrollView> view = node.as<ScrollView>()) {
                // A view whose content leaves nothing to scroll must stand at the start.
                CHECK((view->percent() == Point{} || view->furthest() != Point{}));
                CHECK(view->scrolled().y >= 0);
                CHECK(view->scrolled().y <= view->furthest().y);
                const Ref<ListView> list = node.as<ListView>();
                // A list with rows must have its first one made, unless it is scrolled away from
                // the top.
                CHECK((!list || list->count() == 0 || list->row(0) || list->scrolled().y > 0));
            }
        for (const std::string& error : takeLoggedErrors()) // lists refuse changes while they fill a row
            CHECK(error.find("while it filled a row") != std::string::npos);
    }
}
