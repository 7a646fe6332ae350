/*
 * Lists the game's sounds as buttons in a scrolling grid; a tap plays one. The names are a fixed
 * list of music followed by what else the manifest holds, and the list view asks for boxes and
 * fills them by index. That index alone decides whether a name is treated as music, so music has
 * to stay in front.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/screen/click.h"
#include "engine/audio/audio.h"
#include "engine/store/files.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/theme.h"

namespace qv
{

namespace
{

/// Loud, whatever the player's settings say. Music stops when it is asked for again.
void play(const std::string& name, bool isMusic)
{
    // The same path serves for playing and for comparing with the current music, so a tap on the
    // running piece pauses it and a tap on another one switches.
    const std::string file = concat("quorvale_sd/sound/", name, ".mp3");
    if (!isMusic)
        theAudio().playEffect(file);
    else if (theAudio().music() == file)
        theAudio().pauseMusic();
    else
        theAudio().playMusic(file);
}

} // namespace

/// A button for each sound, music first.
std::unique_ptr<Node> soundsPage(Size size)
{
    const std::vector<std::string> music{"home",      "captured",        "fight",
                                         "interlude", "loading/loading", "guide/guide_welcome"};
    std::vector<std::string> names = music;
    const Value manifest = parseJson(theFiles().read("quorvale_sd/manifest").valueOr("")).valueOr({});
    // Music that the manifest lists as well is passed over, so it does not appear a second time as
    // an effect.
    for (const Value& sound : manifest["sounds"].items())
        if (std::find(music.begin(), music.end(), sound.toText()) == music.end())
            names.push_back(sound.toText());

    auto page = std::make_unique<Node>();
    page->setSize(size);
    auto& list =
        page->add(std::make_unique<ListView>(ScrollWays::Vertical, Size{size.width - 40, size.height}));
    list.setName("sounds");
    list.setPosition(page->area().center());
    // The fraction is dropped: 1280 / 310 gives 4 columns, each (1280 - 40) / 4 = 310 wide. The
    // page must be at least 310 wide, or there would be no column to divide by.
    const int columns = static_cast<int>(size.width / 310);
    const float width = list.width() / static_cast<float>(columns);
    list.setColumns(columns);
    // The functions are called after this one has returned, so they hold copies of the names and
    // sizes.
    list.setRows({.make =
                      [=](int) {
                          auto box = std::make_unique<Node>();
                          // The same 62 is returned by `length` below; change both together.
                          box->setSize(width, 62);
                          return box;
                      },
                  .fill =
                      [=](Node& box, int index) {
                          const std::string& name = names[static_cast<size_t>(index)];
                          const bool isMusic = static_cast<size_t>(index) < music.size();
                          // A box can be filled again for another index, so the old button has to
                          // go first.
                          box.removeChildren();
                          // The caption drops the folder: "loading/loading" shows as "loading".
                          // Without a slash, rfind returns npos, and adding 1 wraps to 0, which
                          // keeps the whole name.
                          auto& button = box.add(std::make_unique<Button>(
                              isMusic ? "common_btn_new_single_3.png" : "common_btn_new_single_4.png",
                              name.substr(name.rfind('/') + 1)));
                          button.title().apply(theTheme().text("button"));
                          button.title().setFontSize(18);
                          button.setName("code_name");
                          button.setSize(width - 12, 52);
                          button.setPosition(box.area().center());
                          // `name` is a reference, but capturing by copy stores the string itself,
                          // so the button keeps its own.
                          addClickEventListenerAndMoveCancel(button, [=](Node&) { play(name, isMusic); },
                                                             {.soundName = ""});
                      },
                  .length = [](int) { return 62.0f; }},
                 static_cast<int>(names.size()));
    return page;
}

} // namespace qv
