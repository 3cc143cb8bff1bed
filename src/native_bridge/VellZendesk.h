#pragma once

#include "core/di/VInitializeBase.h"
#include "native_bridge/IVellAbController.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/ZendeskRequestMessagesController.h"
#include "persistence/records/Collections.h"

namespace native_bridge
{

class IFreeSpace;

/// The support desk: its screens, tickets without a screen, and the number of unread messages. Before it is
/// ready, every request throws.
class VellZendesk : public core::VInitializeBase
{
public:
    /// What is told about the player with each request, by the number of the field at the support desk.
    using Parameters = persistence::Dictionary<std::string, std::string>;

    static constexpr const char* InstallDate = "1";
    static constexpr const char* VuidKey = "2";
    static constexpr const char* FreeStorageBytes = "3";
    static constexpr const char* AbGroupsKey = "4";
    static constexpr const char* GameplayLanguage = "5";
    static constexpr const char* RateUsFeedbackKey = "6";

    VellZendesk(
        IVellAppController& app, IVellAbController& groups, IConfigController& config, IFreeSpace& freeSpace);

    std::vector<core::TypeId> WaitsFor() const override;

    void SetCustomParameter(const std::string& key, const std::string& value);

    void ShowHelpCenter() { OpenZendesk("ShowHelpCenter"); }
    void ShowUserTickets() { OpenZendesk("ShowUserTickets"); }
    void StartNewRequestWithAdditionalKeys(const Parameters& additionalKeys)
    {
        OpenZendesk("StartNewRequest", additionalKeys);
    }
    void SendTicketWithoutUI(const std::string& description, const Parameters& additionalKeys);

    /// The last one known.
    int MessagesCount() const { return m_messages.MessagesCount(); }
    /// Asks the phone, if it is time.
    void RequestUnreadMessagesCount();
    engine::EventSource<int>& UpdateMessagesCount() { return m_updateMessagesCount; }

    /// The player is back from its screens.
    engine::EventSource<>& ZendeskClosed() { return m_zendeskClosed; }

protected:
    void OnInitialize() override;

private:
    void CheckInitialized() const;
    void OpenZendesk(std::string_view screen, const Parameters& additionalKeys = {});
    std::string GetPayload(const Parameters& additionalKeys);
    void OnFocusChanged(bool hasFocus);
    void SetAbGroups();

    IVellAppController& m_app;
    IVellAbController& m_groups;
    IFreeSpace& m_freeSpace;
    Parameters m_customParameters;
    ZendeskRequestMessagesController m_messages;
    bool m_isOpen = false;
    engine::Event<VellZendesk, int> m_updateMessagesCount;
    engine::Event<VellZendesk> m_zendeskClosed;
    engine::Subscription m_nativeMessages;
    engine::Subscription m_focusChanged;
    engine::Subscription m_groupsUpdated;
};

} // namespace native_bridge
