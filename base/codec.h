#pragma once

#include "base/result.h"

#include <string>
#include <string_view>

namespace qv
{

std::string base64Encode(std::string_view bytes);
Result<std::string> base64Decode(std::string_view text);

/// Form encoding: letters, digits and "-_.*" stay, a blank becomes "+", every other byte "%XX".
std::string urlEncode(std::string_view text);
std::string urlDecode(std::string_view text);

/// One whole zlib stream. Inflating fails when more than `largest` bytes would come of it.
std::string zlibDeflate(std::string_view bytes);
Result<std::string> zlibInflate(std::string_view stream, size_t largest);

std::string md5Hex(std::string_view bytes);
std::string sha256Hex(std::string_view bytes);

/// XXTEA as both ends of the command channel speak it: key padded with zeros to 16 bytes,
/// length word appended to the plain text, little-endian words.
std::string xxteaEncrypt(std::string_view plain, std::string_view key);
Result<std::string> xxteaDecrypt(std::string_view cipher, std::string_view key);

} // namespace qv
