#include "net/kavs/KAVSHeaders.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "platform/Application.h"

#include <SDL_cpuinfo.h>
#include <fmt/format.h>

namespace net
{

namespace
{

std::optional<RequestsHeadersData> AskForHeadersData(const IRequestsHeadersProvider& provider)
{
    std::optional<RequestsHeadersData> data;
    engine::Host::Current().Guard([&] { data = provider.Get(); });
    return data;
}

RequestHeaders CoordHeadersOf(const RequestsHeadersData& data)
{
    return {
        {"keep-alive", "timeout=600, max=1000"},
        {"connection", "keep-alive"},
        {"user-agent", fmt::format("{}/{}", data.VAID, data.AppVersion)},
        {"Content-Type", "application/octet-stream"},
    };
}

} // namespace

RequestsHeadersData DefaultRequestsHeadersProvider::Get() const
{
    const auto& screen = engine::Host::Current().State<engine::Screen>();
    return {
        .VAID = m_appController.Vaid(),
        .VUID = m_appController.Vuid(),
        .RAM = SDL_GetSystemRAM(),
        .Platform = "android",
        .AppVersion = std::string(platform::Application::Version),
        .ScreenResolution = fmt::format("{}x{}", screen.Width(), screen.Height()),
        .Locale = m_localizationListener ? m_localizationListener->GetLanguageCode() : std::string(),
        .Status = "published",
    };
}

std::optional<RequestHeaders> KAVSHeaders::CreateForCoord(const IRequestsHeadersProvider& provider)
{
    const auto data = AskForHeadersData(provider);
    return data ? std::optional(CoordHeadersOf(*data)) : std::nullopt;
}

std::optional<RequestHeaders> KAVSHeaders::CreateForResource(const IRequestsHeadersProvider& provider)
{
    const auto asked = AskForHeadersData(provider);
    if (!asked) return {};

    const RequestsHeadersData& data = *asked;
    RequestHeaders headers = CoordHeadersOf(data);
    const std::pair<const char*, std::string> known[] = {
        {"x-vell-ram", data.RAM > 0 ? std::to_string(data.RAM) : std::string()},
        {"x-vell-vaid", data.VAID},
        {"x-vell-vuid", data.VUID},
        {"x-vell-platform", data.Platform},
        {"x-vell-app-version", data.AppVersion},
        {"x-vell-screen-resolution", data.ScreenResolution},
        {"x-vell-locale", data.Locale},
        {"x-vell-status", data.Status},
    };
    for (const auto& [name, value] : known)
        if (!value.empty()) headers.Add(name, value);
    return headers;
}

} // namespace net
