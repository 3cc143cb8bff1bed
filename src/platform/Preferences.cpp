#include "platform/Preferences.h"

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

} // namespace

class Preferences::Saver final : public engine::Component,
                                 public engine::IEveryFrame,
                                 public engine::IPauseChanged,
                                 public engine::IQuitting
{
    void OnFrame() override
    {
        const auto time = Current().m_savingTime;
        if (time && GetHost().WorldClock().Seconds() >= *time) Current().SaveLater();
    }
    void OnPauseChanged(bool) override { Current().SaveLater(); }
    void OnQuitting() override { Current().SaveLater(); }
};

Preferences::Preferences() : m_path(Application::Current().DataFolder() / "preferences.json")
{
    engine::Host::Current().Scenes().Persistent().AddChild("Preferences").Add<Saver>();
    Bytes stored;
    if (CurrentFiles()->Read(m_path, stored)) return;
    try
    {
        m_texts = nlohmann::json::parse(stored).get<std::map<std::string, std::string>>();
    }
    catch (const std::exception& error)
    {
        engine::LogWarning(fmt::format("The preferences are damaged and begin anew: {}", error.what()));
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
        [files = CurrentFiles(), path = m_path, texts = m_texts]() -> WorkQueues::Result
        {
            const std::string text =
                nlohmann::json(texts).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
            const BytesView bytes(reinterpret_cast<const std::uint8_t*>(text.data()), text.size());
            auto error = MakeFolders(*files, path.parent_path());
            if (!error) error = ReplaceFile(*files, path, bytes);
            if (!error) return {};
            return [error]
            {
                engine::LogWarning(fmt::format("The preferences could not be saved: {}", error.message()));
                Current().NoteChange(DelayAfterFailure);
            };
        });
}

} // namespace platform
