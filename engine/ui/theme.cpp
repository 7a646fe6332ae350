/*
 * Turns a parsed description into named text styles and panel looks, and answers lookups by name.
 * Loading runs both groups through one template with a reader for the kind; a reader stops at the
 * first key it cannot use and hands that key back as the error, which is logged while the entry is
 * dropped. Lookups fall back to "default" and note the missing name in a set that texts and panels
 * share.
 */
#include "engine/ui/theme.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/draw/pictures.h"
#include "engine/store/files.h"
#include "engine/ui/read_value.h"

namespace qv
{

namespace
{

// A key that is not in the chain fails the whole style, just as a bad value does, so a misspelt
// key cannot pass unnoticed.
Result<TextStyle> readTextStyle(const Value& description)
{
    TextStyle style;
    for (const auto& [key, value] : description.entries()) {
        const bool read = key == "font"           ? readValue(value, style.font)
                          : key == "size"         ? readValue(value, style.size)
                          : key == "color"        ? readValue(value, style.color)
                          : key == "outlineColor" ? readValue(value, style.outlineColor)
                          : key == "outlineWidth" ? readValue(value, style.outlineWidth)
                          : key == "shadowColor"  ? readValue(value, style.shadowColor)
                          : key == "shadowOffset" ? readValue(value, style.shadowOffset)
                          : key == "shadowBlur"   ? readValue(value, style.shadowBlur)
                          : key == "lineSpacing"  ? readValue(value, style.lineSpacing)
                                                  : false;
        if (!read)
            return fail(key);
    }
    return style;
}

bool readFit(const Value& from, PanelLook::Fit& to)
{
    using Fit = PanelLook::Fit;
    // Stretch has no name here: a layer gets it by leaving "fit" out.
    for (const auto& [name, fit] : {std::pair{"tile", Fit::Tile}, {"left", Fit::Left}, {"right", Fit::Right}})
        if (from.textView() == name) {
            to = fit;
            return true;
        }
    return false;
}

Result<PanelLook> readPanelLook(const Value& description)
{
    PanelLook look;
    for (const Value& entry : description["layers"].items()) {
        // The reference holds for this turn only, since the next emplace_back may move the layers.
        PanelLook::Layer& layer = look.layers.emplace_back();
        for (const auto& [key, value] : entry.entries()) {
            const bool read = key == "picture"  ? readValue(value, layer.picture)
                              : key == "fit"    ? readFit(value, layer.fit)
                              : key == "margin" ? readValue(value, layer.margin)
                                                : false;
            if (!read)
                return fail(key);
        }
        if (layer.picture.empty())
            return fail("picture");
    }
    if (look.layers.empty())
        return fail("layers");
    if (description.has("padding") && !readValue(description["padding"], look.padding))
        return fail("padding");
    return look;
}

template <class Look>
void readAll(const Value& descriptions, std::map<std::string, Look, std::less<>>& to,
             Result<Look> (*read)(const Value&))
{
    to.clear();
    for (const auto& [name, description] : descriptions.entries()) {
        if (Result<Look> look = read(description))
            to.insert_or_assign(name, std::move(*look));
        else
            logError(concat("theme: bad \"", look.error(), "\" of ", name));
    }
}

// The answer refers into the map, so it lasts until the next load clears that map. Without a
// "default" it is a default-constructed look, one static object for the type.
template <class Look>
const Look& findOrDefault(const std::map<std::string, Look, std::less<>>& looks, std::string_view name,
                          std::set<std::string, std::less<>>& unknown)
{
    auto found = looks.find(name);
    if (found != looks.end())
        return found->second;
    // emplace reports true for a new name alone, so a lookup that is repeated logs once. The same
    // name missing among texts and then among panels is logged once too.
    if (unknown.emplace(name).second)
        logError(concat("theme: nothing is called ", name));
    found = looks.find("default");
    static const Look nothing;
    return found != looks.end() ? found->second : nothing;
}

} // namespace

const TextStyle& Theme::text(std::string_view name) const { return findOrDefault(texts_, name, unknown_); }

bool Theme::hasText(std::string_view name) const { return texts_.contains(name); }

const PanelLook& Theme::panel(std::string_view name) const { return findOrDefault(panels_, name, unknown_); }

bool Theme::hasPanel(std::string_view name) const { return panels_.contains(name); }

void Theme::load(const Value& description)
{
    for (const Value& sheet : description["sheets"].items())
        thePictures().holdForever(sheet.textView());
    readAll(description["texts"], texts_, readTextStyle);
    readAll(description["panels"], panels_, readPanelLook);
    // A name reported before the load is reported again if it is still missing.
    unknown_.clear();
}

Theme readTheme()
{
    Theme theme;
    const Result<std::string> text = theFiles().read("layout/quorvale/theme");
    // A failed read is carried over as a failed Result<Value>, so one branch below reports both
    // kinds of failure. The theme then stays empty.
    const Result<Value> description = text ? parseJson(*text) : Result<Value>(text.failure());
    if (description)
        theme.load(*description);
    else
        logError(concat("there is no theme: ", description.error()));
    return theme;
}

} // namespace qv
