#include "modules/rateus/RateUsData.h"

#include "core/ApplicationUtils.h"

namespace modules::rateus
{

std::unique_ptr<RateUsDataWrapper> RateUsDataWrapper::Create(persistence::LocalStorage& storage)
{
    const auto folder = core::ApplicationUtils::OpsSaveDirectory() / "com.vellmont.rateus";
    return storage.CreateDataWrapper<RateUsDataWrapper>(folder.string(), "rateus_data");
}

std::optional<RateUsData> RateUsDataWrapper::TryDeserialize(platform::BytesView bytes)
{
    RateUsData data;
    if (!persistence::DeserializeContainer(bytes, data)) return {};
    return data;
}

platform::Bytes RateUsDataWrapper::Serialize(const RateUsData& data)
{
    platform::Bytes bytes;
    if (!persistence::SerializeContainer(data, bytes)) bytes.clear();
    return bytes;
}

} // namespace modules::rateus
