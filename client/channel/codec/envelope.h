#pragma once

#include "base/value.h"

#include <string>
#include <string_view>

namespace qv
{

/// One command on its way to the game server.
struct CommandRequest {
    std::string uid;     // empty before the login, like the key
    std::string authKey; // of the login
    int code = 0;
    Value data; // nothing: the command has none
    std::string language;
    std::string version; // of the client; travels with the login command only
};

/// The body of an HTTP request: a form with the command enciphered, and the language in the clear.
std::string encodeRequest(const CommandRequest& request, std::string_view key);
Result<CommandRequest> decodeRequest(std::string_view body, std::string_view key);

/// The answer is a map: result, msg, servertime, updateData, baseData, each only when there is one.
std::string encodeAnswer(const Value& answer, std::string_view key);
Result<Value> decodeAnswer(std::string_view body, std::string_view key);

} // namespace qv
