#pragma once

#include "base/value.h"

#include <string>
#include <string_view>

/// Texts of the current tables. Each is looked up anew, so a change of language shows at once.
/// A key is a number or a text. `params` maps the names of markers, such as "#value1#", to their values;
/// values are never searched for markers.
namespace qv::ConfigHelp
{

/// Empty when the key is missing. A text left untranslated in English comes with its key in front.
std::string getTipStr(const Value& id);
/// For the key fields of data rows: the key itself when it is missing or a number.
std::string getConfigText(const Value& key = {});
/// The key itself when it is missing. With `params` every "#" goes; a marker without a value leaves its name.
std::string getLangStr(const Value& key, const Value& params = {});
/// The key itself when it is missing. Markers without a value stay; values lose their percent signs.
std::string getAssistMsgStr(const Value& key, const Value& params = {});
/// For descriptions of skills: what stands before the first bracket goes, and that bracket becomes the
/// colour of skill names. The key itself when it is missing.
std::string getCurSkillLangStr(const Value& key, const Value& params = {});
/// Whether a text holds a character from U+0800 up, such as Chinese or full-width signs.
bool checkEnText(std::string_view text);

} // namespace qv::ConfigHelp
