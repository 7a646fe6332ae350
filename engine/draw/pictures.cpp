#include "engine/draw/pictures.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/manifest.h"
#include "engine/draw/screen.h"
#include "engine/draw/texture.h"
#include "engine/scene/node.h"
#include "engine/store/files.h"

#include <algorithm>
#include <map>
#include <set>

namespace qv
{

namespace
{

constexpr std::string_view pictureFolder = "quorvale_sd/";

/// Lives as long as somebody holds it or keeps one of its pictures.
struct Sheet {
    std::string name;
    std::vector<std::shared_ptr<const Texture>> textures; // one for each file
    // `State::find` hands out pointers to these entries. A map does not move them when others are
    // added.
    std::map<std::string, Picture, std::less<>> pictures;
};

using HeldSheet = std::shared_ptr<Sheet>;

/// What a node holds; ends with the node.
struct Holds {
    std::vector<HeldSheet> sheets;
};

std::vector<HeldSheet>::iterator findSheet(std::vector<HeldSheet>& sheets, std::string_view name)
{
    return std::find_if(sheets.begin(), sheets.end(),
                        [&](const HeldSheet& sheet) { return sheet->name == name; });
}

// Serves new sheets and, from `reload`, those already in use. Nothing is cleared before the
// description has proved readable, so a bad one leaves a sheet in use as it was.
bool fill(Sheet& sheet, const Value& description)
{
    Result<SheetDescription> read = readSheet(description);
    if (!read) {
        logError(concat("picture sheet ", sheet.name, ": ", read.error()));
        return false;
    }
    sheet.textures.clear();
    for (const std::string& name : read->files) {
        const std::string file = concat(pictureFolder, name);
        // A name that the file store does not find is passed to the texture as it stands.
        sheet.textures.push_back(
            std::make_shared<Texture>(theFiles().find(file).value_or(file),
                                      read->coarse ? Texture::Kind::Coarse : Texture::Kind::Color));
    }
    for (auto& [name, picture, file] : read->pictures) {
        // Without a width the picture is meant to be empty and gets no texture. For the others
        // `file` is an index into `textures`, which are in the order of `read->files`.
        if (picture.source.width > 0)
            picture.texture = sheet.textures[file];
        // Assigning keeps an existing entry at its address, so whoever got the picture before a
        // reload sees the new contents through the old pointer. Erasing entries here would leave
        // such pointers dangling.
        sheet.pictures.insert_or_assign(std::move(name), std::move(picture));
    }
    return true;
}

/// It is long, and stays as it was when the game starts anew within the program.
Result<Value> parseManifest(std::string text)
{
    static std::string last;
    static Value parsed;
    // Both statics change only after a successful parse. A text that fails leaves the last good
    // pair in place and is parsed again when it comes back.
    if (text != last) {
        Result<Value> read = parseJson(text);
        if (!read)
            return read;
        parsed = *std::move(read);
        last = std::move(text);
    }
    return parsed;
}

Picture makeStandIn()
{
    constexpr int side = 64, border = 3;
    constexpr uint8_t paper[] = {0xE6, 0xCC, 0x96, 0xFF}, rim[] = {0xA9, 0x82, 0x52, 0xFF};
    Bitmap bitmap{side, side, {}};
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Distance in pixels to the nearest edge: at x = 2, y = 30 it is min(2, 30, 61, 33) =
            // 2, which is below 3 and belongs to the rim; at x = 3 the paper begins.
            const int depth = std::min({x, y, side - 1 - x, side - 1 - y});
            const auto& tone = depth < border ? rim : paper;
            bitmap.bytes.insert(bitmap.bytes.end(), std::begin(tone), std::end(tone));
        }
    Picture picture = *makePicture(bitmap);
    picture.inset = {border, border, border, border};
    return picture;
}

} // namespace

Picture Picture::with(const Insets& own) const
{
    // Left and top are settled first, and right and bottom get what remains. With a width of 10, a
    // left inset of 8 and a right one of 5 become 8 and 2, so opposite insets cannot overlap.
    const float left = std::clamp(own.left, 0.0f, size.width), top = std::clamp(own.top, 0.0f, size.height);
    Picture other = *this;
    other.inset = {left, top, std::clamp(own.right, 0.0f, size.width - left),
                   std::clamp(own.bottom, 0.0f, size.height - top)};
    return other;
}

