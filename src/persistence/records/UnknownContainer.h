#pragma once

#include "persistence/records/FieldNames.h"

#include <functional>
#include <string>

namespace persistence
{

/// Any container as JSON for human eyes. Files don't name their fields, only number them: the numbers stay
/// where `findNames` knows no name.
Outcome ShowContainer(platform::BytesView bytes, std::string& json,
    const std::function<FieldNames(const ContainerInfo&)>& findNames = FindFieldNames<>);

/// Takes a container apart and puts it together again: byte for byte the same, unless it was written by
/// others.
Outcome CopyContainer(platform::BytesView bytes, platform::Bytes& copy);

} // namespace persistence
