#include "engine/draw/screen.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/draw/batcher.h"
#include "engine/draw/gl_gpu.h"
#include "engine/draw/kept_picture.h"
#include "engine/draw/painter.h"
#include "engine/draw/read_ahead.h"
#include "engine/draw/window_events.h"
#include "engine/scene/stage.h"

#include <cmath>
#include <cstdlib>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <utility>

#include <SDL.h>

namespace qv
{

namespace
{

constexpr char title[] = "Quorvale";

/// Without a display SDL takes a driver that shows nothing; whoever wants one names it.
bool canBeSeen()
{
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return (driver != "offscreen" && driver != "dummy") || SDL_GetHint(SDL_HINT_VIDEODRIVER);
}

/// Once for the process. It is never undone: a driver that is unloaded before the process ends cannot be
/// told from a leak, and starting it again takes longer than a test.
bool startVideo(bool window)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        return true;
    if (!window) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // The software renderer's threads get in each other's way when several runs go side by side.
        setenv("LP_NUM_THREADS", "2", 0);
    }
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // or each finger would come twice
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    // The desktop goes on as it does without the game.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return false;
    if (!canBeSeen()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        SDL_SetError("there is no display");
        return false;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_LoadLibrary(nullptr);
    return true;
}

using Window = std::unique_ptr<SDL_Window, void (*)(SDL_Window*)>;

Window openWindow(Size frame, unsigned flags)
{
    return Window(SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                   static_cast<int>(frame.width), static_cast<int>(frame.height),
                                   SDL_WINDOW_OPENGL | flags),
                  SDL_DestroyWindow);
}

PixelBox frameOf(const Stage& stage)
{
    return {0, 0, static_cast<int>(stage.frameSize().width), static_cast<int>(stage.frameSize().height)};
}

} // namespace

struct Screen::State {
    Window window{nullptr, SDL_DestroyWindow};
    std::optional<WindowEvents> events; // only of a window that people see
    std::unique_ptr<void, void (*)(SDL_GLContext)> context{nullptr, SDL_GL_DeleteContext};
    std::optional<GlGpu> gpu;
    std::optional<Batcher> canvas;
    bool failed = false;
    ReadAhead ahead;
    bool keeps = true, mayBeQuick = true;
    std::optional<uint64_t> shown; // the fingerprint of the frame on the screen
    KeptPicture lastFrame;

    /// Makes the context at the first call. Answers false, and says why in the log, when there is none.
    bool start()
    {
        if (canvas || failed)
            return !failed;
        failed = true; // until all went well
        // Without a window only the context counts: pictures have a target of their own.
        if (!window && startVideo(false))
            window = openWindow({16, 16}, SDL_WINDOW_HIDDEN);
        if (window && events) {
            // A game that is played for hours wants to hear of a loss; not all drivers can tell.
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
            context.reset(SDL_GL_CreateContext(window.get()));
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_NO_NOTIFICATION);
        }
        if (window && !context)
            context.reset(SDL_GL_CreateContext(window.get()));
        if (!context) {
            logError(concat("no graphics: ", SDL_GetError()));
            return false;
        }
        SDL_GL_SetSwapInterval(events ? 1 : 0);
        canvas.emplace(gpu.emplace(mayBeQuick));
        failed = false;
        return true;
    }

    /// Until canvas->finish() nothing of it has reached the screen.
    void collect(Stage& stage, bool mayWait)
    {
        ahead.nextFrame();
        if (mayWait) // two threads read what the first round has asked for
            collect(stage, {.keepsMaps = keeps, .ahead = &ahead, .onlyAsks = true});
        if (!mayWait || canvas->lacks())
            collect(stage, {.keepsMaps = keeps, .ahead = mayWait ? &ahead : nullptr});
    }
    void collect(Stage& stage, const Shortcuts& shortcuts)
    {
        const PixelBox frame = frameOf(stage);
        canvas->start(frame.width, frame.height, shortcuts);
        if (Scene* scene = stage.scene()) {
            const Pen pen{stage.toPixels()};
            canvas->setPen(pen);
            canvas->pushClip(scene->area());
            paintTree(*scene, *canvas, pen);
            canvas->popClip();
        }
    }

    void paint(Stage& stage, bool onWindow)
    {
        const PixelBox frame = frameOf(stage);
        canvas->keepIn(lastFrame);
        if (onWindow)
            gpu->startWindow(frame.width, frame.height);
        else
            gpu->startPicture(frame.width, frame.height, GlGpu::Ground::Black);
        canvas->finish();
    }

    Result<Bitmap> paintAlone(Node& node, const Transform& toPixels, Size pixels)
    {
        if (!start())
            return fail("there are no graphics");
        const auto fits = [](float side) { return side >= 1 && side <= static_cast<float>(largestSide); };
        if (!fits(pixels.width) || !fits(pixels.height))
            return fail(concat("no picture can have ", pixels.width, " x ", pixels.height, " pixels"));
        const int width = static_cast<int>(pixels.width), height = static_cast<int>(pixels.height);
        canvas->start(width, height);
        paintTree(node, *canvas, {toPixels});
        gpu->startPicture(width, height, GlGpu::Ground::Clear);
        canvas->finish();
        return gpu->readTarget();
    }
};

