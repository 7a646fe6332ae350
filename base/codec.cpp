/*
 * Turns bytes into text forms and back, makes digests, and encrypts with XXTEA. The cipher works
 * on 32-bit words, lowest byte first, so `toWords` and `toBytes` stand at both ends of it and must
 * agree on that order. Base64 and XXTEA decoding report bad input through `Result`, while
 * `urlDecode` takes any text. Strings serve as plain byte buffers and may hold zeros.
 */
#include "base/codec.h"

#include "base/error.h"

#include <openssl/evp.h>

#include <array>
#include <cstdint>
#include <vector>

namespace qv
{

namespace
{

constexpr std::string_view base64Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string hexDigest(const EVP_MD* kind, std::string_view bytes)
{
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned size = 0;
    ensure(EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, kind, nullptr) == 1,
           "a digest could not be made");
    std::string out;
    // Only the first `size` bytes are filled, so the text has two digits for each of those: 32 for
    // MD5, 64 for SHA-256.
    for (unsigned i = 0; i < size; ++i) {
        out += "0123456789abcdef"[digest[i] >> 4];
        out += "0123456789abcdef"[digest[i] & 15];
    }
    return out;
}

int hexDigit(char c)
{
    if (c >= '0' && c <= '9')
        return c - '0';
    // Folds capitals onto small letters; digits have been dealt with above.
    c |= 0x20;
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

using Words = std::vector<uint32_t>;

Words toWords(std::string_view bytes)
{
    Words words((bytes.size() + 3) / 4);
    // The cast to unsigned char keeps bytes from 0x80 up from spreading their sign over the word.
    // Missing bytes of the last word stay zero: "abcde" gives 0x64636261 and 0x65.
    for (size_t i = 0; i < bytes.size(); ++i)
        words[i / 4] |= static_cast<uint32_t>(static_cast<unsigned char>(bytes[i])) << (i % 4 * 8);
    return words;
}

std::string toBytes(const Words& words)
{
    std::string bytes;
    bytes.reserve(words.size() * 4);
    for (const uint32_t word : words)
        for (int shift = 0; shift < 32; shift += 8)
            bytes += static_cast<char>(word >> shift);
    return bytes;
}

Words keyWords(std::string_view key)
{
    // Just the first 16 bytes of a key count, and a shorter one is filled up with zeros, so `mix`
    // can rely on four words.
    Words words = toWords(key.substr(0, 16));
    words.resize(4);
    return words;
}

constexpr uint32_t delta = 0x9E3779B9;

/// What a word changes by, from its neighbours `after` and `before`, its position and the round's sum.
uint32_t mix(uint32_t after, uint32_t before, uint32_t sum, size_t position, const Words& key)
{
    // Both parts of the key index lie within 0 to 3, and so does their XOR. The sum's bits change
    // which key word a position meets from round to round.
    return (((before >> 5) ^ (after << 2)) + ((after >> 3) ^ (before << 4))) ^
           ((sum ^ after) + (key[(position & 3) ^ (sum >> 2 & 3)] ^ before));
}

} // namespace

std::string base64Encode(std::string_view bytes)
{
    std::string out;
    out.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k)
            group = group << 8 | (i + k < bytes.size() ? static_cast<unsigned char>(bytes[i + k]) : 0);
        // A group of n bytes fills n + 1 letters and the rest become '='. One byte "M" gives
        // "TQ==", two bytes end in a single '='.
        for (size_t k = 0; k < 4; ++k)
            out += i + k > bytes.size() ? '=' : base64Letters[group >> (18 - 6 * k) & 63];
    }
    return out;
}

