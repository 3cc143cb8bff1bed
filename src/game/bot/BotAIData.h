#pragma once

#include <array>
#include <memory>
#include <span>
#include <string_view>

namespace game
{

/// The weights of a network that scores boards: 198 inputs, 160 hidden units, one answer.
struct BotAIData
{
    static constexpr int InputsCount = 198;
    static constexpr int HiddenCount = 160;

    /// Eight units side by side. Without wide registers the compiler takes two halves, with the same results.
    using Lanes = float __attribute__((vector_size(32)));
    static constexpr int LanesCount = 8;
    using Hidden = std::array<Lanes, HiddenCount / LanesCount>;

    std::array<Hidden, InputsCount> Hidden0Weight{}; // by input: a move changes only a few
    Hidden Hidden0Bias{};
    Hidden Output0Weight{};
    float Output0Bias = 0;

    /// Makes 1 / (e^-x + 1) of x. Plain arithmetic only, so that a seed plays the same game on every machine.
    static void Sigmoid(Lanes& x);

    /// All numbers in the order of the members. Their bytes, the lowest first, are the content of a network's
    /// file.
    std::span<const float> Weights() const;
    std::span<float> Weights();

    /// Throws when the content has another size.
    static std::unique_ptr<BotAIData> Read(std::string_view content);
};

inline void BotAIData::Sigmoid(Lanes& x)
{
    constexpr float Limit = 80, Log2 = 0.69314718f;
    constexpr float Shift = 3 << 22; // adding it leaves a whole number in the lowest bits
    x = x < Limit ? x : Lanes{} + Limit;
    x = x > -Limit ? x : Lanes{} - Limit;

    // e^-x is 2^whole * e^rest.
    const Lanes power = x * (-1 / Log2), shifted = power + Shift, rest = (power - (shifted - Shift)) * Log2;
    const Lanes series =
        1 +
        rest *
            (1 + rest * (1 / 2.f +
                            rest * (1 / 6.f + rest * (1 / 24.f + rest * (1 / 120.f + rest * (1 / 720.f))))));

    using Bits = std::int32_t __attribute__((vector_size(sizeof(Lanes))));
    const Bits whole = __builtin_bit_cast(Bits, shifted) << 23;
    x = 1 / (1 + __builtin_bit_cast(Lanes, __builtin_bit_cast(Bits, series) + whole));
}

} // namespace game
