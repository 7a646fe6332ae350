/*
 * Turns a password into a salted scrypt hash, checks a password against such a hash, and makes
 * random keys. What is stored is the Base64 form of 16 bytes of salt and 32 of hash, so a check
 * takes the salt from the front and hashes the given password with it.
 */
#include "engine/store/password_hash.h"

#include "base/codec.h"
#include "base/error.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

namespace qv
{

namespace
{

constexpr size_t saltSize = 16;

std::string randomBytes(size_t size)
{
    std::string bytes(size, '\0');
    ensure(RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(size)) == 1,
           "no random bytes");
    return bytes;
}

/// scrypt with 16 MB of memory: some 50 ms.
std::string slowHash(std::string_view password, std::string_view salt)
{
    std::string hash(32, '\0');
    ensure(EVP_PBE_scrypt(password.data(), password.size(),
                          reinterpret_cast<const unsigned char*>(salt.data()), salt.size(), 16384, 8, 1,
                          32 * 1024 * 1024, reinterpret_cast<unsigned char*>(hash.data()), hash.size()) == 1,
           "a password could not be hashed");
    return hash;
}

} // namespace

std::string hashPassword(std::string_view password)
{
    const std::string salt = randomBytes(saltSize);
    return base64Encode(salt + slowHash(password, salt));
}

bool matchesHash(std::string_view password, std::string_view hash)
{
    // Text that does not decode counts as empty. The 32 bytes made from the password then differ
    // from it in size, and the answer is false.
    const std::string stored = base64Decode(hash).valueOr("");
    const std::string salt = stored.substr(0, saltSize);
    const std::string made = salt + slowHash(password, salt);
    return made.size() == stored.size() && CRYPTO_memcmp(made.data(), stored.data(), made.size()) == 0;
}

// Half of the 64 digits remain: 128 bits.
std::string randomKey() { return sha256Hex(randomBytes(32)).substr(0, 32); }

} // namespace qv
