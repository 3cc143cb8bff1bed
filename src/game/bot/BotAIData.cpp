#include "game/bot/BotAIData.h"

namespace game
{

std::span<const float> BotAIData::Weights() const
{
    return {reinterpret_cast<const float*>(this), (InputsCount + 2) * HiddenCount + 1};
}

std::span<float> BotAIData::Weights()
{
    const auto weights = std::as_const(*this).Weights();
    return {const_cast<float*>(weights.data()), weights.size()};
}

std::unique_ptr<BotAIData> BotAIData::Read(std::string_view content)
{
    static_assert(std::endian::native == std::endian::little);
    auto network = std::make_unique<BotAIData>();
    const auto bytes = std::as_writable_bytes(network->Weights());
    if (content.size() != bytes.size())
        throw std::runtime_error(fmt::format("A network has {} bytes, not {}", bytes.size(), content.size()));

    std::memcpy(bytes.data(), content.data(), bytes.size());
    return network;
}

} // namespace game
