#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace platform
{

/// Texts under keys, kept from one run to the next. Main thread only. A change is on the disk within a
/// second, and when the program is paused or quits.
class Preferences
{
public:
    Preferences();

    /// Those of the running host.
    static Preferences& Current();

    std::optional<std::string> GetText(const std::string& key) const;
    void SetText(const std::string& key, std::string text);
    bool HasKey(const std::string& key) const { return m_texts.contains(key); }
    void Delete(const std::string& key);
    void DeleteAll();

    /// Returns when all is on the disk.
    void Save();

private:
    class Saver;
    /// What the next save does with a file that couldn't be read.
    enum class Unread
    {
        Leave,
        Keep,
        Remove,
    };

    void TakeUnread();
    void NoteChange(double delay);
    void SaveLater();

    std::filesystem::path m_path;
    std::map<std::string, std::string> m_texts;
    Unread m_unread = Unread::Leave;
    std::optional<double> m_savingTime; ///< none when all is on the disk or on its way there
};

} // namespace platform
