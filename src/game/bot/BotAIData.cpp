#include "game/bot/BotAIData.h"

namespace game
{

std::string_view BotAIData::Content() const
{
    static_assert(std::endian::native == std::endian::little);
    constexpr std::size_t NumbersCount = (InputsCount + 2) * HiddenCount + 1;
    return {reinterpret_cast<const char*>(this), NumbersCount * sizeof(float)};
}

std::unique_ptr<BotAIData> BotAIData::Read(std::string_view content)
{
    auto data = std::make_unique<BotAIData>();
    const std::size_t size = data->Content().size();
    if (content.size() != size)
        throw std::runtime_error(fmt::format("A network has {} bytes, not {}", size, content.size()));

    std::memcpy(data.get(), content.data(), size);
    return data;
}

} // namespace game
