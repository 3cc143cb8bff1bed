#pragma once

#include "core/bundles/BundleOpening.h"
#include "engine/canvas/Image.h"

namespace modules::holidays
{

/// Shows a picture of a package as soon as it has come. An image that is switched off until then goes on.
void ShowPackagePicture(
    core::BundleOpening pictures, std::string name, engine::ObjectRef<engine::Image> image);

} // namespace modules::holidays
