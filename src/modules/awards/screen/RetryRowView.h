#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "modules/awards/AwardsManager.h"

namespace modules::awards
{

/// What is seen while the catalogue isn't there: why, and a button that asks for it again; or that it is on
/// its way.
class RetryRowView final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("Content", &RetryRowView::m_content);
        type("Loader", &RetryRowView::m_loader);
        type("Title", &RetryRowView::m_title);
        type("Description", &RetryRowView::m_description);
        type("Button", &RetryRowView::m_button);
    }

    enum class Download
    {
        IfNeeded,
        /// One has just ended: another would follow another without end.
        No,
    };

    /// `update` shows the tab anew, when there may be something to show.
    void SetupView(AwardsManager& awards, Download download, std::function<void()> update);
    /// It does nothing any more.
    void Hide();

private:
    enum class RetryRowState
    {
        None = 0,
        Loading = 1,
        Error = 2,
        Offline = 3,
    };

    void SetViewState(RetryRowState state);
    void StartDownload();
    void Update();
    void OnClick();
    void OnUpdated(bool isUpToDate);

    engine::ObjectRef<engine::Object> m_content;
    engine::ObjectRef<engine::Object> m_loader;
    engine::ObjectRef<engine::Text> m_title;
    engine::ObjectRef<engine::Text> m_description;
    engine::ObjectRef<engine::Button> m_button;
    AwardsManager* m_awards = nullptr;
    std::function<void()> m_update;
    engine::Subscription m_clicked;
    engine::Subscription m_updated;
};

/// What is said when awards can't be fetched: a title and a description.
std::pair<std::string, std::string> NetworkTexts();

} // namespace modules::awards
