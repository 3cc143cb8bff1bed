#pragma once

#include "core/ILocalizationListener.h"
#include "native_bridge/IVellAppController.h"
#include "net/RequestHeaders.h"

namespace net
{

/// What the service is told of the device and its player, to choose the right resources.
struct RequestsHeadersData
{
    std::string VAID;
    std::string VUID;
    int RAM = 0; ///< in megabytes
    std::string Platform;
    std::string AppVersion;
    std::string ScreenResolution;
    std::string Locale;
    std::string Status;
};

class IRequestsHeadersProvider
{
public:
    virtual ~IRequestsHeadersProvider() = default;

    virtual RequestsHeadersData Get() const = 0;
};

class DefaultRequestsHeadersProvider final : public IRequestsHeadersProvider
{
public:
    /// Without a listener no language is named.
    DefaultRequestsHeadersProvider(const native_bridge::IVellAppController& appController,
        const core::ILocalizationListener* localizationListener)
        : m_appController(appController), m_localizationListener(localizationListener)
    {
    }

    RequestsHeadersData Get() const override;

private:
    const native_bridge::IVellAppController& m_appController;
    const core::ILocalizationListener* m_localizationListener;
};

/// None, and an error in the log, when the provider can't tell: a phone may fail at any call.
struct KAVSHeaders
{
    static std::optional<RequestHeaders> CreateForCoord(const IRequestsHeadersProvider& provider);
    /// Leaves out what isn't known.
    static std::optional<RequestHeaders> CreateForResource(const IRequestsHeadersProvider& provider);
};

} // namespace net
