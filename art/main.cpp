#include "art/maker.h"
#include "art/show.h"

#include <cstdio>
#include <stdexcept>
#include <string>
#include <vector>

int main(int argc, char** argv)
{
    std::vector<std::string> arguments(argv + 1, argv + argc);
    const bool draft = std::erase(arguments, "--draft") > 0;
    const bool show = arguments.size() == 3 && arguments[0] == "--show";
    if (!show && arguments.size() != 1) {
        std::fprintf(stderr, "usage: art-maker OUTPUT_DIR [--draft]\n"
                             "       art-maker --show WORD FILE.png [--draft]\n");
        return 2;
    }
    try {
        if (!show)
            qv::makeArt(arguments[0], draft);
        else if (!qv::showArt(arguments[1], arguments[2], draft))
            throw std::runtime_error("no picture is called " + arguments[1]);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "art-maker: %s\n", error.what());
        return 1;
    }
}
