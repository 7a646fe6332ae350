/*
 * Runs short scripts of opening and closing against a PopStack on a bare scene, without the real
 * windows. After each script it compares the names of the visible children, the number of
 * announced returns to the city and whether the stack is empty. Every case gets a new scene
 * content, stack and counter.
 */
#include "client/entry/pop_stack.h"

#include "base/text.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ways/social_ways.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

// A node whose class name is chosen by the test, since the stack tells windows of buildings from
// others by that name.
class Window : public Node
{
public:
    // Uses the member in the body, because the parameter has already been moved from.
    explicit Window(std::string name) : name_(std::move(name)) { setName(name_); }
    std::string_view className() const override { return name_; }

private:
    std::string name_;
};

} // namespace

TEST_CASE_FIXTURE(ProcessFixture, "of the city and its windows only the top one is seen")
{
    // "+Shop" opens a window that covers the screen, "~Guide" one that does not; "-Shop" closes it through
    // the stack, "!Shop" leaves by itself, "close" empties the stack.
    const struct {
        std::string steps;
        std::string seen;
        int returns; // to the city: the HUD shows what waited for it
    } cases[] = {
        {"+Shop +Season", "Season", 0},
        {"+Shop +Season -Season", "Shop", 0},
        {"+Shop -Shop", "city", 1},
        {"+CureBuildView -CureBuildView", "city", 0}, // belongs to a building: the city was never left
        {"+BuildStoreView -BuildStoreView", "city", 0},
        {"+CureBuildView +Shop -Shop", "CureBuildView", 1},
        {"+Shop +Season +TrainingTroops close", "city", 1},
        {"chat +Shop -Shop", "city", 1},
        {"+Shop !Shop show", "city", 0},
        {"+Shop +Season !Season show -Shop", "city", 1},
        {"+Shop +Season ~Guide -Season show", "ShopGuide", 0},
        {"+Shop ~Guide hide !Guide", "Shop", 0}, // it came before the shop had covered the city
    };
    for (const auto& each : cases) {
        CAPTURE(each.steps);
        // Removes what the last case left, its city included, to which that case's listener was
        // tied.
        scene().removeChildren();
        NodeRef city = scene().add(std::make_unique<Window>("city"));
        PopStack stack(scene());
        stack.setCity(city);
        int returns = 0;
        GameEvent::addEventListener(GameEvent::EVENT_QV_RETURN_TO_THE_MAIN_CITY_EMBATTLE,
                                    {city, [&] { ++returns; }});

        for (const std::string& step : split(each.steps, ' ')) {
            // The first character is the command and the rest the window's name; whole words such
            // as "close" make no use of it.
            const std::string name = step.substr(1);
            if (step[0] == '+') {
                stack.push(std::make_unique<Window>(name));
                // A push leaves the lower views visible, so the script hides them, as a covering
                // window has to.
                stack.setMapControlVisible(false);
            } else if (step[0] == '~') {
                auto window = std::make_unique<Window>(name);
                // Marks the window as one that leaves the view below it seen, so nothing is hidden
                // after the push.
                window->data<PopWindow>().isHideMainScene = false;
                stack.push(std::move(window));
            } else if (step[0] == '-') {
                CHECK(stack.pop(scene().childByName(name), true, false));
            } else if (step[0] == '!') {
                // The stack is not told and keeps a dead entry until its next call that cleans up.
                scene().childByName(name)->remove();
            } else if (step == "chat") {
                // Given the tag by which the stack finds the chat. If the next push failed to
                // close it, "chat" would show up among the visible names.
                Node& chat = scene().add(create<PopUpBaseMask>());
                chat.setName(step);
                chat.setTag(chatViewTag);
            } else if (step == "close") {
                stack.closeAll();
            } else {
                stack.setMapControlVisible(step == "show");
            }
        }
        // Names are joined in the order of the children. In "+Shop +Season ~Guide -Season show"
        // the cover after closing Season is Shop, so Shop and Guide are seen and the city is not:
        // "ShopGuide".
        std::string seen;
        for (const auto& child : scene().children())
            if (child->visible())
                seen += child->name();
        CHECK(seen == each.seen);
        CHECK(returns == each.returns);
        // Only the scripts that end at the city may leave the stack empty, even where a window
        // left without telling it.
        CHECK(stack.empty() == (each.seen == "city"));
    }
}