struct Pictures::State {
    Value manifest;
    bool manifestRead = false;
    std::vector<std::weak_ptr<Sheet>> sheets; // of pictures of the same name, that of the last one counts
    std::vector<HeldSheet> forever;
    std::shared_ptr<const Picture> standIn;
    // Sheet and picture names that the log has already mentioned, in one set. It outlasts
    // `reload`.
    std::set<std::string, std::less<>> noted;

    const Value& part(std::string_view kind)
    {
        if (!manifestRead) {
            // Set before the attempt, so a manifest that fails is reported once and not read again
            // at each question. `manifest` then stays empty until `reload` clears this flag.
            manifestRead = true;
            Result<std::string> text = theFiles().read(concat(pictureFolder, "manifest"));
            const Result<Value> read = text ? parseManifest(*std::move(text)) : Result<Value>(text.failure());
            if (!read)
                logError(concat("no made pictures: ", read.error()));
            else if (!(*read)["sheets"].isMap())
                logError("no made pictures: their manifest has no sheets");
            else
                manifest = *read;
        }
        return manifest[kind];
    }

    const Value& description(std::string_view sheet) { return part("sheets")[sheet]; }

    /// Loose pictures are sheets of the same name.
    bool hasLoose(std::string_view picture) { return description(picture)["pictures"].has(picture); }

    // Returns the living sheet of this name or makes one. The caller must keep the result: for a
    // new sheet it is the only owner.
    HeldSheet load(std::string_view name)
    {
        HeldSheet sheet;
        for (const std::weak_ptr<Sheet>& known : sheets)
            if (HeldSheet alive = known.lock(); alive && alive->name == name)
                sheet = std::move(alive);
        if (!sheet) {
            const Value& description = this->description(name);
            if (description.isNone()) {
                if (noted.emplace(name).second)
                    logInfo(concat("there is no picture sheet ", name));
                return nullptr;
            }
            sheet = std::make_shared<Sheet>();
            sheet->name = name;
            if (!fill(*sheet, description))
                return nullptr;
        }
        // Takes the sheet out of its old place, to be added again at the end, where `find` looks
        // first. Entries whose sheets have gone are swept out on the way.
        std::erase_if(sheets, [&](const std::weak_ptr<Sheet>& known) {
            const HeldSheet alive = known.lock();
            return !alive || alive == sheet;
        });
        sheets.push_back(sheet);
        return sheet;
    }

    /// An empty `sheetName`: in any sheet.
    std::shared_ptr<const Picture> find(std::string_view name, std::string_view sheetName = {}) const
    {
        for (auto known = sheets.rbegin(); known != sheets.rend(); ++known)
            if (const HeldSheet sheet = known->lock();
                sheet && (sheetName.empty() || sheet->name == sheetName)) {
                const auto found = sheet->pictures.find(name);
                // The pointer leads to the picture but shares ownership of the whole sheet, so
                // keeping one picture keeps its sheet and textures alive.
                if (found != sheet->pictures.end())
                    return {sheet, &found->second};
            }
        return nullptr;
    }

    /// Empty for a picture that was not made.
    std::string_view sheetOf(std::string_view picture)
    {
        // The first sheet in the manifest's order wins. The result points into the manifest, so it
        // must not be kept across a `reload`.
        for (const Value::Entry& sheet : part("sheets").entries())
            if (sheet.value["pictures"].has(picture))
                return sheet.key;
        return {};
    }

    void noteMissing(std::string_view picture)
    {
        if (!noted.emplace(picture).second)
            return;
        // This walk through the whole manifest comes after the check above, so a picture that is
        // missing in every frame costs it just once.
        if (const std::string_view sheet = sheetOf(picture); !sheet.empty())
            logError(concat("nobody holds the sheet ", sheet, " of the picture ", picture));
        else
            logInfo(concat("there is no picture ", picture));
    }
};

Pictures::Pictures() : state_(std::make_unique<State>()) {}
Pictures::~Pictures() = default;

bool Pictures::hold(Node& holder, std::string_view sheet)
{
    std::vector<HeldSheet>& held = holder.data<Holds>().sheets;
    // A node that already has the sheet returns here, without `load`, so the sheet does not move
    // ahead of others that have pictures of the same name.
    if (findSheet(held, sheet) != held.end())
        return true;
    if (HeldSheet loaded = state_->load(sheet)) {
        held.push_back(std::move(loaded));
        return true;
    }
    return false;
}

void Pictures::release(Node& holder, std::string_view sheet)
{
    std::vector<HeldSheet>& held = holder.data<Holds>().sheets;
    const auto found = findSheet(held, sheet);
    if (found != held.end())
        held.erase(found);
}

