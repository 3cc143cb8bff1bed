/*
 * Turns a password and a salt into a key and a start block, and sends encryption and decryption
 * through one common routine. The text methods are layers over the byte methods: text becomes
 * bytes, then cipher, then Base64, and the way back runs in reverse. A failure on the way back
 * travels up as none. The secret is set in the constructor and only read afterwards.
 */
#include "persistence/crypto/CryptoProvider.h"

#include "persistence/crypto/Base64.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace persistence
{

namespace
{

constexpr std::string_view DefaultSalt = "dice and doub"; // what was encrypted with it needs it for ever
constexpr int RoundCount = 1000;
constexpr std::size_t BlockSize = 16;

platform::BytesView BytesOf(std::string_view text)
{
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

} // namespace

platform::Bytes ICryptoProvider::EncryptString(std::string_view text) const
{
    return EncryptBytes(BytesOf(text));
}

std::optional<std::string> ICryptoProvider::DecryptString(platform::BytesView cipher) const
{
    const auto clear = DecryptBytes(cipher);
    if (!clear) return {};

    return std::string(clear->begin(), clear->end());
}

std::string ICryptoProvider::GetEncryptedString(std::string_view text) const
{
    return ToBase64(EncryptString(text));
}

std::optional<std::string> ICryptoProvider::GetDecryptedString(std::string_view cipher) const
{
    const auto bytes = FromBase64(cipher);
    return bytes ? DecryptString(*bytes) : std::nullopt;
}

AesCryptoProvider::AesCryptoProvider(std::string_view password)
    : AesCryptoProvider(password, BytesOf(DefaultSalt))
{
}

AesCryptoProvider::AesCryptoProvider(std::string_view password, platform::BytesView salt)
{
    if (password.empty()) throw std::invalid_argument("null or empty password");
    if (salt.empty()) throw std::invalid_argument("null or empty salt");
    if (salt.size() < 8) throw std::invalid_argument("A salt has at least 8 bytes");

    // One call fills both members as a single run of bytes, the first 32 for the key and the next
    // 16 for the start block. Padding between them would shift the start block.
    static_assert(sizeof(m_secret) == 48);
    // Password, salt, round count and digest together decide the secret. A change to one of them
    // makes existing data unreadable.
    PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), salt.data(), int(salt.size()), RoundCount,
        sizeof(m_secret), reinterpret_cast<unsigned char*>(&m_secret));
}

platform::Bytes AesCryptoProvider::EncryptBytes(platform::BytesView clear) const
{
    if (clear.empty()) throw std::invalid_argument("Nothing to encrypt");
    return *Run(clear, Direction::Encrypt);
}

std::optional<platform::Bytes> AesCryptoProvider::DecryptBytes(platform::BytesView cipher) const
{
    return Run(cipher, Direction::Decrypt);
}

std::optional<platform::Bytes> AesCryptoProvider::Run(platform::BytesView data, Direction direction) const
{
    // Each call has its own context, so calls share nothing but the secret, which they only read.
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, m_secret.Key.data(), m_secret.Start.data(),
        direction == Direction::Encrypt ? 1 : 0);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. One block more than the
    // input is therefore room enough.
    platform::Bytes result(data.size() + BlockSize);
    int size = 0, lastSize = 0;
    // The final step writes behind what the update wrote. When decrypting, it also checks the
    // padding, and a length that is no multiple of 16 fails there.
    const bool isGood =
        EVP_CipherUpdate(context.get(), result.data(), &size, data.data(), int(data.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), &result[std::size_t(size)], &lastSize) == 1;
    if (!isGood) return {};

    result.resize(std::size_t(size + lastSize));
    return result;
}

platform::Bytes AesCryptoProvider::GetSalt(std::uint8_t length)
{
    platform::Bytes salt(length);
    // Each byte starts as zero and is drawn again until it is something else. A length of zero
    // draws nothing and gives an empty salt.
    for (std::uint8_t& byte : salt)
        while (byte == 0)
            if (RAND_bytes(&byte, 1) != 1) throw std::runtime_error("The device has no random bytes");
    return salt;
}

} // namespace persistence
