#include "core/bundles/BundleOpening.h"

#include "engine/Log.h"
#include "platform/WorkQueues.h"
#include "platform/files/IFiles.h"

#include <fmt/format.h>

namespace core
{

struct BundleOpening::State
{
    bool IsDone = false;
    std::stop_source Stop;
    std::shared_ptr<ContentBundle> Bundle;
};

BundleOpening BundleOpening::Begin(std::filesystem::path file, BundlePictures pictures)
{
    return Begin(
        [file = std::move(file), files = platform::CurrentFiles()]
        {
            platform::Bytes archive;
            if (const auto error = files->Read(file, archive)) throw std::system_error(error, file.string());
            return BundleContent::Read(archive);
        },
        pictures);
}

BundleOpening BundleOpening::BeginBytes(platform::Bytes archive, BundlePictures pictures)
{
    return Begin([archive = std::move(archive)] { return BundleContent::Read(archive); }, pictures);
}

BundleOpening BundleOpening::Begin(std::function<BundleContent()> read, BundlePictures pictures)
{
    BundleOpening opening;
    opening.m_state = std::make_shared<State>();
    platform::WorkQueues::Current().Run("Content bundles",
        [state = opening.m_state, read = std::move(read), pictures,
            stop = opening.m_state->Stop.get_token()]() -> platform::WorkQueues::Result
        {
            std::shared_ptr<ContentBundle> bundle;
            try
            {
                if (stop.stop_requested()) return {};
                BundleContent content = read();
                if (pictures == BundlePictures::Unpacked) content.UnpackPictures(stop);
                bundle = std::make_shared<ContentBundle>(std::move(content));
            }
            catch (const std::exception& error)
            {
                engine::LogWarning(fmt::format("A damaged bundle: {}", error.what()));
            }
            return [state, bundle]
            {
                if (std::exchange(state->IsDone, true)) return;
                state->Bundle = bundle;
            };
        });
    return opening;
}

bool BundleOpening::IsDone() const
{
    return m_state->IsDone;
}

std::shared_ptr<ContentBundle> BundleOpening::Bundle() const
{
    return m_state->Bundle;
}

void BundleOpening::Cancel()
{
    m_state->Stop.request_stop();
    m_state->IsDone = true;
}

engine::Wait WaitFor(const BundleOpening& opening)
{
    return engine::Until([opening] { return opening.IsDone(); });
}

} // namespace core
