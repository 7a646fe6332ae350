/*
 * Makes one sheet of pictures, or fetches it from the cache, and writes its files and its part of
 * the manifest. Writing first asks for a look noted under the maker's code and the picture names,
 * then for the sheet kept under that look. If either is missing, the drawings are made to work out
 * the look, and solids are rendered only when that look is unknown too. The drawn sheet is created
 * on first need and dropped after finishing.
 */
#include "art/page.h"

#include "art/cores.h"
#include "art/dye.h"
#include "art/replace_file.h"
#include "base/codec.h"
#include "base/text.h"

#include <sstream>

namespace qv
{

namespace
{

/// In the cache the lengths of its files and what the manifest says stand before the files.
std::optional<Sheet::Finished> findSheet(const Cache& cache, const std::string& look)
{
    // An empty look stands for "nothing noted" and ends up as no sheet, just like an entry missing
    // from the cache.
    const std::string bytes = look.empty() ? "" : cache.findFile(look);
    size_t at = bytes.find('\0');
    // Only the first zero byte separates, so the files behind it may contain zeros themselves.
    if (at == bytes.npos)
        return {};
    const auto head = parseJson(std::string_view(bytes).substr(0, at));
    if (!head)
        return {};
    Sheet::Finished sheet{{}, (*head)["pictures"]};
    ++at;
    for (const Value& length : (*head)["files"].items()) {
        // The files lie end to end, so they have to be cut in the order in which keepSheet wrote
        // their lengths.
        sheet.files.push_back(bytes.substr(at, static_cast<size_t>(length.toInt())));
        at += sheet.files.back().size();
    }
    return sheet;
}

void keepSheet(const Cache& cache, const std::string& look, const Sheet::Finished& sheet)
{
    Value lengths = Value::list();
    std::string files;
    for (const std::string& file : sheet.files) {
        lengths.push(static_cast<int64_t>(file.size()));
        files += file;
    }
    const Value head = Value::map({{"files", lengths}, {"pictures", sheet.pictures}});
    cache.keepFile(look, writeJson(head) + '\0' + files);
}

/// Those with many frames, and the battle's large ones, whose files would be thrice as large.
bool hasFewColors(const std::string& sheet)
{
    return sheet.starts_with("hs/") || sheet.starts_with("effect/") || sheet.starts_with("fight_bg/");
}

} // namespace

Page::Page(std::string name, const Book::Plan& plan, float scale, bool draft, const Cache& cache,
           const std::string& code)
    : name_(std::move(name)), plan_(&plan), scale_(scale), draft_(draft), cache_(&cache)
{
    // Scale and draft belong to the key because they change the pixels. Without a code the key
    // stays empty, which switches off both `recall` and `note`.
    if (!code.empty())
        key_ = concat(code, " ", name_, " ", scale, draft ? " draft " : " ");
}

std::string Page::recall(const std::string& word) const
{
    return key_.empty() ? "" : cache_->findFile(key_ + word);
}

void Page::note(const std::string& word, const std::string& text) const
{
    if (!key_.empty())
        cache_->keepFile(key_ + word, text);
}

Sheet& Page::drawnSheet()
{
    // Drawn once and shared by drawnNames and makeOrFind, so asking for the names first costs no
    // second drawing.
    if (!sheet_) {
        sheet_.emplace(scale_);
        for (const auto& draw : plan_->drawn)
            draw(*sheet_);
    }
    return *sheet_;
}

std::set<std::string> Page::drawnNames()
{
    std::set<std::string> names;
    std::istringstream noted(recall("drawn"));
    for (std::string name; std::getline(noted, name);)
        names.insert(name);
    // An empty set may mean that nothing was noted, so it leads to drawing.
    if (!names.empty())
        return names;

    names = drawnSheet().names();
    std::string lines;
    for (const std::string& name : names)
        lines += name + "\n";
    note("drawn", lines);
    return names;
}

/// Drawings must be drawn to tell their look; solids tell it before they are rendered.
Sheet::Finished Page::makeOrFind(std::string& look)
{
    struct Entry {
        std::string name;
        const Recipe* recipe;
        std::string fingerprint;
        std::optional<Rendering> made;
    };
    std::vector<Entry> entries;
    for (const auto& [picture, recipe] : plan_->recipes)
        entries.push_back({picture, &recipe});
    // The work may run on several cores at once, so it should change nothing but its own entry.
    const auto forEntries = [&](const std::function<void(Entry&)>& work) {
        onAllCores(static_cast<int>(entries.size()), [&](int i) { work(entries[static_cast<size_t>(i)]); });
    };
    // This is the kept sheet itself, so the recipes' pictures join the drawn ones. `write` resets
    // it afterwards, and a later drawnNames starts from a fresh one.
    Sheet& sheet = drawnSheet();
    const Dye dye = dyeOf(name_);
    const auto makeAndAdd = [&](bool solids) {
        // An empty fingerprint marks a drawing, a filled one a solid.
        const auto isMeant = [&](const Entry& entry) { return entry.fingerprint.empty() != solids; };
        forEntries([&](Entry& entry) {
            if (!isMeant(entry))
                return;
            entry.made = entry.recipe->make(scale_, draft_, *cache_);
            dye.apply(entry.made->drawing);
        });
        // Adding happens in a plain loop after the parallel work, since all entries share the
        // sheet; this also keeps the plan's order.
        for (Entry& entry : entries)
            if (isMeant(entry))
                sheet.add(entry.name, std::move(entry.made->drawing), entry.made->anchor);
    };

    // The order matters: `isMeant` reads the fingerprints, and the sheet's own fingerprint below
    // must already cover the drawings.
    forEntries([&](Entry& entry) { entry.fingerprint = entry.recipe->fingerprint(scale_, draft_); });
    makeAndAdd(false);
    const bool fewColors = hasFewColors(name_);
    // Whatever changes the finished files has to enter the look, or an outdated sheet would be
    // found. Drawings count through the sheet's fingerprint, solids through their names and
    // fingerprints.
    look = concat(QV_PACKER, " ", scale_, fewColors ? " few " : " ", sheet.fingerprint(), dye.fingerprint());
    for (const Entry& entry : entries)
        look += entry.name + entry.fingerprint;
    look = sha256Hex(look);
    // A hit here saves rendering the solids.
    if (auto known = findSheet(*cache_, look))
        return std::move(*known);

    makeAndAdd(true);
    Sheet::Finished finished = sheet.finish(fewColors);
    keepSheet(*cache_, look, finished);
    return finished;
}

Sheet::Finished Page::finished()
{
    // The names of the recipes' pictures are part of the word, so a plan with other pictures does
    // not find this note.
    std::string names = "with";
    for (const auto& [picture, recipe] : plan_->recipes)
        names += " " + picture;
    std::string look = recall(names);
    if (auto known = findSheet(*cache_, look))
        return std::move(*known);
    Sheet::Finished made = makeOrFind(look);
    // Also noted when the sheet was found by its look, so that the next run with this code takes
    // the short way.
    note(names, look);
    return made;
}

void Page::write(const std::string& folder)
{
    const Sheet::Finished made = finished();
    sheet_.reset(); // its pixels are no longer needed
    // A running game reads a draft's file long after its manifest, so no better one takes its place.
    const auto path = std::filesystem::path(draft_ ? "draft/" + name_ : name_).replace_extension();
    Value files = Value::list();
    for (const std::string& bytes : made.files) {
        // The first file has no number, the next ones get "-2", "-3" and so on. The ending follows
        // the bytes: FF D8 opens a JPEG.
        const std::string file =
            concat(path.generic_string(), files.size() > 0 ? concat("-", files.size() + 1) : "",
                   bytes.starts_with("\xff\xd8") ? ".jpg" : ".png");
        replaceFile(std::filesystem::path(folder) / file, bytes);
        files.push(file);
    }
    // A single file is given as plain text, several as a list, so readers of the manifest must
    // accept both.
    description_ = Value::map({{"file", files.size() == 1 ? Value(files[0]) : files},
                               {"scale", scale_},
                               {"pictures", made.pictures}});
    if (plan_->coarse)
        description_.set("coarse", true);
}

} // namespace qv
