#pragma once

#include "modules/events_core/EventFiles.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

/// Who reports.
struct AnalyticsModule
{
    std::string Name = EventsCoreAnalytics::ModuleName;
    std::string Version = EventsCoreAnalytics::ModuleVersion;
    /// What it calls a file without content.
    EventsCoreAnalytics::Reason EmptyFile = EventsCoreAnalytics::Reason::read_exception;
};

/// A record that an event type keeps in a file of its own. One that can't be read is reported, and a fresh
/// one takes its place.
template <persistence::Record T>
class CommonEventDataProvider
{
public:
    /// The subject is what reports call it.
    CommonEventDataProvider(
        EventFiles files, std::string path, std::string analyticsSubject, AnalyticsModule module = {})
        : m_files(std::move(files)), m_path(std::move(path)), m_subject(std::move(analyticsSubject)),
          m_module(std::move(module))
    {
        if (!m_files.IsFileExists(m_path)) return;

        platform::Bytes bytes;
        auto outcome = m_files.TryGetFileBytes(m_path, bytes);
        auto reason = Reason::read_exception;
        if (outcome && bytes.empty())
        {
            outcome = persistence::Outcome::Failed("data bytes are empty");
            reason = m_module.EmptyFile;
        }
        else if (outcome)
        {
            outcome = persistence::DeserializeContainer(bytes, Data);
            reason = Reason::parse_error;
        }
        if (outcome) return;
        ReportTo(reason)(outcome.Error());
        Data = {};
    }

    T Data;

    /// Writes only what is new.
    template <auto Member>
    void Set(const std::remove_cvref_t<decltype(std::declval<T&>().*Member)>& value)
    {
        if (Data.*Member == value) return;
        Data.*Member = value;
        Save();
    }

    /// Beside the main thread.
    void Save()
    {
        if (m_isClosed) return;

        *m_hasFailed = false;
        const auto report = [report = ReportTo(Reason::write_exception), hasFailed = m_hasFailed](
                                const std::string& error)
        {
            *hasFailed = true;
            report(error);
        };
        platform::Bytes bytes;
        if (const auto outcome = persistence::SerializeContainer(Data, bytes); !outcome)
            return report(outcome.Error());
        m_files.SaveFile(m_path, std::move(bytes), report);
    }

    /// A disk may be full for a while: what it didn't take is written once more.
    void SaveAgain()
    {
        if (*m_hasFailed) Save();
    }

    /// The record can still be read, but nothing of it is written any more.
    void Close() { m_isClosed = true; }
    /// The same, and the file goes.
    void Remove()
    {
        if (!std::exchange(m_isClosed, true)) m_files.RemoveFile(m_path, ReportTo(Reason::write_exception));
    }

private:
    using Reason = EventsCoreAnalytics::Reason;

    EventFiles::OnFailed ReportTo(Reason reason) const
    {
        return [path = m_path, subject = m_subject, module = m_module, reason](const std::string& error) {
            EventsCoreAnalytics::GameHandledException(
                module.Name, module.Version, path, reason, subject, error);
        };
    }

    EventFiles m_files;
    std::string m_path;
    std::string m_subject;
    AnalyticsModule m_module;
    bool m_isClosed = false;
    std::shared_ptr<bool> m_hasFailed = std::make_shared<bool>(false);
};

} // namespace modules::events_core