Screen::Screen(Size frame, bool window) : state_(std::make_unique<State>())
{
    if (!window)
        return;
    if (startVideo(true))
        state_->window = openWindow(frame, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!state_->window)
        throw std::runtime_error(concat("no window: ", SDL_GetError()));
    state_->events.emplace(state_->window.get());
    if (!state_->start())
        throw std::runtime_error("a window without graphics shows nothing");
}

Screen::~Screen() = default;

bool Screen::draw(Stage& stage)
{
    State& s = *state_;
    if (s.events && s.events->takeDamage())
        s.shown.reset();
    if ((s.events && s.events->hidden()) || !s.start())
        return false;
    s.collect(stage, true);
    const uint64_t frame = s.canvas->fingerprint();
    const bool differs = std::exchange(s.shown, frame) != frame || !s.keeps;
    if (differs) {
        s.paint(stage, s.events.has_value());
        if (s.events)
            SDL_GL_SwapWindow(s.window.get());
        else
            s.gpu->finish();
    }
    s.canvas->drop();
    if (s.gpu->hasRecovered())
        restart();
    return differs;
}

void Screen::keepPictures(bool keeps) { state_->keeps = keeps; }

void Screen::allowQuickWay(bool allowed)
{
    state_->mayBeQuick = allowed;
    restart();
}

Result<Bitmap> Screen::picture(Stage& stage)
{
    if (!state_->start())
        return fail("there are no graphics");
    state_->collect(stage, false);
    state_->paint(stage, false);
    return state_->gpu->readTarget();
}

Result<void> Screen::savePicture(Stage& stage, const std::string& file)
{
    const Result<Bitmap> drawn = picture(stage);
    if (!drawn)
        return drawn.failure();
    return writePng(*drawn, file);
}

Result<Bitmap> Screen::pictureOf(Node& node)
{
    const float scale = theStage().pixelsPerUnit();
    const Transform upright = Transform{scale, 0, 0, scale} * node.transform().inverse();
    return state_->paintAlone(node, upright,
                              {std::ceil(node.width() * scale), std::ceil(node.height() * scale)});
}

Result<Bitmap> Screen::pictureOnScreen(Node& node)
{
    const Transform parent = node.parent() ? node.parent()->worldTransform() : Transform{};
    return state_->paintAlone(node, theStage().toPixels() * parent, theStage().frameSize());
}

void Screen::prepare(const Texture& texture)
{
    if (state_->canvas)
        state_->canvas->prepare(texture);
}

bool Screen::prepareWithin(Node& hidden)
{
    State& s = *state_;
    if (!s.canvas)
        return true;
    const PixelBox frame = frameOf(theStage());
    s.canvas->start(frame.width, frame.height, {.ahead = &s.ahead, .onlyAsks = true});
    for (const std::unique_ptr<Node>& child : hidden.children())
        paintTree(*child, *s.canvas, {theStage().toPixels() * hidden.worldTransform()});
    s.canvas->drop();
    return !s.canvas->lacks();
}

void Screen::forgetFiles()
{
    state_->ahead.forget();
    if (state_->canvas)
        state_->canvas->forgetFiles();
}

void Screen::restart()
{
    state_->shown.reset();
    state_->canvas.reset();
    state_->gpu.reset();
    state_->context.reset();
}

void Screen::setIcon(const Bitmap& picture)
{
    constexpr int bits = 32;
    std::vector<uint8_t> bytes = picture.bytes; // SDL wants to be able to write
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> icon(
        SDL_CreateRGBSurfaceWithFormatFrom(bytes.data(), picture.width, picture.height, bits,
                                           picture.width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (icon && state_->window)
        SDL_SetWindowIcon(state_->window.get(), icon.get());
}

void Screen::takeEvents()
{
    if (state_->events)
        state_->events->take();
}

} // namespace qv
