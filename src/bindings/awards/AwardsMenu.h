#pragma once

#include "modules/awards/AwardsManager.h"
#include "shell/menu/MenuModules.h"

namespace bindings
{

/// The menu's way to the awards.
class AwardsMenu final : public shell::IMenuAwards
{
public:
    explicit AwardsMenu(modules::awards::AwardsManager& awards);

    int GetTotalUnwatched() const override { return m_awards.GetTotalUnwatched(); }
    engine::EventSource<>& UnwatchedCountChanged() override { return m_unwatchedCountChanged; }
    void OpenAwardsScreen(ui::IWindowsManager& windows) override;

private:
    modules::awards::AwardsManager& m_awards;
    engine::Event<AwardsMenu> m_unwatchedCountChanged;
    engine::Subscription m_changed;
};

} // namespace bindings
