/*
 * Turns the short names of res/assets.json into holds on picture sheets that belong to a node, and
 * into paths of layouts. The list is read at first use and kept in the session until
 * readRegistryAnew() empties it. Loading ends in loadSpriteFrames() and releasing in
 * removeSpriteFrames(), which both do nothing without a holder. For language sheets the node also
 * remembers which copy it got.
 */
#include "client/runtime/assets/global_fun.h"

#include "base/text.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "engine/draw/pictures.h"
#include "engine/scene/node.h"
#include "engine/store/files.h"

#include <algorithm>
#include <map>

namespace qv::GlobalFun
{

namespace
{

struct Registry {
    Value content;
};

// The reference points into the kept content, so it must not be held across readRegistryAnew().
const Value& registry(std::string_view part)
{
    Value& content = session().get<Registry>().content;
    if (content.isNone()) {
        constexpr std::string_view name = "res/assets.json";
        const Result<std::string> text = theFiles().read(name);
        const Result<Value> read = text ? parseJson(*text) : Result<Value>(text.failure());
        // A failed read and a failed parse end here alike. content is still empty then, so the
        // next call tries again.
        if (!read)
            throw BrokenPromise(concat(name, ": ", read.error()));
        content = *read;
    }
    return content[part];
}

bool lists(const Value& names, std::string_view name)
{
    return std::ranges::any_of(names.items(), [name](const Value& each) { return each.textView() == name; });
}

void ensureListed(bool listed, std::string_view name)
{
    if (!listed)
        throw BrokenPromise(formatText("路径为%s的文件不存在，请查证！", name));
}

/// The sheets that a node has loaded by loadLang(), each with the copy that it got.
struct LanguageCopies {
    // std::less<> allows a lookup by string_view without building a string.
    std::map<std::string, std::string, std::less<>> bySheet;
};

} // namespace

void readRegistryAnew() { session().get<Registry>().content = {}; }

const Value& fileContant() { return registry("sheets"); }

// A group goes before a sheet of the same name, and its members are loaded as "group/member". An
// empty group is not an error: it loads nothing.
void load(NodeRef holder, std::string_view name)
{
    const Value& group = registry("groups")[name];
    for (const Value& member : group.items())
        loadSpriteFrames(holder, concat(name, "/", member));
    if (!group.isNone())
        return;
    ensureListed(lists(fileContant(), name), name);
    loadSpriteFrames(holder, name);
}

void loadLang(NodeRef holder, std::string_view sheet)
{
    // Comes before the check of the holder, so that a wrong name is an error even without one.
    ensureListed(lists(fileContant(), sheet), sheet);
    if (!holder)
        return;
    // All copies call their pictures alike, and the one asked for last counts: so it is asked for anew.
    const std::string copy = LANG_PATH(sheet);
    // Keeps the copy loaded while the holder lets go of it. Without this, asking again for the
    // same language could drop the sheet and load it a second time.
    const auto meanwhile = thePictures().hold(copy);
    // Has to come before the new entry is written, since it finds the old copy through that entry.
    releaseLang(holder, sheet);
    loadSpriteFrames(holder, copy);
    holder->data<LanguageCopies>().bySheet[std::string(sheet)] = copy;
}

void loadSpriteFrames(NodeRef holder, std::string_view sheet)
{
    if (holder)
        thePictures().hold(*holder, sheet);
}

void release(NodeRef holder, std::string_view sheet)
{
    if (lists(fileContant(), sheet))
        removeSpriteFrames(holder, sheet);
}

// Goes by the remembered copy, not by LANG_PATH(), because the language may have changed since it
// was loaded.
void releaseLang(NodeRef holder, std::string_view sheet)
{
    if (!holder)
        return;
    const auto& copies = holder->data<LanguageCopies>().bySheet;
    if (const auto copy = copies.find(sheet); copy != copies.end())
        removeSpriteFrames(holder, copy->second);
}

void releaseFiles(NodeRef holder, std::string_view group)
{
    for (const Value& member : registry("groups")[group].items())
        removeSpriteFrames(holder, concat(group, "/", member));
}

// Members that the group does not list are skipped without an error.
void releasePlistFiles(NodeRef holder, std::string_view group, std::span<const std::string_view> members)
{
    for (const std::string_view member : members)
        if (lists(registry("groups")[group], member))
            removeSpriteFrames(holder, concat(group, "/", member));
}

void removeSpriteFrames(NodeRef holder, std::string_view sheet)
{
    if (holder)
        thePictures().release(*holder, sheet);
}

std::string layout(std::string_view group, std::string_view name)
{
    const auto& folders = registry("layouts").entries();
    const auto folder = std::ranges::find_if(folders, [&](const Value::Entry& each) {
        // A folder matches by its whole name or by its end after a slash: "festival" finds
        // "activity_festival/festival", but "val" does not. It must also list the name, so folders
        // that end alike are told apart by their content.
        return (each.key == group || each.key.ends_with(concat("/", group))) && lists(each.value, name);
    });
    // Must stay before the next line, which reads through folder.
    ensureListed(folder != folders.end(), concat(group, "/", name));
    return concat(folder->key, "/", name);
}

} // namespace qv::GlobalFun
