/*
 * Checks that the closing of an ended event's window and the showing of late awards are both held
 * back while the running scene reports a battle, and that both happen once it is over.
 */
#include "client/kit/close_when_over.h"

#include "client/runtime/navigation/awards.h"
#include "tests/navigation_fixture.h"

using namespace qv;

namespace
{

// In battle from the start; the test ends the battle by clearing `fights`.
struct Field : SceneBase {
    bool isInFightView() const override { return fights; }
    bool fights = true;
};

struct Page : Node {
    void onClose() { remove(); }
};

} // namespace

TEST_CASE_FIXTURE(NavigationFixture, "the end of an event and late presents wait until a battle is over")
{
    app()->enterScene([] { return create<Field>(); });
    wait(0.1);
    auto& field = dynamic_cast<Field&>(*runningView());
    // The reference empties when the page is removed, which is how the checks see that it closed.
    Ref<Page> page = field.add(create<Page>());
    // The end already lies a second back, so only the battle keeps the page open.
    closeWhenOver(*page, SERVERTIME() - 1);
    showAwardsAfterBattle(*parseJson(R"({"awards": {"credits": 60}})"));
    const auto tick = [this] {
        wait(1.5);
        GameEvent::dispatchEvent(GameEvent::UPDATE_SERVERTIME);
        wait(0.1);
    };
    tick();
    CHECK(page);
    CHECK(shown("rewards").empty());
    field.fights = false;
    tick();
    CHECK_FALSE(page);
    CHECK(shown("rewards").size() == 1);
}
