#pragma once

#include "engine/Event.h"
#include "modules/events_core/SubControllerUi.h"

namespace modules::events_core
{

/// An event whose screen the player asks for, perhaps before all of it has come.
class IEventToOpen
{
public:
    struct Downloads
    {
        bool HasOfflineError = false;
        bool HasSpaceError = false;
        bool HasOtherError = false;
        bool IsAllRequestsFinished = false;
    };

    virtual ~IEventToOpen() = default;

    virtual bool IsCanShowFullUi() const = 0;
    virtual engine::EventSource<>& CanShowFullUi() = 0;
    /// What has come is of no use.
    virtual bool HasValidationError() const = 0;
    virtual Downloads GetDownloadInfo() const = 0;
    virtual void ResetFailsAndRestartDownload() = 0;
    /// A download or a package has failed since then.
    virtual engine::EventSource<EventsAlertPopupType>& Failed() = 0;

    virtual bool OpenEventScreen() = 0;
};

/// Opens an event's screen at once, when it has been loaded, or says why it can't.
class CommonEventScreenOpener
{
public:
    CommonEventScreenOpener(IEventToOpen& event, SubControllerUi& ui) : m_event(event), m_ui(ui) {}

    /// True when anything has opened.
    bool TryOpen(const EventWindowReport& report);
    /// The event is over. Whoever waits for it goes back to the menu.
    void OnTerminated();

private:
    bool Wait(const EventWindowReport& report);
    void OnFailed(EventsAlertPopupType type, const EventWindowReport& report);

    IEventToOpen& m_event;
    SubControllerUi& m_ui;
    std::vector<engine::Subscription> m_waiting;
};

} // namespace modules::events_core
