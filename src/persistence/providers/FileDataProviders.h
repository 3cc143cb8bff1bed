#pragma once

#include "persistence/crypto/CryptoProvider.h"
#include "persistence/providers/IDataProvider.h"
#include "platform/files/IFiles.h"

namespace persistence
{

/// A file for each key in one folder, written at once. A full path may stand in place of a key.
class BinaryFileDataProvider : public IDataProvider
{
public:
    explicit BinaryFileDataProvider(std::string prepath);

    template <class T>
    void SetValueByFullPath(const std::string& fullPath, const T& value)
    {
        SetValue(fullPath, value);
    }
    template <class T>
    T GetValueByFullPath(const std::string& fullPath, T defaultValue) const
    {
        return GetValue(fullPath, std::move(defaultValue));
    }

    void Delete(const std::string& key) override;
    void DeleteAll() override;
    bool HasKey(const std::string& key) const override;
    void ForceSave() override {}

protected:
    void SetText(const std::string& key, std::string text) override;
    std::optional<std::string> GetText(const std::string& key) const override;

    virtual platform::Bytes Encode(const std::string& text) const { return {text.begin(), text.end()}; }
    virtual std::optional<std::string> Decode(platform::BytesView bytes) const
    {
        return std::string(bytes.begin(), bytes.end());
    }
    virtual std::string FileName(const std::string& key) const { return key; }

private:
    std::filesystem::path PathOf(const std::string& key) const;

    std::shared_ptr<platform::IFiles> m_files;
    std::filesystem::path m_prepath;
};

/// The same files as gzip.
class CompressedBinaryFileDataProvider final : public BinaryFileDataProvider
{
public:
    using BinaryFileDataProvider::BinaryFileDataProvider;

private:
    platform::Bytes Encode(const std::string& text) const override;
    std::optional<std::string> Decode(platform::BytesView bytes) const override;
};

/// The same files encrypted; their names may get an ending. Among the program's own assets it only reads.
class EncryptedFileDataProvider final : public BinaryFileDataProvider
{
public:
    EncryptedFileDataProvider(const ICryptoProvider& crypto, std::string prepath, std::string extension);

private:
    void SetText(const std::string& key, std::string text) override;
    platform::Bytes Encode(const std::string& text) const override { return m_crypto.EncryptString(text); }
    std::optional<std::string> Decode(platform::BytesView bytes) const override
    {
        return m_crypto.DecryptString(bytes);
    }
    std::string FileName(const std::string& key) const override { return key + m_ending; }

    const ICryptoProvider& m_crypto;
    std::string m_ending;
    bool m_isReadOnly;
};

/// Single values as bytes: texts and bytes as they are, all others as in the files above.
class BinarySerializer
{
public:
    template <class T>
    static platform::Bytes Serialize(const T& data)
    {
        if constexpr (std::is_same_v<T, platform::Bytes>)
            return data;
        else
        {
            const std::string text = ToValueText(data);
            return {text.begin(), text.end()};
        }
    }
    template <class T>
    static T Deserialize(platform::BytesView bytes, T defaultValue)
    {
        if constexpr (std::is_same_v<T, platform::Bytes>)
            return {bytes.begin(), bytes.end()};
        else
        {
            auto value = FromValueText<T>(std::string(bytes.begin(), bytes.end()));
            return value ? std::move(*value) : defaultValue;
        }
    }
};

} // namespace persistence
