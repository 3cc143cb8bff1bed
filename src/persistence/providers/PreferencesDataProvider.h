#pragma once

#include "persistence/providers/IDataProvider.h"

#include <memory>

namespace persistence
{

class ICryptoProvider;

/// Over the device's preferences: all providers see the same entries.
class PreferencesDataProvider : public IDataProvider
{
public:
    void Delete(const std::string& key) override;
    /// Not only what was written here.
    void DeleteAll() override;
    bool HasKey(const std::string& key) const override;
    void ForceSave() override;

protected:
    void SetText(const std::string& key, std::string text) override;
    std::optional<std::string> GetText(const std::string& key) const override;
};

using DebugPrefsDataProvider = PreferencesDataProvider;

/// Keys and values are encrypted.
class EncryptedPrefsDataProvider final : public PreferencesDataProvider
{
public:
    explicit EncryptedPrefsDataProvider(const ICryptoProvider& crypto) : m_crypto(crypto) {}

    void Delete(const std::string& key) override;
    bool HasKey(const std::string& key) const override;

protected:
    void SetText(const std::string& key, std::string text) override;
    std::optional<std::string> GetText(const std::string& key) const override;

private:
    const ICryptoProvider& m_crypto;
};

} // namespace persistence
