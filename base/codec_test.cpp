/*
 * Holds the codecs to fixed vectors and to themselves. A known cipher text pins the XXTEA format
 * in both directions, round trips cover many lengths, and damaged XXTEA or base64 input has to
 * come back as a failed Result.
 */
#include "base/codec.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

std::string fromHex(std::string_view hex)
{
    std::string bytes;
    for (size_t i = 0; i < hex.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

} // namespace

TEST_CASE("XXTEA agrees with the other end")
{
    // Made with a separate implementation.
    const std::string cipher = fromHex("b7995f6fc0d6888953f6df5c0e5aa745");
    CHECK(xxteaEncrypt(R"({"code":1})", "quorvale-test") == cipher);
    CHECK(xxteaDecrypt(cipher, "quorvale-test").valueOr("") == R"({"code":1})");

    std::string plain;
    // The text grows after the check, so sizes 0 to 69 are tried, with every remainder of a 4-byte
    // word among them. Its first byte is zero, which must not be taken for padding.
    for (int size = 0; size < 70; ++size) {
        CAPTURE(size);
        CHECK(xxteaDecrypt(xxteaEncrypt(plain, "key"), "key").valueOr("failed") == plain);
        plain += static_cast<char>(size * 37);
    }
    CHECK_FALSE(xxteaDecrypt(cipher, "another key").ok());
    // Of the 16 bytes, 12 are left here, still whole words; the next line leaves 15, which are
    // not.
    CHECK_FALSE(xxteaDecrypt(cipher.substr(4), "quorvale-test").ok());
    CHECK_FALSE(xxteaDecrypt(cipher.substr(1), "quorvale-test").ok());
    CHECK_FALSE(xxteaDecrypt("abcd", "quorvale-test").ok());
}

TEST_CASE("base64 goes both ways and refuses broken text")
{
    // The last entry gives its length, since a plain literal would end at its zero byte.
    const std::pair<std::string, const char*> cases[] = {
        {"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
        {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {std::string("\0\xFF\xFE", 3), "AP/+"},
    };
    for (const auto& [bytes, text] : cases) {
        CAPTURE(text);
        CHECK(base64Encode(bytes) == text);
        CHECK(base64Decode(text).valueOr("failed") == bytes);
    }
    for (const char* broken : {"Zg", "Z===", "====", "Zg=a", "Zm9v\n", "Zm 9v===", "Zm-_"}) {
        CAPTURE(broken);
        CHECK_FALSE(base64Decode(broken).ok());
    }
}

TEST_CASE("form encoding and digests")
{
    CHECK(urlEncode("a b+c/d=\xC3\xA4~-_.*") == "a+b%2Bc%2Fd%3D%C3%A4%7E-_.*");
    CHECK(urlDecode("a+b%2Bc%2fd%3D%C3%A4") == "a b+c/d=\xC3\xA4");
    CHECK(urlDecode("100%, %zz, %4") == "100%, %zz, %4"); // no encoding: stays
    CHECK(md5Hex("abc") == "900150983cd24fb0d6963f7d28e17f72");
    CHECK(sha256Hex("") == "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
}
