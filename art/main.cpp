#include "art/maker.h"

#include <cstdio>
#include <exception>
#include <string_view>

int main(int argc, char** argv)
{
    const bool draft = argc == 3 && std::string_view(argv[2]) == "--draft";
    if (argc != 2 && !draft) {
        std::fprintf(stderr, "usage: art-maker OUTPUT_DIR [--draft]\n");
        return 2;
    }
    try {
        qv::makeArt(argv[1], draft);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "art-maker: %s\n", error.what());
        return 1;
    }
}
