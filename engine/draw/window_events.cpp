/*
 * Empties SDL's event queue and hands each event on to the input, the audio or the engine; then it
 * brings the stage's size, the text input and the mouse pointer in line with what the events left
 * behind. Mouse and fingers share one table, and the place in it is the finger number that the
 * input hears. Positions travel as shares of the window until onStage() turns them into points of
 * the stage. Losing the focus or going away empties the table, so that no press waits for an end
 * that never comes.
 */
#include "engine/draw/window_events.h"

#include "engine/audio/audio.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <optional>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <SDL.h>

namespace qv
{

namespace
{

// Pointers have the numbers that the system gives to fingers.
constexpr int64_t mouse = -1;
// Marks a free place in pointers_. Places are freed and not erased, because the pointers behind
// them must keep their numbers.
constexpr int64_t none = -2;

// In the window's own units, which on dense screens differ from the pixels of the frame. Never
// below 1, since callers divide by it.
Size windowSize(SDL_Window* window)
{
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
}

/// `share`: of the window, from its upper left corner.
Point onStage(Point share)
{
    // Shares count from the top, the stage from the bottom. In a frame of 640 x 320 the share
    // (0.25, 0.75) is the pixel (160, 80), which the inverse then takes to the stage.
    const Size frame = theStage().frameSize();
    return theStage().toPixels().inverse().apply({share.x * frame.width, (1 - share.y) * frame.height});
}

std::optional<Key> keyWithControl(const SDL_Keysym& key)
{
    // On a keyboard without Latin letters their places count.
    const bool isLatin = key.sym < 0x80;
    // SDL numbers the places of A to Z in a row. The key in the place of C is two after that of A,
    // so it becomes 'a' + 2, which is 'c'; places outside the row match no case below.
    const int letter = isLatin ? key.sym : key.scancode - SDL_SCANCODE_A + SDLK_a;
    switch (letter) {
    case SDLK_a:
        return Key::SelectAll;
    case SDLK_c:
        return Key::Copy;
    case SDLK_x:
        return Key::Cut;
    case SDLK_v:
        return Key::Paste;
    default:
        return {};
    }
}

std::optional<Key> keyFor(SDL_Keycode code)
{
    switch (code) {
    case SDLK_ESCAPE:
    // Android's back button.
    case SDLK_AC_BACK:
        return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return Key::Enter;
    case SDLK_TAB:
        return Key::Tab;
    case SDLK_BACKSPACE:
        return Key::Backspace;
    case SDLK_DELETE:
        return Key::Delete;
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_UP:
        return Key::Up;
    case SDLK_DOWN:
        return Key::Down;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    default:
        return {};
    }
}

void handKey(const SDL_KeyboardEvent& event)
{
    const int held = event.keysym.mod;
    const bool control = (held & KMOD_CTRL) && !(held & KMOD_ALT); // both together write other letters
    // Told for every key event, also for Control alone, because the text event that may follow
    // asks the input whether Control is held.
    theInput().hold({.shift = (held & KMOD_SHIFT) != 0, .control = control});
    std::optional<Key> key = keyFor(event.keysym.sym);
    // Only keys without a meaning of their own get here: Control with Left stays Left, and the
    // field sees Control among the held keys.
    if (!key && control)
        key = keyWithControl(event.keysym);
    if (!key)
        return;
    // Keys that write act at once and again while they are held; the others once, when they are let go.
    const bool writes = *key != Key::Back && *key != Key::Enter && *key != Key::Tab;
    // For Escape `writes` is false, so the two sides agree at SDL_KEYUP; for Backspace they agree
    // at each SDL_KEYDOWN, repeated ones included.
    if (writes == (event.type == SDL_KEYDOWN))
        theInput().key(*key);
}

} // namespace

WindowEvents::WindowEvents(SDL_Window* window)
    : window_(window), textPointer_(SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_IBEAM), SDL_FreeCursor)
{
}

void WindowEvents::take()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        handle(event);
    // Comes before serveTextInput(), which works out the caret's place from the frame size. Both
    // follow the events, as a tap may have moved the focus.
    fitStage();
    serveTextInput();
    servePointer();
}

