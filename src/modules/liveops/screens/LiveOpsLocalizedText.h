#pragma once

#include "localization/components/LocalizedSdfComponent.h"

namespace modules::liveops
{

/// A text of the current event, or of the game where the event has none.
class LiveOpsLocalizedText final : public localization::LocalizedSdfComponent
{
public:
    static void Describe(auto& type)
    {
        LocalizedSdfComponent::Describe(type);
        type("Key", &LiveOpsLocalizedText::m_key);
    }

protected:
    void OnLanguageChange() override;

private:
    std::string m_key;
};

} // namespace modules::liveops