std::shared_ptr<const void> Pictures::hold(std::string_view sheet) { return state_->load(sheet); }

std::shared_ptr<const void> Pictures::holdSheetOf(std::string_view picture)
{
    const std::string_view sheet = state_->sheetOf(picture);
    return sheet.empty() ? nullptr : hold(sheet);
}

void Pictures::preload(Node& holder, std::vector<std::string> sheets, std::function<void()> done)
{
    if (sheets.empty()) {
        holder.after(0, std::move(done));
        return;
    }
    // Each step holds one sheet, prepares its textures and hands the rest of the list to the next
    // step. A sheet that cannot be held is skipped, and `done` still runs at the end. The list and
    // `done` are moved onwards, so each closure is good for one run.
    holder.after(0, [this, &holder, sheets = std::move(sheets), done = std::move(done)]() mutable {
        if (hold(holder, sheets.front()))
            for (const auto& texture :
                 findSheet(holder.data<Holds>().sheets, sheets.front())->get()->textures)
                theScreen().prepare(*texture);
        sheets.erase(sheets.begin());
        preload(holder, std::move(sheets), std::move(done));
    });
}

bool Pictures::holdForever(std::string_view sheet)
{
    HeldSheet loaded = state_->load(sheet);
    // The check keeps repeated calls from adding the same sheet twice.
    if (loaded && findSheet(state_->forever, sheet) == state_->forever.end())
        state_->forever.push_back(loaded);
    return loaded != nullptr;
}

bool Pictures::has(std::string_view picture) const
{
    // Loose pictures count although their sheet may not be loaded yet, because `get` loads it on
    // demand.
    return state_->find(picture) || state_->hasLoose(picture);
}

bool Pictures::exists(std::string_view picture) const
{
    return has(picture) || !state_->sheetOf(picture).empty();
}

std::shared_ptr<const Picture> Pictures::get(std::string_view picture)
{
    if (auto found = state_->find(picture))
        return found;
    // `loose` must live until the search below has returned, since `sheets` holds only weak
    // references and a new sheet would vanish before it could be found.
    const HeldSheet loose = state_->hasLoose(picture) ? state_->load(picture) : nullptr;
    if (auto found = loose ? state_->find(picture) : nullptr)
        return found;
    state_->noteMissing(picture);
    // Drawn at the first miss and shared by all later ones.
    if (!state_->standIn)
        state_->standIn = std::make_shared<Picture>(makeStandIn());
    return state_->standIn;
}

const Value& Pictures::numberFont(std::string_view name) { return state_->part("numbers")[name]; }

std::shared_ptr<const Picture> Pictures::get(std::string_view picture, std::string_view sheet)
{
    auto found = state_->find(picture, sheet);
    return found ? found : get(picture);
}

const Value& Pictures::figure(std::string_view name) { return state_->part("figures")[name]; }

void Pictures::reload()
{
    // Cached files go first, then the manifest, so that the `description` calls below read it
    // afresh. Sheets that the new manifest does not mention keep their contents.
    theScreen().forgetFiles();
    state_->manifestRead = false;
    state_->manifest = {};
    for (const std::weak_ptr<Sheet>& known : state_->sheets)
        if (const HeldSheet sheet = known.lock())
            if (const Value& description = state_->description(sheet->name); !description.isNone())
                fill(*sheet, description);
}

size_t Pictures::textureCount() const
{
    return static_cast<size_t>(
        std::count_if(state_->sheets.begin(), state_->sheets.end(),
                      [](const std::weak_ptr<Sheet>& sheet) { return !sheet.expired(); }));
}

// `source` counts pixels and `size` design units: a bitmap of 128 by 64 with 2 pixels per unit
// gives a picture of 64 by 32. `pixelsPerUnit` must not be 0, as it is a divisor.
std::shared_ptr<const Picture> makePicture(const Bitmap& bitmap, float pixelsPerUnit)
{
    auto texture = std::make_shared<Texture>(bitmap.width, bitmap.height, Texture::Kind::Color);
    texture->paint(0, 0, bitmap.width, bitmap.height, bitmap.bytes.data());
    auto picture = std::make_shared<Picture>();
    picture->texture = std::move(texture);
    picture->source = {0, 0, static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
    picture->size = Size{picture->source.width, picture->source.height} * (1 / pixelsPerUnit);
    picture->visible = {0, 0, picture->size.width, picture->size.height};
    return picture;
}

} // namespace qv
