#include "modules/holidays/PackagePicture.h"

#include "core/RoutineRunner.h"

namespace modules::holidays
{

namespace
{

engine::Routine ShowWhenLoaded(
    core::BundleOpening pictures, std::string name, engine::ObjectRef<engine::Image> image)
{
    if (!pictures.IsDone()) co_await pictures;
    const auto bundle = pictures.Bundle();
    const auto picture = bundle ? bundle->Load<engine::Sprite>(name) : std::nullopt;
    if (!picture || !image) co_return;

    image->SetSprite(*picture);
    image->SetEnabled(true);
}

} // namespace

void ShowPackagePicture(
    core::BundleOpening pictures, std::string name, engine::ObjectRef<engine::Image> image)
{
    core::RoutineRunner::StartCor(ShowWhenLoaded(std::move(pictures), std::move(name), std::move(image)));
}

} // namespace modules::holidays
