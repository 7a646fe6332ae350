/*
 * Keeps shaped runs by face, direction and text, so that shaping is done again just for what is in
 * neither of two maps. New and reused runs go into `recent`; when it is full it takes the place of
 * `older`, whose entries are dropped.
 */
#include "engine/text/shape_cache.h"

#include "engine/text/face.h"

#include <string>
#include <unordered_map>

namespace qv
{

namespace
{

// Borrows the caller's text, so a lookup copies nothing. Faces are told apart by their address.
struct KeyView {
    const Face* face;
    bool rightToLeft;
    std::u32string_view text;
    bool operator==(const KeyView&) const = default;
};

// Owns its text, since an entry outlives the call. The conversion lets Hash and Equal treat both
// kinds of key alike.
struct OwnedKey {
    const Face* face;
    bool rightToLeft;
    std::u32string text;
    operator KeyView() const { return {face, rightToLeft, text}; }
};

struct Hash {
    using is_transparent = void;
    size_t operator()(const KeyView& key) const
    {
        return std::hash<std::u32string_view>()(key.text) ^ std::hash<const Face*>()(key.face) ^
               static_cast<size_t>(key.rightToLeft);
    }
};

struct Equal {
    using is_transparent = void;
    bool operator()(const KeyView& a, const KeyView& b) const { return a == b; }
};

using Runs = std::unordered_map<OwnedKey, std::shared_ptr<const ShapedRun>, Hash, Equal>;

/// Two generations: what nobody asked for while `recent` filled up goes.
constexpr size_t generationSize = 4000;

} // namespace

std::shared_ptr<const ShapedRun> shaped(const Face& face, std::u32string_view text, bool rightToLeft)
{
    static Runs recent, older;
    const KeyView key{&face, rightToLeft, text};
    if (const auto found = recent.find(key); found != recent.end())
        return found->second;

    std::shared_ptr<const ShapedRun> run;
    if (const auto found = older.find(key); found != older.end())
        run = found->second;
    else
        run = std::make_shared<ShapedRun>(face.shape(text, rightToLeft));
    // Each map holds up to 4000 runs, so 8000 at most. `run` shares ownership, so what was just
    // found in `older` survives its replacement.
    if (recent.size() >= generationSize) {
        older = std::move(recent);
        recent.clear();
    }
    recent.emplace(OwnedKey{&face, rightToLeft, std::u32string(text)}, run);
    return run;
}

} // namespace qv
