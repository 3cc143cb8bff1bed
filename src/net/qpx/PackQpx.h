#pragma once

#include "net/qpx/QpxContent.h"
#include "persistence/Outcome.h"
#include "platform/files/IFiles.h"

namespace net
{

/// Makes a package of the files in a folder that its content lists. Fails when a file can't be read, or when
/// two could not be told apart by their names.
persistence::Outcome PackQpx(const platform::IFiles& files, const std::filesystem::path& folder,
    const QpxContentData& content, platform::Bytes& package);

} // namespace net
