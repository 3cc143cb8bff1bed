#pragma once

#include "core/bundles/ContentBundle.h"
#include "engine/Routine.h"

namespace core
{

enum class BundlePictures
{
    Unpacked, ///< they are about to be shown; a damaged one makes the bundle a damaged one
    Packed,   ///< until somebody sees them, which may be never
};

/// Opens a bundle beside the main thread over several frames. It goes on when nobody holds it; `co_await`
/// waits for its end.
class BundleOpening
{
public:
    static BundleOpening Begin(
        std::filesystem::path file, BundlePictures pictures = BundlePictures::Unpacked);
    static BundleOpening BeginBytes(
        platform::Bytes archive, BundlePictures pictures = BundlePictures::Unpacked);

    bool IsDone() const;
    /// Null until then, and when it failed or was cancelled.
    std::shared_ptr<ContentBundle> Bundle() const;
    /// Ends it at once. A bundle that is open already stays.
    void Cancel();

private:
    struct State;

    static BundleOpening Begin(std::function<BundleContent()> read, BundlePictures pictures);

    std::shared_ptr<State> m_state;
};

engine::Wait WaitFor(const BundleOpening& opening);

} // namespace core
