#pragma once

#include "platform/Bytes.h"

#include <map>
#include <string>

namespace core
{

/// Makes a content bundle of files by their paths in it. The same files always give the same bytes.
platform::Bytes PackBundle(const std::map<std::string, std::string>& files);

} // namespace core
