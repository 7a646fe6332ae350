#pragma once

#include "engine/input/input.h"
#include "engine/ui/scroll_view.h"
#include "tests/engine_fixture.h"

#include <string>

namespace qv
{

/// An engine, fingers that take their time, and notes of what views and nodes were told.
class ScrollFixture : public EngineFixture
{
public:
    /// At a steady speed. It stays down when `lifts` is false.
    void drag(Point from, Point to, double seconds, bool lifts = true)
    {
        theInput().press(0, from);
        const double start = theClock().now();
        for (double share = 0; share < 1;) {
            engine.step(step);
            share = std::min(1.0, (theClock().now() - start) / seconds + 1e-6);
            theInput().move(0, from + (to - from) * static_cast<float>(share));
        }
        if (lifts)
            theInput().release(0, to);
    }
    void rest() { wait(6, step); }

    /// A square of 100 units that writes down its touches: "a+" taken, "a-" ended, "a!" cancelled.
    Node& addNoting(Node& parent, char name, Point at = {})
    {
        Node& node = parent.add(create<Node>());
        node.setSize(100, 100);
        node.setPosition(at);
        const auto note = [this, name](char what) { notes += {name, what, ' '}; };
        node.listen(TouchListener{.began =
                                      [=, &node](const Touch& touch) {
                                          const bool hit = node.area().contains(node.toLocal(touch.at));
                                          if (hit)
                                              note('+');
                                          return hit;
                                      },
                                  .ended = [=](const Touch&) { note('-'); },
                                  .cancelled = [=](const Touch&) { note('!'); }});
        return node;
    }
    /// Writes down what it notices, but for each single move.
    void noteNotices(ScrollView& view)
    {
        view.onScroll([this](ScrollNotice notice) {
            constexpr const char* words[] = {"began ", "", "ended ", "bounced ", "start ", "end "};
            notes += words[static_cast<int>(notice)];
        });
    }

    double step = 1.0 / 30;
    std::string notes;
};

} // namespace qv
