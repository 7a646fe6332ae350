/*
 * Feeds broken pictures, layouts, sound, text and a font to the engine and checks that it carries
 * on. A table pairs each input with the number of errors it has to log. One loop empties the
 * scene, runs the case under guard(), then adds a sprite from another picture and draws twice; the
 * colour of one pixel shows that drawing still works. The font stands apart, since its failure is
 * seen in the null that comes back.
 */
#include "engine/audio/audio.h"
#include "engine/audio/sound_card.h"
#include "engine/draw/sprite.h"
#include "engine/guard.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/face.h"
#include "engine/text/label.h"
#include "tests/drawing_fixture.h"

#include <cstdlib>
#include <zlib.h>

namespace qv
{

namespace
{

// Four bytes, the highest first: 13 becomes 0, 0, 0, 13. Higher bits of the number are lost.
std::string bigEndian(size_t number)
{
    std::string bytes;
    for (int shift = 24; shift >= 0; shift -= 8)
        bytes += static_cast<char>(number >> shift & 0xFF);
    return bytes;
}

/// A picture of 8 x 8 pixels whose data unpack to 200 MB.
std::string bomb()
{
    const std::string zeros(200'000'000, '\0');
    uLongf size = compressBound(zeros.size());
    std::string packed(size, '\0');
    // compress2() reads from size how much room there is and leaves there what it used, to which
    // the string is then cut. Level 1 is the quickest.
    REQUIRE(compress2(reinterpret_cast<Bytef*>(packed.data()), &size,
                      reinterpret_cast<const Bytef*>(zeros.data()), zeros.size(), 1) == Z_OK);
    packed.resize(size);
    const std::string unchecked(4, '\0'); // nobody compares the sums
    // Each chunk is its length, its name, its data and four bytes for the sum. The explicit length
    // of 5 keeps the zero bytes, at which a plain literal would end.
    return std::string("\x89PNG\r\n\x1a\n") + bigEndian(13) + "IHDR" + bigEndian(8) + bigEndian(8) +
           std::string("\x08\x06\0\0\0", 5) + unchecked + bigEndian(size) + "IDAT" + packed + unchecked +
           bigEndian(0) + "IEND" + unchecked;
}

std::string cutPicture(const std::filesystem::path& whole)
{
    const std::string bytes = *readFile(whole);
    return bytes.substr(0, bytes.size() / 2);
}

} // namespace

TEST_CASE_FIXTURE(Drawing, "broken input costs one error in the log, and the screen goes on")
{
    const auto showPicture = [&](const std::string& bytes) {
        write("broken.png", bytes);
        thePictures().reload();
        CHECK(thePictures().hold(scene(), "broken"));
        // Twice, because a second sprite of the same picture must not log the error again.
        for (int i = 0; i < 2; ++i)
            put(scene(), create<Sprite>("broken.png"), {20, 0});
    };
    const auto showLayout = [&](std::initializer_list<std::pair<const char*, std::string>> files) {
        for (const auto& [name, text] : files)
            CHECK(
                theFiles().write(std::string("updates/99.0.0/layout/quorvale/") + name + ".json", text).ok());
        theFiles().refresh();
        loadLayout("test").addTo(scene());
    };
    const std::tuple<const char*, std::function<void()>, size_t> cases[] = {
        {"a picture that was cut off", [&] { showPicture(cutPicture(folder_ / "sheet.png")); }, 1},
        {"a picture that unpacks to far more than its pixels", [&] { showPicture(bomb()); }, 1},
        {"pieces of a layout that contain each other",
         [&] {
             // Following the pieces leads from hen to egg and back to hen without end.
             showLayout({{"test", R"({"children": [{"use": "hen"}]})"},
                         {"pieces/hen", R"({"children": [{"use": "egg"}]})"},
                         {"pieces/egg", R"({"children": [{"use": "hen"}]})"}});
         },
         1},
        {"JSON nested 100,000 deep",
         [&] {
             showLayout({{"test", std::string(100'000, '[')}});
         },
         1},
        {"a sound that is none",
         [&] {
             write("sound/click.ogg", "OggS");
             setenv("SDL_AUDIODRIVER", "dummy", 1);
             Audio audio(theFiles(), SoundCard::open());
             audio.playEffect("quorvale_sd/sound/click.mp3");
         },
         1},
        // Players type and send it: a sign in its place says enough.
        {"invalid UTF-8",
         [&] {
             put(scene(), create<Label>("\xff\xc0\x80 \xed\xa0\x80", 10), {20, 0});
         },
         0},
    };
    for (const auto& [name, show, errors] : cases) {
        CAPTURE(name);
        scene().removeChildren();
        guard("click", show);
        put(scene(), create<Sprite>("flag.png"), {0, 0});
        // A second frame, so that an error logged anew with each drawing would be counted twice.
        draw();
        draw();
        CHECK(takeLoggedErrors().size() == errors);
        CHECK(at(2, 6) == blue);
    }

    write("none.ttf", "no font");
    CHECK(Face::open(folder_ / "none.ttf", 0) == nullptr); // its place is taken by the next one
}

} // namespace qv
