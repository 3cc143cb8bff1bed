#include "table/buttons/UiAutoCompleteButtonFactory.h"

#include "core/di/ProjectContext.h"
#include "engine/Template.h"
#include "engine/Type.h"
#include "profile/ExtendedParams.h"

namespace table
{

UiAutocomplete& UiAutoCompleteButtonFactory::Button()
{
    if (!m_createdButton)
    {
        const auto& params = core::Need<profile::ExtendedParams>();
        const std::string& name = params.IsAutoCompleteRewardedEnabled() ? m_rewardedButton : m_defaultButton;
        engine::Object& button = engine::MakeFromTemplate(name, Owner());
        button.Place().Stretch();
        m_createdButton = button.Find<UiAutocomplete>();
    }
    return *m_createdButton;
}

} // namespace table

template struct engine::Registered<table::UiAutoCompleteButtonFactory>;
