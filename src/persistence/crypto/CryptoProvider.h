#pragma once

#include "platform/Bytes.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace persistence
{

/// The same input always gives the same output: entries are found again by their encrypted keys. What can't
/// be decrypted, because it is damaged or belongs to another password, is none.
class ICryptoProvider
{
public:
    virtual ~ICryptoProvider() = default;

    virtual platform::Bytes EncryptBytes(platform::BytesView clear) const = 0;
    virtual std::optional<platform::Bytes> DecryptBytes(platform::BytesView cipher) const = 0;
    /// Between texts, as Base64.
    virtual std::string GetEncryptedString(std::string_view text) const;
    virtual std::optional<std::string> GetDecryptedString(std::string_view cipher) const;

    platform::Bytes EncryptString(std::string_view text) const;
    std::optional<std::string> DecryptString(platform::BytesView cipher) const;
};

/// AES-256 with a key made of a password. Nothing can't be encrypted: it throws. Safe from any thread.
class AesCryptoProvider final : public ICryptoProvider
{
public:
    explicit AesCryptoProvider(std::string_view password);
    /// The salt has at least 8 bytes.
    AesCryptoProvider(std::string_view password, platform::BytesView salt);

    platform::Bytes EncryptBytes(platform::BytesView clear) const override;
    std::optional<platform::Bytes> DecryptBytes(platform::BytesView cipher) const override;

    /// Random bytes, none of them zero.
    static platform::Bytes GetSalt(std::uint8_t length);

private:
    enum class Direction
    {
        Encrypt,
        Decrypt,
    };
    std::optional<platform::Bytes> Run(platform::BytesView data, Direction direction) const;

    struct Secret
    {
        std::array<std::uint8_t, 32> Key;
        std::array<std::uint8_t, 16> Start;
    } m_secret;
};

/// The older name of the same cipher.
using RijndaelCryptoProvider = AesCryptoProvider;

/// Encrypts nothing.
class MockCryptoProvider final : public ICryptoProvider
{
public:
    platform::Bytes EncryptBytes(platform::BytesView clear) const override
    {
        return {clear.begin(), clear.end()};
    }
    std::optional<platform::Bytes> DecryptBytes(platform::BytesView cipher) const override
    {
        return EncryptBytes(cipher);
    }
    std::string GetEncryptedString(std::string_view text) const override { return std::string(text); }
    std::optional<std::string> GetDecryptedString(std::string_view cipher) const override
    {
        return std::string(cipher);
    }
};

} // namespace persistence
