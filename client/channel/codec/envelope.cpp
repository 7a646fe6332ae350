/*
 * Packs a command into the body of an HTTP request and an answer into enciphered text, and unpacks
 * both. Either way the value becomes JSON, then XXTEA cipher, then base64; decipher() takes the
 * same steps backwards. Both sides need the same key.
 */
#include "client/channel/codec/envelope.h"

#include "base/codec.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"

namespace qv
{

namespace
{

std::string encipher(const Value& value, std::string_view key)
{
    return base64Encode(xxteaEncrypt(writeJson(value), key));
}

// Stops at the first step that fails and hands its failure on, so a caller learns of bad base64, a
// failed decryption or broken JSON in the same way.
Result<Value> decipher(std::string_view text, std::string_view key)
{
    const Result<std::string> cipher = base64Decode(text);
    if (!cipher)
        return cipher.failure();
    const Result<std::string> json = xxteaDecrypt(*cipher, key);
    if (!json)
        return json.failure();
    return parseJson(*json);
}

} // namespace

std::string encodeRequest(const CommandRequest& request, std::string_view key)
{
    Value command = Value::map({{"action", request.code}});
    command.set("data", request.data);
    // The command is JSON text inside the JSON of the envelope.
    const Value envelope =
        Value::map({{"uid", request.uid}, {"auth_key", request.authKey}, {"commands", writeJson(command)}});
    // Base64 can hold +, / and =, which mean something else in a form, so they have to be escaped.
    std::string body = "parameter=" + urlEncode(encipher(envelope, key));
    body += "&language=" + request.language;
    if (request.code == ACT_LOGIN_CODE)
        body += "&version=" + request.version;
    return body;
}

Result<CommandRequest> decodeRequest(std::string_view body, std::string_view key)
{
    CommandRequest request;
    std::string parameter;
    // Split first and decoded after, so an escaped & inside a field does not cut it. The order of
    // fields is free, unknown ones are skipped, and of two alike the last counts.
    for (const std::string& field : split(body, '&')) {
        if (field.starts_with("parameter="))
            parameter = urlDecode(std::string_view(field).substr(10));
        else if (field.starts_with("language="))
            request.language = field.substr(9);
        else if (field.starts_with("version="))
            request.version = field.substr(8);
    }
    // Without a parameter field the text is empty here, and the request must be refused.
    const Result<Value> envelope = decipher(parameter, key);
    if (!envelope)
        return envelope.failure();
    // A second parse, because the command lies in the envelope as text.
    const Result<Value> command = parseJson((*envelope)["commands"].textView());
    if (!command)
        return command.failure();
    request.uid = (*envelope)["uid"].toText();
    request.authKey = (*envelope)["auth_key"].toText();
    request.code = static_cast<int>((*command)["action"].toInt());
    request.data = (*command)["data"];
    return request;
}

std::string encodeAnswer(const Value& answer, std::string_view key) { return encipher(answer, key); }

Result<Value> decodeAnswer(std::string_view body, std::string_view key) { return decipher(body, key); }

} // namespace qv
