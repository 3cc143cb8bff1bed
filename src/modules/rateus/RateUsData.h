#pragma once

#include "persistence/records/Container.h"
#include "persistence/storage/LocalStorage.h"

namespace modules::rateus
{

/// What is known of earlier questions, and of how the player gets on.
struct RateUsData
{
    std::int32_t SuccessCounter = 0;
    bool IsAlreadyRated = false;
    /// Entries of the impressions that were used.
    std::int32_t ActualImpressionIndex = 0;
    /// The successes at the last question.
    std::int32_t LastShowSuccess = 0;
    /// Failures on the level that is played now, on the one won last, and on those before, newest first.
    persistence::Array<std::int32_t> RateLevelFail;
    /// Local, in the stored form of dates; 0 for never.
    std::int64_t TimeAfterShowingRate = 0;
    std::string PreferredLanguageCode;

    static constexpr std::uint16_t ContainerId = 1;
    static constexpr std::uint8_t ClassId = 1;
    using Fields = std::tuple< // The numbers are stored: never reuse one.
        persistence::Field<1, &RateUsData::SuccessCounter>,
        persistence::Field<2, &RateUsData::IsAlreadyRated>,
        persistence::Field<3, &RateUsData::ActualImpressionIndex>,
        persistence::Field<4, &RateUsData::LastShowSuccess>,
        persistence::Field<5, &RateUsData::RateLevelFail>,
        persistence::Field<6, &RateUsData::TimeAfterShowingRate>,
        persistence::Field<7, &RateUsData::PreferredLanguageCode>>;
};

class RateUsDataWrapper final : public persistence::LazyDataWrapper<RateUsData>
{
public:
    static std::unique_ptr<RateUsDataWrapper> Create(persistence::LocalStorage& storage);

protected:
    RateUsData Create() override { return {}; }
    void ValidateDataAfterRead(RateUsData&) override {}
    std::optional<RateUsData> TryDeserialize(platform::BytesView bytes) override;
    platform::Bytes Serialize(const RateUsData& data) override;
};

} // namespace modules::rateus
