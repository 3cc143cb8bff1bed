#pragma once

#include "engine/Subscriptions.h"
#include "shell/menu/AboutWindowView.h"
#include "ui/windows/AbstractWindowController.h"

namespace shell
{

/// The program's version, and the maker's pages on the web. It lies over the settings.
class AboutWindowController final : public ui::AbstractWindowController<AboutWindowView>
{
public:
    std::string ScreenId() const override { return "about"; }

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnShow(bool playAnimation, ui::Action onComplete) override;

private:
    void Back();

    engine::Subscriptions m_subscriptions;
};

} // namespace shell
