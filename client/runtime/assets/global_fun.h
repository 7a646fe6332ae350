#pragma once

#include "base/value.h"
#include "engine/scene/ref.h"

#include <span>
#include <string>
#include <string_view>

/// Sheets of pictures and animated layouts by the short names of data/assets.json. A sheet stays while one of
/// its holders does, or a picture of it is shown: a window that closes needs to release nothing.
namespace qv::GlobalFun
{

/// Pictures, figures and sounds lie below the first, layouts below the second.
inline constexpr std::string_view QUORVALE_PATH = "quorvale_sd/";
inline constexpr std::string_view QUORVALE_RES_PATH = "layout/quorvale/";

/// The names of all sheets, as a list.
const Value& fileContant();
/// A hot update may have brought other names.
void readRegistryAnew();

/// A sheet, or all sheets of a group; costs nothing the second time. A name that is not listed is a broken
/// promise; a listed sheet that has no pictures yet is noted in the log.
void load(NodeRef holder, std::string_view name);
/// The copy for the current language, in place of the holder's copy for another one.
void loadLang(NodeRef holder, std::string_view sheet);
/// A sheet that is not listed, by its name in the manifest: "animate/qv_dl".
void loadSpriteFrames(NodeRef holder, std::string_view sheet);

// For holders that stay, such as a scene. Each drops only this holder's own hold, if it has one.
void release(NodeRef holder, std::string_view sheet);
/// Of every language.
void releaseLang(NodeRef holder, std::string_view sheet);
void releaseFiles(NodeRef holder, std::string_view group);
void releasePlistFiles(NodeRef holder, std::string_view group, std::span<const std::string_view> members);
void removeSpriteFrames(NodeRef holder, std::string_view sheet);

/// For Layout::loadNode() and timelineOn(): layout("obtain", "anim_qv_coin"). A group is called like
/// its folder. A name that is not listed is a broken promise.
std::string layout(std::string_view group, std::string_view name);

} // namespace qv::GlobalFun
