/*
 * Reads layout descriptions and resolves what they leave open, in two stages. The first replaces
 * each `use` by its piece, recursively, and depends on files alone, so its result is kept per
 * file. The second lays the rules for a narrow or wide screen over that result and is done afresh
 * for each call, since the screen may change. Both stages change nodes through one search by name,
 * and both hand a failure up with the path of the node that it concerns.
 */
#include "engine/layout/pieces.h"

#include "base/text.h"
#include "engine/layout/description.h"
#include "engine/layout/prepare_layout.h"
#include "engine/layout/target.h"
#include "engine/store/files.h"

#include <algorithm>
#include <array>
#include <functional>
#include <vector>

namespace qv
{

namespace
{

// Aspects of the screen: up to the first one it is narrow, above the second one wide.
constexpr float narrowUpTo = 1.55f, wideAbove = 2;

/// Hands the node at `path` ("btn_sure", "btn_sure/ttf", or nothing for the node itself) to `change`.
/// False when there is none.
bool edit(Value& node, std::string_view path, const std::function<void(Value&)>& change);

bool editBelow(Value& node, std::string_view path, const std::function<void(Value&)>& change)
{
    // The search works on a list of its own, so a changed child reaches the node only when the
    // list is set again. The first match ends the search.
    Value::Items children = node["children"].items();
    for (Value& child : children)
        if (edit(child, path, change)) {
            node.set("children", Value::list(std::move(children)));
            return true;
        }
    return false;
}

bool edit(Value& node, std::string_view path, const std::function<void(Value&)>& change)
{
    // A node with another name is passed through with the whole path; one that matches uses up the
    // first part. For "btn_sure/ttf" the search goes down to "btn_sure" at any depth, then looks
    // for "ttf" at any depth below it.
    const size_t slash = path.find('/');
    if (!path.empty() && node["name"].textView() != path.substr(0, slash))
        return editBelow(node, path, change);
    if (slash != std::string_view::npos)
        return editBelow(node, path.substr(slash + 1), change);
    change(node);
    return true;
}

/// What stands beside `use`.
Result<void> layOver(Value& node, const Value::Entry& entry)
{
    const Target target(entry.key);
    const bool found = edit(node, target.path, [&](Value& changed) {
        // Sheets are added to those of the piece, and rules for a shape are merged one by one:
        // over a piece's "narrow" with "at" and "scale", a user's "narrow" with "at" replaces "at"
        // and leaves "scale". Other properties are replaced whole.
        if (target.property == "sheets" && changed.has("sheets")) { // the piece still needs its own
            Value sheets = changed["sheets"];
            for (const Value& sheet : entry.value.items())
                sheets.push(sheet);
            return changed.set("sheets", sheets);
        }
        if ((target.property != "narrow" && target.property != "wide") || !changed.has(target.property))
            return changed.set(target.property, entry.value);
        Value rules = changed[target.property];
        for (const Value::Entry& rule : entry.value.entries())
            rules.set(rule.key, rule.value);
        changed.set(target.property, rules);
    });
    return found ? Result<void>() : fail(entry.key + " changes a node that is not there");
}

/// `inside`: the pieces that this is a part of.
Result<Value> complete(const Value& written, const std::string& path, std::vector<std::string> inside);

Result<Value> readPiece(const std::string& name, const std::string& path, std::vector<std::string> inside)
{
    // `inside` is the chain from the outermost piece to this one, handed on by value. If A uses B
    // and B uses A, the chain is A, B when A comes up again, and the recursion ends here. Two uses
    // of A side by side have separate chains and are fine.
    if (std::find(inside.begin(), inside.end(), name) != inside.end())
        return fail("it contains itself");
    inside.push_back(name);
    const Result<Value> piece = theLayoutFiles().written("pieces/" + name);
    return piece ? complete(*piece, path, std::move(inside)) : piece;
}

Result<Value> complete(const Value& written, const std::string& path, std::vector<std::string> inside)
{
    if (!written.isMap())
        return fail(path + ": a node must be {...}");
    Value node = written;
    if (written.has("use")) {
        const std::string name = written["use"].toText();
        const auto failed = [&](const std::string& why) {
            return fail(concat(path, ": piece ", name, ": ", why));
        };
        Result<Value> piece = readPiece(name, path, inside);
        if (!piece)
            return failed(piece.error());
        node = std::move(*piece);
        // This comes before the user's own children are added, so keys such as "btn_sure.at" reach
        // the nodes of the piece and not those children.
        for (const Value::Entry& entry : written.entries())
            if (entry.key != "use" && entry.key != "children")
                if (const Result<void> done = layOver(node, entry); !done)
                    return failed(done.error());
    }
    // Those of the piece are complete already; its user's come on top of them.
    Value::Items children = written.has("use") ? node["children"].items() : Value::Items{};
    for (const Value& child : written["children"].items()) {
        // These children get the chain without the piece used here: they are written by its user,
        // so they may use the same piece again.
        Result<Value> added = complete(child, pathBelow(path, child), inside);
        if (!added)
            return added;
        children.push_back(std::move(*added));
    }
    if (!children.empty())
        node.set("children", Value::list(std::move(children)));
    return node;
}

/// Lays one rule of "narrow" or "wide" over the node. When the screen gets another shape, only places follow,
/// and they need a value to come back to.
Result<void> applyRule(Value& node, const Value::Entry& rule)
{
    constexpr std::array<std::string_view, 7> allowed{"at",    "size", "content", "anchor",
                                                      "scale", "area", "maxWidth"};
    const Target target(rule.key);
    if (std::find(allowed.begin(), allowed.end(), target.property) == allowed.end())
        return fail(rule.key + " is not about a place");
    // Stays false both when the node is not there and when it lacks the property, so either case
    // fails below.
    bool hadValue = false;
    edit(node, target.path, [&](Value& changed) {
        hadValue = changed.has(target.property);
        changed.set(target.property, rule.value);
    });
    return hadValue ? Result<void>() : fail(rule.key + " has no value for other screens");
}

Result<Value> forShape(const Value& complete, std::string_view shape, const std::string& path)
{
    Value node = complete;
    Value::Items children = complete["children"].items();
    for (Value& child : children) {
        Result<Value> fitting = forShape(child, shape, pathBelow(path, child));
        if (!fitting)
            return fitting;
        child = std::move(*fitting);
    }
    if (!children.empty())
        node.set("children", Value::list(std::move(children)));
    // The children have had their own rules applied by now, so a rule further out wins: if a
    // child's "narrow" sets its scale to 0.8 and the parent's sets it to 0.9, the child gets 0.9.
    for (const Value::Entry& rule : complete[shape].entries())
        if (const Result<void> done = applyRule(node, rule); !done)
            return fail(concat(path, ": ", shape, ": ", done.error()));
    // The result holds for one shape; the rules live on in `complete` for the next call.
    node.erase("narrow");
    node.erase("wide");
    return node;
}

} // namespace

Result<Value> LayoutFiles::written(const std::string& file)
{
    if (const auto known = written_.find(file); known != written_.end())
        return known->second;
    const Result<std::string> text = theFiles().read("layout/quorvale/" + file);
    Result<Value> read = text ? parseJson(*text) : Result<Value>(text.failure());
    // A failure is not kept, so the next call tries the file again.
    if (read)
        written_.emplace(file, *read);
    return read;
}

Result<Value> LayoutFiles::complete(const std::string& file)
{
    if (const auto known = complete_.find(file); known != complete_.end())
        return known->second;
    Result<Value> read = written(file);
    if (read)
        read = withPieces(*read);
    if (read)
        complete_.emplace(file, *read);
    return read;
}

void prepareLayout(const std::string& file)
{
    // Fills the same store, under the same key, that loadLayout asks later.
    const Result<Value> read = theLayoutFiles().complete(file);
    ensure(read.ok(), concat("layout ", file, ": ", read.error()));
}

Result<Value> withPieces(const Value& written) { return complete(written, pathBelow({}, written), {}); }

Result<Value> forScreen(const Value& complete, Size screen)
{
    const float aspect = screen.width / screen.height;
    // 1024 x 768 has an aspect of about 1.33 and is narrow, 1280 x 720 with 1.78 is neither, and
    // 2340 x 1080 with 2.17 is wide. Exactly 2 is not wide yet.
    const std::string_view shape = aspect <= narrowUpTo ? "narrow" : aspect > wideAbove ? "wide" : "";
    return forShape(complete, shape, pathBelow({}, complete));
}

} // namespace qv
