#include "client/kit/icons/player_head.h"

#include "base/text.h"
#include "client/runtime/device/device_files.h"
#include "client/runtime/events/callback.h"
#include "client/runtime/screen/display.h"
#include "engine/draw/bitmap.h"
#include "engine/net/http_client.h"
#include "engine/store/files.h"

#include <algorithm>

namespace qv
{

namespace
{

// Address, id and picture all come from another player.
constexpr size_t longestId = 32, mostBytes = 1 << 20;
constexpr int largestHead = 1024, mostTries = 3;

bool canNameFile(std::string_view uid)
{
    const auto isHarmless = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '-';
    };
    return !uid.empty() && uid.size() <= longestId && std::ranges::all_of(uid, isHarmless);
}

std::filesystem::path fileOf(const std::string& uid) { return theFiles().roots().home / (uid + ".png"); }

bool isHead(const std::filesystem::path& file)
{
    const Result<Bitmap> bitmap = readBitmap(file);
    return bitmap && std::max(bitmap->width, bitmap->height) <= largestHead;
}

/// Only what is a picture gets the name of a head.
bool keep(const std::string& uid, std::string_view bytes)
{
    const std::filesystem::path trial = fileOf(uid + ".new");
    std::error_code failed;
    const bool isGood = writeFile(trial, bytes) && isHead(trial);
    if (isGood)
        std::filesystem::rename(trial, fileOf(uid), failed);
    else
        std::filesystem::remove(trial, failed);
    return isGood && !failed;
}

void downloadHeadIcon(const Ref<PlayerHead>& head, const std::string& url, const std::string& uid,
                      int triesLeft)
{
    const Callback<const HttpAnswer&> arrived = withSession([=](const HttpAnswer& answer) {
        if (!answer.good())
            return;
        if (keep(uid, answer.body)) {
            recordCachePlayerHead(uid);
            if (head && head->uid == uid)
                head->setHeadWithFile(fileOf(uid));
        } else if (triesLeft > 1) {
            downloadHeadIcon(head, url, uid, triesLeft - 1);
        }
    });
    theHttpClient().send({.url = url, .post = false, .largestBody = mostBytes}, arrived);
}

} // namespace

PlayerHead::PlayerHead(std::string_view icon, Size size)
{
    if (!icon.starts_with("head") || !showFromAnySheet(*this, concat(icon, ".png")))
        showFromAnySheet(*this, "head0.png");
    if (size != Size())
        setSize(size);
}

std::optional<std::filesystem::path> PlayerHead::getHeadImgPath()
{
    if (!readWebAddress(img_url) || !canNameFile(uid))
        return {};
    const std::filesystem::path file = fileOf(uid);
    if (!file_exists(file))
        downloadHeadIcon(this, img_url, uid, mostTries);
    else if (isHead(file))
        return file;
    else
        theFiles().removeFromHome(file.filename().string());
    return {};
}

void PlayerHead::setHeadWithFile(const std::filesystem::path& file)
{
    if (const Result<Bitmap> bitmap = readBitmap(file))
        show(makePicture(*bitmap), true);
}

} // namespace qv