void WindowEvents::handle(const SDL_Event& event)
{
    const auto mouseShare = [this](int x, int y) {
        const Size size = windowSize(window_);
        // The middle of the pixel: x = 320 in a width of 640 gives 320.5 / 640.
        return Point{(static_cast<float>(x) + 0.5f) / size.width,
                     (static_cast<float>(y) + 0.5f) / size.height};
    };
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            press(mouse, mouseShare(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        // Sent also while no button is down; move() then finds no mouse in the table and does
        // nothing, while hover() needs the position either way.
        move(mouse, mouseShare(event.motion.x, event.motion.y));
        theInput().hover().pointAt(onStage(mouseShare(event.motion.x, event.motion.y)));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            release(mouse, mouseShare(event.button.x, event.button.y));
        break;
    case SDL_MOUSEWHEEL:
        theInput().hover().turnWheel({event.wheel.preciseX, event.wheel.preciseY});
        break;
    case SDL_FINGERDOWN:
        // SDL gives fingers as shares of the window already.
        press(event.tfinger.fingerId, {event.tfinger.x, event.tfinger.y});
        break;
    case SDL_FINGERMOTION:
        move(event.tfinger.fingerId, {event.tfinger.x, event.tfinger.y});
        break;
    case SDL_FINGERUP:
        release(event.tfinger.fingerId, {event.tfinger.x, event.tfinger.y});
        break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        handKey(event.key);
        break;
    case SDL_TEXTINPUT:
        // Without Latin letters, Control and a key come as a letter too.
        if (composes_ || !theInput().held().control)
            theInput().type(event.text.text);
        break;
    case SDL_TEXTEDITING:
        compose(event.edit.text);
        break;
    case SDL_TEXTEDITING_EXT:
        compose(event.editExt.text);
        // The text of this longer form belongs to whoever takes the event, so it is freed here,
        // once it was handed on.
        SDL_free(event.editExt.text);
        break;
    case SDL_WINDOWEVENT:
        damaged_ = true; // systems differ in which of these events come with that
        // Kept apart from away_, which follows minimizing and restoring; hidden() is true if
        // either is set.
        if (event.window.event == SDL_WINDOWEVENT_HIDDEN || event.window.event == SDL_WINDOWEVENT_SHOWN)
            hidden_ = event.window.event == SDL_WINDOWEVENT_HIDDEN;
        if (event.window.event == SDL_WINDOWEVENT_LEAVE)
            theInput().hover().leave();
        // A window that stays in sight while its player works in another one goes on playing.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            letGo();
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED)
            setAway(true);
        // One that filled the screen before comes back as maximized.
        if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_MAXIMIZED)
            setAway(false);
        break;
    case SDL_AUDIODEVICEREMOVED:
        if (event.adevice.which != 0) // else one that the game does not use
            theAudio().cardGone();
        break;
    case SDL_QUIT:
        theEngine().end();
        break;
    }
}

void WindowEvents::press(int64_t pointer, Point share)
{
    // Takes the first free place. With the mouse at 0 and a finger at 1, the mouse's release frees
    // 0 and the next press gets it, while the finger keeps 1.
    auto place = std::find(pointers_.begin(), pointers_.end(), none);
    if (place == pointers_.end())
        place = pointers_.insert(place, none);
    *place = pointer;
    theInput().press(static_cast<int>(place - pointers_.begin()), onStage(share));
}

void WindowEvents::move(int64_t pointer, Point share)
{
    const auto place = std::find(pointers_.begin(), pointers_.end(), pointer);
    if (place != pointers_.end())
        theInput().move(static_cast<int>(place - pointers_.begin()), onStage(share));
}

void WindowEvents::release(int64_t pointer, Point share)
{
    const auto place = std::find(pointers_.begin(), pointers_.end(), pointer);
    // The press is unknown if letGo() emptied the table before its release came; the input has
    // then heard of its end already.
    if (place == pointers_.end())
        return;
    *place = none;
    theInput().release(static_cast<int>(place - pointers_.begin()), onStage(share));
}

/// The end of these presses may come to another window.
void WindowEvents::letGo()
{
    // After this, late moves and releases of these pointers find nothing and are dropped.
    pointers_.clear();
    theInput().cancelAll();
}

void WindowEvents::compose(const char* text)
{
    // An empty text means that the word is finished or given up. Until then typed text passes even
    // while Control is held.
    composes_ = *text != 0;
    theInput().compose(text);
}

void WindowEvents::setAway(bool away)
{
    // Several window events can report the same change, and each notice must come once for it.
    if (away == away_)
        return;
    away_ = away;
    // Before the notice, so that the game goes to the background with no press open.
    if (away)
        letGo();
    const std::function<void()>& notice = away ? theEngine().onBackground : theEngine().onForeground;
    if (notice)
        guard(away ? "going to the background" : "coming to the foreground", notice);
#ifdef __GLIBC__
    if (away)
        malloc_trim(0); // takes 140 ms, which nobody sees now
#endif
}

void WindowEvents::fitStage()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    const Size pixels{static_cast<float>(width), static_cast<float>(height)};
    // A size of zero is passed over and the stage keeps its last one.
    if (width > 0 && height > 0 && pixels != theStage().frameSize())
        theStage().resizeWindow(pixels);
}

void WindowEvents::servePointer()
{
    const bool over = theInput().hover().overText();
    if (over != overText_)
        SDL_SetCursor(over ? textPointer_.get() : SDL_GetDefaultCursor());
    overText_ = over;
}

void WindowEvents::serveTextInput()
{
    const TextInput* field = theInput().focused();
    // Also between two fields: else the input method takes its unfinished word along.
    if (field != served_ && SDL_IsTextInputActive())
        SDL_StopTextInput();
    // Only compared, never followed, so it does no harm if that field is gone by the next call.
    served_ = field;
    if (!field)
        return;
    // The input method's own window stands beside the caret.
    const Rect caret = theStage().toPixels().box(field->caretBox());
    const Size frame = theStage().frameSize(), window = windowSize(window_);
    // From the frame's pixels to the window's units, again counted from the top. With a frame of
    // 1280 x 640 in a window of 640 x 320, a caret whose top is at 600 lands at (640 - 600) * 0.5
    // = 20.
    const float scaleX = window.width / frame.width, scaleY = window.height / frame.height;
    const SDL_Rect place{static_cast<int>(caret.x * scaleX),
                         static_cast<int>((frame.height - caret.top()) * scaleY),
                         std::max(1, static_cast<int>(caret.width * scaleX)),
                         std::max(1, static_cast<int>(caret.height * scaleY))};
    // Repeated at each call, since the caret moves while the field stays the same.
    SDL_SetTextInputRect(&place);
    if (!SDL_IsTextInputActive())
        SDL_StartTextInput();
}

} // namespace qv
