#include "platform/Preferences.h"

#include "engine/Alarm.h"
#include "engine/Host.h"
#include "platform/Application.h"
#include "platform/WorkQueues.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace platform
{

namespace
{

constexpr double SavingDelay = 0.5;
constexpr double DelayAfterFailure = 10;

/// Nothing when there is no such file; throws when it can't be read.
std::map<std::string, std::string> ReadPreferences(const std::filesystem::path& path)
{
    const auto files = CurrentFiles();
    if (!files->IsFile(path)) return {};

    Bytes stored;
    if (const auto error = files->Read(path, stored)) throw std::system_error(error);
    return nlohmann::json::parse(stored).get<std::map<std::string, std::string>>();
}

/// Where a file that couldn't be read waits for a start that can.
std::filesystem::path UnreadPreferences(const std::filesystem::path& path)
{
    return path.parent_path() / "preferences_unread.json";
}

} // namespace

class Preferences::Saver final : public engine::Component,
                                 public engine::IEveryFrame,
                                 public engine::IPauseChanged,
                                 public engine::IQuitting
{
    void OnFrame() override
    {
        const auto time = Current().m_savingTime;
        if (!time) return;

        const double rest = *time - GetHost().WorldClock().Seconds();
        GetHost().State<engine::Alarm>().RingIn(rest);
        if (rest <= 0) Current().SaveLater();
    }
    void OnPauseChanged(bool) override { Current().SaveLater(); }
    void OnQuitting() override { Current().SaveLater(); }
};

Preferences::Preferences() : m_path(Application::Current().DataFolder() / "preferences.json")
{
    engine::Host::Current().Scenes().Persistent().AddChild("Preferences").Add<Saver>();
    try
    {
        m_texts = ReadPreferences(m_path);
    }
    catch (const std::exception& error)
    {
        m_unread = Unread::Keep;
        engine::LogWarning(fmt::format("The preferences can't be read and begin anew: {}", error.what()));
    }
    TakeUnread();
}

void Preferences::TakeUnread()
{
    const auto unread = UnreadPreferences(m_path);
    if (!CurrentFiles()->IsFile(unread)) return;
    try
    {
        m_texts.merge(ReadPreferences(unread)); // what was set since then stays
        if (m_unread == Unread::Leave) m_unread = Unread::Remove;
        NoteChange(SavingDelay);
    }
    catch (const std::exception&)
    {
        // Maybe the next start can.
    }
}

Preferences& Preferences::Current()
{
    return engine::Host::Current().State<Preferences>();
}

std::optional<std::string> Preferences::GetText(const std::string& key) const
{
    const auto found = m_texts.find(key);
    return found == m_texts.end() ? std::nullopt : std::optional(found->second);
}

void Preferences::SetText(const std::string& key, std::string text)
{
    if (GetText(key) == text) return;

    m_texts[key] = std::move(text);
    NoteChange(SavingDelay);
}

void Preferences::Delete(const std::string& key)
{
    if (m_texts.erase(key) > 0) NoteChange(SavingDelay);
}

void Preferences::DeleteAll()
{
    m_texts.clear();
    m_unread = Unread::Remove;
    NoteChange(SavingDelay);
}

void Preferences::NoteChange(double delay)
{
    if (!m_savingTime) m_savingTime = engine::Host::Current().WorldClock().Seconds() + delay;
}

void Preferences::Save()
{
    SaveLater();
    WorkQueues::Current().Wait(m_path);
}

void Preferences::SaveLater()
{
    if (!std::exchange(m_savingTime, std::nullopt)) return;

    WorkQueues::Current().Run(m_path,
        [files = CurrentFiles(), path = m_path, texts = m_texts, unread = m_unread]() -> WorkQueues::Result
        {
            const std::string text =
                nlohmann::json(texts).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
            const BytesView bytes(reinterpret_cast<const std::uint8_t*>(text.data()), text.size());
            auto error = MakeFolders(*files, path.parent_path());
            const auto unreadPath = UnreadPreferences(path);
            if (!error && unread == Unread::Keep && files->IsFile(path) && !files->IsFile(unreadPath))
                error = files->Rename(path, unreadPath);
            // A full disk takes no new file, but gives up an old one.
            if (!error) error = texts.empty() ? files->Remove(path) : ReplaceFile(*files, path, bytes);
            if (!error && unread == Unread::Remove) error = files->Remove(unreadPath);
            if (!error) return {};
            return [error]
            {
                engine::LogWarning(fmt::format("The preferences could not be saved: {}", error.message()));
                Current().NoteChange(DelayAfterFailure);
            };
        });
}

} // namespace platform
