#pragma once

#include "modules/events_core/EventFiles.h"
#include "modules/events_core/EventsCoreAnalytics.h"
#include "persistence/records/Container.h"

namespace modules::events_core
{

/// A record that an event type keeps in a file of its own. One that can't be read is reported, and a fresh
/// one takes its place.
template <persistence::Record T>
class CommonEventDataProvider
{
public:
    /// The subject is what reports call it.
    CommonEventDataProvider(EventFiles files, std::string path, std::string analyticsSubject)
        : m_files(std::move(files)), m_path(std::move(path)), m_subject(std::move(analyticsSubject))
    {
        if (!m_files.IsFileExists(m_path)) return;

        platform::Bytes bytes;
        auto outcome = m_files.TryGetFileBytes(m_path, bytes);
        auto reason = Reason::read_exception;
        if (outcome)
        {
            outcome = persistence::DeserializeContainer(bytes, Data);
            reason = Reason::parse_error;
        }
        if (outcome) return;
        EventsCoreAnalytics::GameHandledExceptionInternal(m_path, reason, m_subject, outcome.Error());
        Data = {};
    }

    T Data;

    /// Beside the main thread.
    void Save()
    {
        const auto report = [path = m_path, subject = m_subject](const std::string& error)
        { EventsCoreAnalytics::GameHandledExceptionInternal(path, Reason::write_exception, subject, error); };
        platform::Bytes bytes;
        if (const auto outcome = persistence::SerializeContainer(Data, bytes); !outcome)
            return report(outcome.Error());
        m_files.SaveFile(m_path, std::move(bytes), report);
    }

private:
    using Reason = EventsCoreAnalytics::Reason;

    EventFiles m_files;
    std::string m_path;
    std::string m_subject;
};

} // namespace modules::events_core
