/*
 * Both providers keep their entries in the one `Preferences::Current()`. The plain one hands keys
 * and texts on as they are. The encrypted one swaps the key for its encrypted form and leaves the
 * rest to its base, so an entry is found again only while the same key encrypts to the same text.
 * `DeleteAll` and `ForceSave` act on the entries of both.
 */
#include "persistence/providers/PreferencesDataProvider.h"

#include "persistence/crypto/CryptoProvider.h"
#include "platform/Preferences.h"

namespace persistence
{

using platform::Preferences;

void PreferencesDataProvider::Delete(const std::string& key)
{
    Preferences::Current().Delete(key);
}

void PreferencesDataProvider::DeleteAll()
{
    Preferences::Current().DeleteAll();
}

bool PreferencesDataProvider::HasKey(const std::string& key) const
{
    return Preferences::Current().HasKey(key);
}

void PreferencesDataProvider::ForceSave()
{
    Preferences::Current().Save();
}

void PreferencesDataProvider::SetText(const std::string& key, std::string text)
{
    Preferences::Current().SetText(key, std::move(text));
}

std::optional<std::string> PreferencesDataProvider::GetText(const std::string& key) const
{
    return Preferences::Current().GetText(key);
}

void EncryptedPrefsDataProvider::Delete(const std::string& key)
{
    PreferencesDataProvider::Delete(m_crypto.GetEncryptedString(key));
}

bool EncryptedPrefsDataProvider::HasKey(const std::string& key) const
{
    return PreferencesDataProvider::HasKey(m_crypto.GetEncryptedString(key));
}

void EncryptedPrefsDataProvider::SetText(const std::string& key, std::string text)
{
    // Empty stays empty, so that reading can tell it without decrypting.
    if (!text.empty()) text = m_crypto.GetEncryptedString(text);
    PreferencesDataProvider::SetText(m_crypto.GetEncryptedString(key), std::move(text));
}

std::optional<std::string> EncryptedPrefsDataProvider::GetText(const std::string& key) const
{
    const auto text = PreferencesDataProvider::GetText(m_crypto.GetEncryptedString(key));
    // Absent and empty texts skip the decryption, and `GetValue` turns both into the default.
    return text && !text->empty() ? m_crypto.GetDecryptedString(*text) : text;
}

} // namespace persistence
