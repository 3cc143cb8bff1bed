#include "modules/liveops/LiveOpsSubControllerCommonProgress.h"

#include "core/VTime.h"
#include "core/extensions/DateTimeExt.h"
#include "modules/liveops/LiveOpsConstants.h"
#include "platform/Application.h"

namespace modules::liveops
{

const LiveOpsFinishedEvent* LiveOpsCommonProgress::FindFinished(int id) const
{
    const auto found = std::ranges::find(FinishedEvents, id, &LiveOpsFinishedEvent::Id);
    return found == FinishedEvents.end() ? nullptr : &*found;
}

bool LiveOpsCommonProgress::Merge(const LiveOpsCommonProgress& other)
{
    const LiveOpsCommonProgress before = *this;
    InstallDateLong = std::min(InstallDateLong, other.InstallDateLong);
    for (const LiveOpsEventType type : other.FinishedTutorials)
        if (std::ranges::find(FinishedTutorials, type) == FinishedTutorials.end())
            FinishedTutorials.push_back(type);
    for (const LiveOpsFinishedEvent& event : other.FinishedEvents)
    {
        const auto known = std::ranges::find(FinishedEvents, event.Id, &LiveOpsFinishedEvent::Id);
        if (known == FinishedEvents.end())
            FinishedEvents.push_back(event);
        else if (event.State == LiveOpsEventState::Won)
            known->State = LiveOpsEventState::Won;
    }
    return *this != before;
}

LiveOpsSubControllerCommonProgress::LiveOpsSubControllerCommonProgress(
    persistence::IDataProvider& dataProvider, engine::DateTime installDate,
    const std::function<void(const std::string& previousVersion)>& upgradeModule)
    : m_dataProvider(dataProvider)
{
    const std::string version = LiveOpsConstants::Version;
    const std::int64_t installed = core::ToSecondsPrecision(installDate);
    const bool isNew = !dataProvider.HasKey(LiveOpsCommonProgress::Key);
    m_data = dataProvider.GetValue(
        LiveOpsCommonProgress::Key, LiveOpsCommonProgress{.InstallDateLong = installed,
                                        .UpdateModuleDateLong = installed,
                                        .AppVersion = std::string(platform::Application::Version),
                                        .ModuleVersion = version,
                                        .InstallModuleVersion = version});
    const bool isInstalledEarlier = installed < m_data.InstallDateLong;
    if (isInstalledEarlier) m_data.InstallDateLong = installed;
    if (m_data.ModuleVersion != version)
    {
        if (m_data.ModuleVersion.empty())
            m_data.ModuleVersion = m_data.InstallModuleVersion = LiveOpsConstants::FirstModuleVersion;
        upgradeModule(m_data.ModuleVersion);
        m_data.ModuleVersion = version;
        m_data.UpdateModuleDateLong = core::ToSecondsPrecision(core::VTime::Now());
        Save();
    }
    else if (isNew || isInstalledEarlier)
        Save();
}

engine::DateTime LiveOpsSubControllerCommonProgress::InstallDate() const
{
    return core::FromSecondsPrecision(m_data.InstallDateLong, core::VTime::Now());
}

void LiveOpsSubControllerCommonProgress::SetCurrentEventId(int id)
{
    if (m_data.CurrentEventId == id) return;
    m_data.CurrentEventId = id;
    Save();
}

void LiveOpsSubControllerCommonProgress::SetOldUser()
{
    if (std::exchange(m_data.IsOldUser, true)) return;
    Save();
}

void LiveOpsSubControllerCommonProgress::Merge(const LiveOpsCommonProgress& other)
{
    if (m_data.Merge(other)) Save();
}

bool LiveOpsSubControllerCommonProgress::HasNotMissedFinishedEvent() const
{
    return std::ranges::any_of(m_data.FinishedEvents,
        [](const LiveOpsFinishedEvent& event) { return event.State != LiveOpsEventState::Missed; });
}

void LiveOpsSubControllerCommonProgress::AddFinishedEvent(int id, const LiveOpsEventProgress& progress)
{
    m_data.FinishedEvents.push_back({id, progress.FinishTimeLong, progress.State});
    Save();
}

void LiveOpsSubControllerCommonProgress::SetStartEventState(LiveOpsEventState state)
{
    if (m_data.StartEventState > LiveOpsEventState::Started || m_data.StartEventState >= state) return;
    m_data.StartEventState = state;
    Save();
}

bool LiveOpsSubControllerCommonProgress::IsTutorialCompleted(LiveOpsEventType type) const
{
    return std::ranges::find(m_data.FinishedTutorials, type) != m_data.FinishedTutorials.end();
}

void LiveOpsSubControllerCommonProgress::CompleteTutorial(LiveOpsEventType type)
{
    if (IsTutorialCompleted(type)) return;
    m_data.FinishedTutorials.push_back(type);
    Save();
}

void LiveOpsSubControllerCommonProgress::Save()
{
    m_dataProvider.SetValue(LiveOpsCommonProgress::Key, m_data);
}

} // namespace modules::liveops
