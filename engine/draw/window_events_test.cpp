/*
 * Sends made-up SDL events through the real queue and checks what arrives at the stage, the input
 * and the engine. The fixture opens a hidden window of 640 x 320; each helper builds an event,
 * which hand() pushes, has taken and follows with a step of no length. Text and keys are heard by
 * a field that writes them into one string, so that their order is checked as well.
 */
#include "engine/draw/window_events.h"

#include "base/text.h"
#include "engine/input/input.h"
#include "tests/engine_fixture.h"

#include <SDL.h>

namespace qv
{

namespace
{

class Window : public EngineFixture
{
public:
    Window()
    {
        engine.draw(); // starts the video
        window_.reset(SDL_CreateWindow("", 0, 0, 640, 320, SDL_WINDOW_HIDDEN));
        REQUIRE(window_);
        events_.emplace(window_.get());
        // Fits the stage to the window, on which the expected points below rest. The flush then
        // drops events that are left over from opening it, so that each test hears only its own.
        events_->take();
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    }

    void mouse(uint32_t type, int x, int y)
    {
        SDL_Event event{.type = type};
        // Motion and button are different members of SDL's union, so only the one that belongs to
        // the type may be filled.
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        hand(event);
    }
    void finger(uint32_t type, SDL_FingerID id, float x, float y)
    {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        hand(event);
    }
    void key(SDL_Keycode code, int held = KMOD_NONE, SDL_Scancode place = SDL_SCANCODE_UNKNOWN)
    {
        // Both halves of a stroke, because some keys act when pressed and others when let go. Each
        // key that has a meaning should be heard once.
        for (const uint32_t type : {SDL_KEYDOWN, SDL_KEYUP}) {
            SDL_Event event{.type = type};
            event.key.keysym = {
                .scancode = place, .sym = code, .mod = static_cast<Uint16>(held), .unused = 0};
            hand(event);
        }
    }
    void window(uint8_t what)
    {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = what;
        hand(event);
    }
    void hand(SDL_Event event)
    {
        SDL_PushEvent(&event);
        events_->take();
        engine.step(0);
    }

protected:
    // Declared before events_, so the window outlives the object that points to it.
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_{nullptr, SDL_DestroyWindow};
    std::optional<WindowEvents> events_;
};

class Field : public Node, public TextInput
{
public:
    void typed(std::string_view text) override { heard += text; }
    // The brackets tell an unfinished word from typed text: "<ni>", and "<>" when it ends.
    void composing(std::string_view text) override { heard.append("<").append(text).append(">"); }
    bool key(Key key) override
    {
        const HeldKeys held = theInput().held();
        // Held keys come first, then the key's number in the enum: "ctrl#" and a number for
        // Control with a letter.
        heard += concat(held.control ? "ctrl" : "", held.shift ? "shift" : "", "#", static_cast<int>(key));
        return true;
    }
    void focusLost() override {}
    Rect caretBox() const override { return {10, 10, 2, 20}; }
    std::string heard;
};

} // namespace

TEST_CASE_FIXTURE(Window, "the window's size, fingers and mouse reach the stage")
{
    theStage().setDesign({1280, 720}, Fit::Height);
    // The height decides: 720 / 320 is 2.25 units for each pixel, and 640 * 2.25 is 1440.
    CHECK(theStage().size() == Size{1440, 720}); // 640 x 320
    std::vector<Touch> heard;
    int cancelled = 0;
    const auto note = [&](const Touch& touch) { heard.push_back(touch); };
    scene().listen(TouchListener{.began =
                                     [&](const Touch& touch) {
                                         note(touch);
                                         return true;
                                     },
                                 .moved = note,
                                 .ended = note,
                                 .cancelled = [&](const Touch&) { ++cancelled; },
                                 .allFingers = true});
    mouse(SDL_MOUSEMOTION, 5, 5); // not pressed
    mouse(SDL_MOUSEBUTTONDOWN, 320, 0);
    finger(SDL_FINGERDOWN, 77, 0.25f, 0.75f);
    mouse(SDL_MOUSEMOTION, 0, 319);
    finger(SDL_FINGERUP, 77, 0.25f, 0.5f);
    // Two presses, one move and one release; the first motion came before any press and is not
    // heard.
    REQUIRE(heard.size() == 4);
    // Mouse positions are off by half a pixel, here 1.125 units each way, hence the tolerance.
    // Fingers come as exact shares and are compared exactly.
    CHECK(heard[0].at.distance({720, 720}) < 2);
    // 0.25 * 1440 and (1 - 0.75) * 720.
    CHECK(heard[1].at == Point{360, 180});
    CHECK(heard[1].finger != heard[0].finger);
    CHECK(heard[2].at.distance({0, 0}) < 2);
    CHECK(heard[2].finger == heard[0].finger);
    CHECK(heard[3].at == Point{360, 360});

    std::string notices;
    engine.onBackground = [&] { notices += 'b'; };
    engine.onForeground = [&] { notices += 'f'; };
    window(SDL_WINDOWEVENT_FOCUS_LOST);
    // Losing the focus ends presses but does not count as going to the background.
    CHECK(notices == "");
    CHECK(cancelled == 1); // the mouse was still pressed
    window(SDL_WINDOWEVENT_MINIMIZED);
    CHECK(events_->hidden());
    // Clears what the earlier window events set, so that the check below speaks for the restoring
    // alone.
    events_->takeDamage();
    window(SDL_WINDOWEVENT_RESTORED);
    CHECK(notices == "bf");
    CHECK_FALSE(events_->hidden());
    CHECK(events_->takeDamage()); // the same frame must be shown again

    hand(SDL_Event{.type = SDL_QUIT});
    CHECK(engine.ended());
}

TEST_CASE_FIXTURE(Window, "a press that another window ends does not spoil the next one")
{
    int taps = 0;
    scene().listen(
        TouchListener{.began = [](const Touch&) { return true; }, .ended = [&](const Touch&) { ++taps; }});
    mouse(SDL_MOUSEBUTTONDOWN, 320, 160);
    // Stands for a release that this window never gets. If the mouse stayed in the table, the next
    // press would take a second place, and its release would end the first one instead.
    window(SDL_WINDOWEVENT_FOCUS_LOST);
    mouse(SDL_MOUSEBUTTONDOWN, 320, 160);
    mouse(SDL_MOUSEBUTTONUP, 320, 160);
    CHECK(taps == 1);
}

TEST_CASE_FIXTURE(Window, "a running scene keeps its shape in a window of another one")
{
    CHECK(theStage().size() == Size{1280, 720}); // 569 x 320 pixels in the middle of 640 x 320
    std::vector<Point> heard;
    scene().listen(TouchListener{.began = [&](const Touch& touch) {
        heard.push_back(touch.at);
        return true;
    }});
    // The scene is about 569 pixels wide, which leaves some 35.5 on either side, so x = 36 is the
    // first pixel that lies wholly in it.
    for (const int x : {320, 36}) {
        mouse(SDL_MOUSEBUTTONDOWN, x, 160);
        mouse(SDL_MOUSEBUTTONUP, x, 160);
    }
    REQUIRE(heard.size() == 2);
    CHECK(heard[0].distance({640, 360}) < 3);
    CHECK(heard[1].distance({0, 360}) < 3);
}

TEST_CASE_FIXTURE(Window, "keys and typed text reach the field with the focus")
{
    Field& field = scene().add(create<Field>());
    theInput().focus(field, field);
    SDL_Event typed{.type = SDL_TEXTINPUT};
    SDL_strlcpy(typed.text.text, "é", sizeof typed.text.text);
    hand(typed);
    SDL_Event composed{.type = SDL_TEXTEDITING_EXT};
    // On SDL's heap, because the code that takes the event frees it with SDL_free().
    composed.editExt.text = SDL_strdup("ni");
    hand(composed);
    key(SDLK_BACKSPACE);
    key(SDLK_KP_ENTER);
    // Has no meaning here and must leave no trace in the string below.
    key(SDLK_F5);
    CHECK(field.heard == "é<ni>#3#1");
    field.heard.clear();
    key(SDLK_LEFT, KMOD_LSHIFT | KMOD_RCTRL);
    key(SDLK_c, KMOD_LCTRL);
    // Beyond 0x7F the place on the keyboard counts, and that of A selects all.
    key(0x634, KMOD_LCTRL, SDL_SCANCODE_A); // Arabic keyboard
    // Control and Alt together are not taken as Control, so nothing is pasted.
    key(SDLK_v, KMOD_LCTRL | KMOD_RALT);    // writes a sign on some
    CHECK(field.heard == concat("ctrlshift#", static_cast<int>(Key::Left), "ctrl#",
                                static_cast<int>(Key::Copy), "ctrl#", static_cast<int>(Key::SelectAll)));

    // Where there is no other keyboard, such a key writes its letter as well.
    field.heard.clear();
    // Control alone gives no key, but the input learns that it is held.
    SDL_Event control{.type = SDL_KEYDOWN};
    control.key.keysym.mod = KMOD_LCTRL;
    hand(control);
    hand(typed);
    CHECK(field.heard == "é"); // the end of "ni"
    // An empty text ends the word. From here on the held Control keeps typed letters out, so the
    // last `typed` adds nothing.
    composed.editExt.text = SDL_strdup("");
    hand(composed);
    hand(typed);
    CHECK(field.heard == "é<>");

    theInput().dropFocus();
    int back = 0;
    scene().listen(KeyListener{[&](Key key) { return key == Key::Back && ++back; }});
    // With no field in focus the key goes to the scene's listener, once for the whole stroke.
    key(SDLK_ESCAPE);
    CHECK(back == 1);
}

} // namespace qv
