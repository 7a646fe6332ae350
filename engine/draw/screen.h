#pragma once

#include "base/geometry.h"
#include "base/result.h"

#include <memory>
#include <string>

namespace qv
{

struct Bitmap;
class Node;
class Stage;
class Texture;

/// The window with its graphics context, or, in driven runs, a picture in its place.
/// Without a window the context is made when something is drawn first: runs without a picture need none.
class Screen
{
public:
    Screen(Size frame, bool window);
    ~Screen();

    /// Draws the running scene, if there is one, and shows it. Answers false when that was not needed: it
    /// looks as it did, or nobody can see the window.
    bool draw(Stage& stage);
    /// false: each frame is drawn, with all of its maps; to compare with.
    void keepPictures(bool keeps);
    /// false: as with a graphics card, also where there is none; for tests.
    void allowQuickWay(bool allowed);
    /// Draws into a bitmap, or a PNG file.
    Result<Bitmap> picture(Stage& stage);
    Result<void> savePicture(Stage& stage, const std::string& file);
    /// Draws a node alone, with all that is in it: upright and as large as the node, clear where it shows
    /// nothing. For Sprite::show(), writePng() and writeJpg().
    Result<Bitmap> pictureOf(Node& node);
    /// The same as large as the screen, with the node where it stands there.
    Result<Bitmap> pictureOnScreen(Node& node);

    /// Sends a texture to the graphics driver before it is drawn. Does nothing until something was drawn:
    /// runs without a picture pay for none.
    void prepare(const Texture& texture);
    /// The same for all that a hidden node will show, a little in each call. Whether it is all there by now.
    bool prepareWithin(Node& hidden);
    /// Pictures may have changed on the disk.
    void forgetFiles();
    /// Starts anew after the graphics driver lost what it had; textures go there again when they are drawn.
    void restart();

    /// Of the window, in the lists of the desktop.
    void setIcon(const Bitmap& picture);
    /// Hands the window's events to theInput(), theStage() and theEngine(). Nothing to do without a window.
    void takeEvents();

private:
    struct State;
    std::unique_ptr<State> state_;
};

Screen& theScreen();

} // namespace qv
