#pragma once

#include "engine/Event.h"

#include <string>

namespace core
{

/// The language that windows follow.
class ILocalizationListener
{
public:
    virtual ~ILocalizationListener() = default;

    /// With the new language's code.
    virtual engine::EventSource<const std::string&>& LocalizationChanged() = 0;
    virtual std::string GetLanguageCode() const = 0;
    virtual std::string GetDefaultLanguageCode() const = 0;
    virtual bool IsArabic() const = 0;
};

} // namespace core
