/*
 * Makes each chosen sound as a job of its own: from the cache if it is there, otherwise by playing
 * it into a fresh take, encoding that and keeping the result; either way the file is written.
 */
#include "art/sound/studio.h"

#include "art/cores.h"
#include "art/replace_file.h"
#include "art/sound/ogg.h"
#include "art/sound/take.h"
#include "base/text.h"

namespace qv
{

std::vector<std::string> recordSounds(const Book& book, const std::string& word, const std::string& folder,
                                      const Cache& cache)
{
    // Complete before the jobs start, since they index into it. An empty `word` matches every
    // name.
    std::vector<std::string> names;
    for (const auto& [name, play] : book.sounds())
        if (name.find(word) != name.npos)
            names.push_back(name);
    onAllCores(static_cast<int>(names.size()), [&](int i) {
        const std::string& name = names[static_cast<size_t>(i)];
        const std::string key = concat(QV_SOUNDS, " ", name);
        std::string sound = cache.findFile(key);
        if (sound.empty()) {
            Take take;
            book.sounds().at(name)(take);
            sound = oggOf(take.finish());
            cache.keepFile(key, sound);
        }
        replaceFile(concat(folder, "/", name, ".ogg"), sound);
    });
    return names;
}

} // namespace qv
