#include "shell/launch/FileDownloader.h"

#include "core/RoutineRunner.h"
#include "core/di/ProjectContext.h"
#include "native_bridge/IVellAppController.h"
#include "platform/Application.h"
#include "platform/WebRequest.h"
#include "profile/GameException.h"

namespace shell
{

using platform::WebRequest;

namespace
{

constexpr double DownloadTimeout = 3; // seconds

engine::Routine Finish(WebRequest request, std::function<void(bool)> onComplete)
{
    while (!request.IsDone())
        co_await engine::NextFrame();

    const bool isThere = request.Outcome() == WebRequest::Result::Success;
    if (!isThere)
        profile::SendGameException({profile::GameExceptionModuleType::game, request.Url(),
            profile::GameExceptionReasonType::download_error, "", request.Error()});
    if (onComplete) onComplete(isThere);
}

} // namespace

void FileDownloader::Download(
    const std::string& from, const std::filesystem::path& to, std::function<void(bool)> onComplete)
{
    if (std::filesystem::exists(to))
    {
        if (onComplete) onComplete(true);
        return;
    }

    WebRequest request(from);
    if (const auto* app = core::ProjectContext::TryGetInstance<native_bridge::IVellAppController>())
        engine::Host::Current().Guard( // a phone that can't tell its id gets its file all the same
            [&] {
                request.SetHeader(
                    "user-agent", app->Vaid() + "/" + std::string(platform::Application::Version));
            });
    request.SetTimeout(DownloadTimeout);
    request.SaveTo(to);
    request.Send();
    core::RoutineRunner::StartCor(Finish(request, std::move(onComplete)));
}

} // namespace shell
