#pragma once

#include "engine/Math.h"
#include "persistence/Outcome.h"
#include "persistence/records/Fields.h"

namespace modules::event_preparation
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
struct EventPreparationItemSettings
{
    std::string Id; ///< the balance knows it by this
    std::string Sprite;
    std::string Color = "#FFFFFF";
    FieldPoint Position; ///< for `Original` items
    int SortingIndex = 0;
    event_preparation::AnimationType AnimationType = {};
    event_preparation::SizeType SizeType = {};

    engine::Colour Tint() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationItemSettings::Id>,
        persistence::Field<2, &EventPreparationItemSettings::Sprite>,
        persistence::Field<3, &EventPreparationItemSettings::Color>,
        persistence::Field<4, &EventPreparationItemSettings::Position>,
        persistence::Field<5, &EventPreparationItemSettings::SortingIndex>,
        persistence::Field<6, &EventPreparationItemSettings::AnimationType>,
        persistence::Field<7, &EventPreparationItemSettings::SizeType>>;
};

enum class LightingOverlayType
{
    Multiply = 0,
    Overlay = 1,
};

/// A light that colours all items whose sorting index is lower, and the field.
struct EventPreparationLightingSettings
{
    std::string Id;
    LightingOverlayType Type = {};
    std::string Color = "#FFFFFF"; ///< its alpha is how much of it there is
    int SortingIndex = 0;

    engine::Colour Tint() const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationLightingSettings::Id>,
        persistence::Field<2, &EventPreparationLightingSettings::Type>,
        persistence::Field<3, &EventPreparationLightingSettings::Color>,
        persistence::Field<4, &EventPreparationLightingSettings::SortingIndex>>;
};

struct EventPreparationFieldSettings
{
    std::string Background;
    FieldPoint LandscapeSize; ///< with both sides
    std::vector<EventPreparationItemSettings> Items;
    std::vector<EventPreparationLightingSettings> Lighting;

    /// Whether an item or a light is called like this.
    bool Knows(std::string_view id) const;
    persistence::Outcome IsDataValid() const;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationFieldSettings::Background>,
        persistence::Field<2, &EventPreparationFieldSettings::LandscapeSize>,
        persistence::Field<3, &EventPreparationFieldSettings::Items>,
        persistence::Field<4, &EventPreparationFieldSettings::Lighting>>;

private:
    std::string ItemFaults() const;
};

/// What tablets see beside the picture.
struct EventPreparationFieldTabletSettings
{
    std::string LeftSide;
    std::string RightSide;

    using Fields = std::tuple<persistence::Field<1, &EventPreparationFieldTabletSettings::LeftSide>,
        persistence::Field<2, &EventPreparationFieldTabletSettings::RightSide>>;
};

} // namespace modules::event_preparation
