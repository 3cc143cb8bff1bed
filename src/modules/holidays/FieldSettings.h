#pragma once

#include "engine/Math.h"
#include "persistence/Outcome.h"
#include "persistence/records/Fields.h"

namespace modules::holidays
{

// What a package says of an event's picture. Pictures are called by their names in the package, and places
// count in pixels of the picture, from its lower left corner.

struct FieldPoint
{
    float X = 0, Y = 0;

    operator engine::Vector2() const { return {X, Y}; }

    using Fields = std::tuple<persistence::Field<1, &FieldPoint::X>, persistence::Field<2, &FieldPoint::Y>>;
};

/// How an item comes and goes.
enum class AnimationType
{
    Object = 0,
    Lighting = 1, ///< it fades
};

/// What an item is as large as.
enum class SizeType
{
    Original = 0,           ///< its own picture
    FullField = 1,          ///< the middle of the field
    FullFieldLandscape = 2, ///< the field with its sides
    FullScreen = 3,
};

/// One decoration.
struct HolidayItemSettings
{
    std::string Id; ///< the balance knows it by this
    std::string Sprite;
    std::string Color = "#FFFFFF";
    FieldPoint Position; ///< for `Original` items
    int SortingIndex = 0;
    holidays::AnimationType AnimationType = {};
    holidays::SizeType SizeType = {};

    engine::Colour Tint() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &HolidayItemSettings::Id>,
        persistence::Field<2, &HolidayItemSettings::Sprite>,
        persistence::Field<3, &HolidayItemSettings::Color>,
        persistence::Field<4, &HolidayItemSettings::Position>,
        persistence::Field<5, &HolidayItemSettings::SortingIndex>,
        persistence::Field<6, &HolidayItemSettings::AnimationType>,
        persistence::Field<7, &HolidayItemSettings::SizeType>>;
};

enum class LightingOverlayType
{
    Multiply = 0,
    Overlay = 1,
};

/// A light that colours all items whose sorting index is lower, and the field.
struct HolidayLightingSettings
{
    std::string Id;
    LightingOverlayType Type = {};
    std::string Color = "#FFFFFF"; ///< its alpha is how much of it there is
    int SortingIndex = 0;

    engine::Colour Tint() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &HolidayLightingSettings::Id>,
        persistence::Field<2, &HolidayLightingSettings::Type>,
        persistence::Field<3, &HolidayLightingSettings::Color>,
        persistence::Field<4, &HolidayLightingSettings::SortingIndex>>;
};

struct HolidayFieldSettings
{
    std::string Background;
    FieldPoint LandscapeSize; ///< with both sides
    std::vector<HolidayItemSettings> Items;
    std::vector<HolidayLightingSettings> Lighting;

    /// Whether an item or a light is called like this.
    bool Knows(std::string_view id) const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &HolidayFieldSettings::Background>,
        persistence::Field<2, &HolidayFieldSettings::LandscapeSize>,
        persistence::Field<3, &HolidayFieldSettings::Items>,
        persistence::Field<4, &HolidayFieldSettings::Lighting>>;

private:
    std::string ItemFaults() const;
};

/// What tablets see beside the picture.
struct HolidayFieldTabletSettings
{
    std::string LeftSide;
    std::string RightSide;

    using Fields = std::tuple<persistence::Field<1, &HolidayFieldTabletSettings::LeftSide>,
        persistence::Field<2, &HolidayFieldTabletSettings::RightSide>>;
};

} // namespace modules::holidays
