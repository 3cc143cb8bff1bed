#pragma once

#include "persistence/Outcome.h"
#include "platform/Bytes.h"

#include <string>

namespace persistence
{

/// Any container as JSON for human eyes. Files don't name their fields, only number them.
Outcome ShowContainer(platform::BytesView bytes, std::string& json);

/// Takes a container apart and puts it together again: byte for byte the same, unless it was written by
/// others.
Outcome CopyContainer(platform::BytesView bytes, platform::Bytes& copy);

} // namespace persistence
