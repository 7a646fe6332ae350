/*
 * Picks one of four jobs from the command line: make all art, list names, show one picture or
 * record sounds. Options are taken out first; then the number of remaining arguments and the first
 * of them decide. A wrong number ends with 2, and an exception from a job is printed and ends with
 * 1.
 */
#include "art/maker.h"
#include "art/replace_file.h"
#include "art/show.h"
#include "art/sound/studio.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <string>
#include <vector>

#include <unistd.h>

int main(int argc, char** argv)
{
    std::vector<std::string> arguments(argv + 1, argv + argc);
    // Erased wherever it stands, so the checks below can rely on positions. If both options are
    // given, draft wins.
    const bool draft = std::erase(arguments, "--draft") > 0;
    const bool first = std::erase(arguments, "--first") > 0;
    const auto quality = draft ? qv::Quality::Draft : first ? qv::Quality::FirstScreens : qv::Quality::Full;
    const bool show = arguments.size() == 3 && arguments[0] == "--show";
    const bool record = arguments.size() == 3 && arguments[0] == "--record";
    const bool list = arguments.size() == 2 && arguments[0] == "--names";
    if (arguments.size() != 2 && arguments.size() != 3) {
        std::fprintf(stderr, "usage: art-maker OUTPUT_DIR CACHE_DIR [FINGERPRINT_FILE] [--draft | --first]\n"
                             "       art-maker --names FILE\n"
                             "       art-maker --show WORD FILE.png [--draft]\n"
                             "       art-maker --record WORD FOLDER\n");
        return 2;
    }
    // Stays empty when stderr is no terminal; makeArt checks for that.
    std::function<void(int, int)> tell;
    if (isatty(STDERR_FILENO))
        tell = [](int done, int all) {
            std::fprintf(stderr, "\rMaking pictures %d/%d%s", done, all, done == all ? "\n" : "");
        };
    try {
        // Called only for makeArt, as the third argument of the other jobs is where they write.
        const auto code = [&] { return arguments.size() == 3 ? qv::bytesOfFile(arguments[2]) : ""; };
        // `--names FILE` has as many arguments as a plain run, so it must be caught before the
        // makeArt branch.
        if (list)
            qv::replaceFile(std::filesystem::absolute(arguments[1]), qv::wholeBook().names());
        else if (record)
            qv::recordSounds(qv::wholeBook(), arguments[1], arguments[2]);
        else if (!show)
            qv::makeArt(qv::wholeBook(), {arguments[0], arguments[1], quality, tell, code()});
        else if (!qv::showArt(arguments[1], arguments[2], draft))
            throw std::runtime_error("no picture is called " + arguments[1]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "art-maker: %s\n", error.what());
        return 1;
    }
}
