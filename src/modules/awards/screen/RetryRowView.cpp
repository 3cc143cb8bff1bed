#include "modules/awards/screen/RetryRowView.h"

#include "engine/Type.h"
#include "localization/TextOf.h"
#include "modules/awards/AwardsAnalytics.h"
#include "platform/Application.h"

namespace modules::awards
{

std::pair<std::string, std::string> NetworkTexts()
{
    using localization::TextOf;
    if (platform::Application::Current().HasNetwork())
        return {TextOf("um_awards_toast_network_bad_title"), TextOf("um_awards_toast_network_bad_desc")};
    return {TextOf("um_awards_toast_network_no_title"), TextOf("um_awards_toast_network_no_desc")};
}

void RetryRowView::SetupView(AwardsManager& awards, Download download, std::function<void()> update)
{
    m_awards = &awards;
    m_update = std::move(update);
    Owner().SetActive(true);
    m_clicked = m_button->Clicked.Subscribe([this] { OnClick(); });
    m_updated = awards.Catalog.OnUpdated.Subscribe([this](bool isUpToDate) { OnUpdated(isUpToDate); });

    // What began without a network would wait a minute for its next attempt.
    awards.Catalog.ForceLastAttemptUpdateAwardsCatalog();
    const bool isReachable = platform::Application::Current().HasNetwork();
    if (download == Download::IfNeeded && isReachable && !awards.Catalog.IsUpdating()) StartDownload();
    const bool isLoading = awards.Catalog.IsUpdating() && !awards.Catalog.IsCatalogDownloaded();
    SetViewState(!isReachable ? RetryRowState::Offline
                 : isLoading  ? RetryRowState::Loading
                              : RetryRowState::Error);
}

void RetryRowView::Hide()
{
    m_clicked = {};
    m_updated = {};
    Owner().SetActive(false);
}

void RetryRowView::SetViewState(RetryRowState state)
{
    m_loader->SetActive(state == RetryRowState::Loading);
    m_content->SetActive(state != RetryRowState::Loading);
    const auto [title, description] = NetworkTexts();
    m_title->SetText(title);
    m_description->SetText(description);
}

void RetryRowView::StartDownload()
{
    m_awards->Catalog.AskAnew();
    m_awards->Catalog.ForceLastAttemptUpdateAwardsCatalog();
    m_awards->ShowChallengesAwardsRetry();
}

void RetryRowView::Update()
{
    const auto update = m_update; // which sets this view up anew
    update();
}

void RetryRowView::OnClick()
{
    if (m_awards->Catalog.IsUpdating()) return;

    if (!m_awards->Catalog.IsCatalogDownloaded())
    {
        StartDownload();
        AwardsAnalytics::Action(AwardsAnalytics::AwardsActions::retry);
    }
    m_awards->Sounds.SoundRequest(AwardsSoundPlacements::click);
    Update();
}

void RetryRowView::OnUpdated(bool isUpToDate)
{
    if (isUpToDate) return Update();
    SetViewState(
        platform::Application::Current().HasNetwork() ? RetryRowState::Error : RetryRowState::Offline);
}

} // namespace modules::awards

template struct engine::Registered<modules::awards::RetryRowView>;