Result<std::string> base64Decode(std::string_view text)
{
    static const std::array<int8_t, 256> values = [] {
        std::array<int8_t, 256> table;
        table.fill(-1);
        for (size_t i = 0; i < base64Letters.size(); ++i)
            table[static_cast<unsigned char>(base64Letters[i])] = static_cast<int8_t>(i);
        return table;
    }();

    if (text.size() % 4 != 0)
        return fail("base64: the length is no multiple of 4");
    size_t padding = 0;
    // At most two '=' are taken off; a third, or one inside the text, has no value in the table
    // and fails below.
    while (padding < 2 && text.ends_with('=')) {
        text.remove_suffix(1);
        ++padding;
    }
    std::string out;
    out.reserve(text.size() * 3 / 4);
    uint32_t group = 0;
    int bits = 0;
    for (const char c : text) {
        const int value = values[static_cast<unsigned char>(c)];
        if (value < 0)
            return fail("base64: a character that does not belong there");
        group = group << 6 | static_cast<uint32_t>(value);
        bits += 6;
        // A byte leaves as soon as eight bits are there. Older bits may run out at the top of
        // `group`, since only the lowest `bits` still matter.
        if (bits >= 8) {
            bits -= 8;
            out += static_cast<char>(group >> bits);
        }
    }
    return out;
}

std::string urlEncode(std::string_view text)
{
    std::string out;
    for (const char c : text) {
        const bool letterOrDigit = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
        const auto byte = static_cast<unsigned char>(c);
        // These bytes stay as they are, a space becomes '+', and each other byte is escaped, so a
        // UTF-8 letter yields several escapes.
        if (letterOrDigit || c == '-' || c == '_' || c == '.' || c == '*') {
            out += c;
        } else if (c == ' ') {
            out += '+';
        } else {
            out += '%';
            out += "0123456789ABCDEF"[byte >> 4];
            out += "0123456789ABCDEF"[byte & 15];
        }
    }
    return out;
}

std::string urlDecode(std::string_view text)
{
    std::string out;
    for (size_t i = 0; i < text.size(); ++i) {
        // The bounds test makes sure that both digits exist. A broken escape is no error: its '%'
        // is copied and the text after it read as usual, so "100%" stays "100%".
        const int high = text[i] == '%' && i + 2 < text.size() ? hexDigit(text[i + 1]) : -1;
        const int low = high >= 0 ? hexDigit(text[i + 2]) : -1;
        if (low >= 0) {
            out += static_cast<char>(high << 4 | low);
            i += 2;
        } else {
            out += text[i] == '+' ? ' ' : text[i];
        }
    }
    return out;
}

std::string md5Hex(std::string_view bytes) { return hexDigest(EVP_md5(), bytes); }
std::string sha256Hex(std::string_view bytes) { return hexDigest(EVP_sha256(), bytes); }

std::string xxteaEncrypt(std::string_view plain, std::string_view key)
{
    if (plain.empty())
        return {};
    const Words k = keyWords(key);
    Words words = toWords(plain);
    // The length travels as the last word, so that decryption can cut off the zeros of the fill.
    // Five bytes become 2 + 1 words, thus 23 rounds and 12 bytes of output.
    words.push_back(static_cast<uint32_t>(plain.size()));
    const size_t count = words.size();
    uint32_t sum = 0;
    uint32_t before = words.back();
    for (size_t round = 6 + 52 / count; round > 0; --round) {
        sum += delta;
        for (size_t i = 0; i < count; ++i)
            before = words[i] += mix(words[i + 1 == count ? 0 : i + 1], before, sum, i, k);
    }
    return toBytes(words);
}

Result<std::string> xxteaDecrypt(std::string_view cipher, std::string_view key)
{
    if (cipher.empty())
        return std::string();
    // Any text that is not empty encrypts to at least one word and its length, hence the minimum
    // of 8 bytes.
    if (cipher.size() % 4 != 0 || cipher.size() < 8)
        return fail("XXTEA: not a whole number of words");
    const Words k = keyWords(key);
    Words words = toWords(cipher);
    const size_t count = words.size();
    uint32_t after = words[0];
    // Undoes the rounds backwards, from the final sum down to zero and from the last word to the
    // first, so each word meets the same neighbours as in encryption.
    for (uint32_t sum = static_cast<uint32_t>(6 + 52 / count) * delta; sum != 0; sum -= delta)
        for (size_t i = count; i-- > 0;)
            after = words[i] -= mix(after, words[i == 0 ? count - 1 : i - 1], sum, i, k);
    const size_t size = words.back();
    words.pop_back();
    // The length must fit the number of words. This also means that the `resize` below only cuts,
    // by three bytes at most.
    if ((size + 3) / 4 != words.size())
        return fail("XXTEA: wrong key or damaged text");
    std::string plain = toBytes(words);
    plain.resize(size);
    return plain;
}

} // namespace qv
