#pragma once

#include "engine/Math.h"
#include "persistence/records/Fields.h"

namespace modules::holidays
{

/// Where the items of a picture aren't transparent, so that sparks appear on them alone. It is noted when the
/// package is made: reading pictures for it would hold up the game.
struct ItemShapes
{
    static constexpr const char* Name = "EventPreparation_ItemShapes";

    struct Shape
    {
        std::string Sprite;
        /// X and Y in turn, in thousandths of the size from the lower left corner.
        std::vector<std::int32_t> Shares;

        using Fields =
            std::tuple<persistence::Field<1, &Shape::Sprite>, persistence::Field<2, &Shape::Shares>>;
    };

    std::vector<Shape> Shapes;

    void Add(std::string sprite, const std::vector<engine::Vector2>& places)
    {
        Shape& shape = Shapes.emplace_back(std::move(sprite));
        for (const engine::Vector2 place : places)
            for (const float share : {place.X, place.Y})
                shape.Shares.push_back(std::int32_t(std::lround(share * 1000)));
    }
    std::map<std::string, std::vector<engine::Vector2>, std::less<>> Places() const
    {
        std::map<std::string, std::vector<engine::Vector2>, std::less<>> places;
        for (const Shape& shape : Shapes)
            for (std::size_t i = 0; i + 1 < shape.Shares.size(); i += 2)
                places[shape.Sprite].push_back(
                    engine::Vector2{float(shape.Shares[i]), float(shape.Shares[i + 1])} / 1000);
        return places;
    }

    using Fields = std::tuple<persistence::Field<1, &ItemShapes::Shapes>>;
};

} // namespace modules::holidays
