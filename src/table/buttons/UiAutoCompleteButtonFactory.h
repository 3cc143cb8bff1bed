#pragma once

#include "table/buttons/UiAutocomplete.h"

namespace table
{

/// Makes the autocomplete button on its own object: one that counts its uses where those are counted.
class UiAutoCompleteButtonFactory final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("DefaultButton", &UiAutoCompleteButtonFactory::m_defaultButton);
        type("RewardedButton", &UiAutoCompleteButtonFactory::m_rewardedButton);
    }

    /// The same at every call.
    UiAutocomplete& Button();

private:
    // Names of templates.
    std::string m_defaultButton;
    std::string m_rewardedButton;
    engine::ObjectRef<UiAutocomplete> m_createdButton;
};

} // namespace table
