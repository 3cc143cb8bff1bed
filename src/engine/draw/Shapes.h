#pragma once

#include "engine/Colour32.h"
#include "engine/draw/Fill.h"
#include "engine/draw/Sprite.h"
#include "engine/text/LetterQuads.h"

#include <span>
#include <vector>

namespace engine
{

struct Vertex;

/// Each four are the corners of a surface: lower left, upper left, upper right, lower right.
using Quads = std::vector<Vertex>;

// These add what fills a box, which lies in the world as `toWorld` says. Afterwards each corner may be given
// a tint of its own, or be made additive.

/// Stretched; with a radius its corners are cut off round.
void AddPicture(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint,
    float radius = 0);

/// Only the middle is stretched. The borders are drawn `borderScale` times as large, or smaller where there
/// is no room for them.
void AddNineSlice(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint,
    float borderScale = 1);

/// Repeated at its own size, beginning in the lower left corner.
void AddTiles(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint);

/// A part of the picture, which is as large as all of it would be.
void AddFilled(Quads& quads, const Matrix& toWorld, const Rect& box, const Sprite& sprite, Colour32 tint,
    const Fill& fill);

void AddBox(Quads& quads, const Matrix& toWorld, const Rect& box, Colour32 tint, float radius = 0);

/// The box's edge is blurred over `softness` to both sides.
void AddShadow(
    Quads& quads, const Matrix& toWorld, const Rect& box, Colour32 tint, float radius, float softness);

void AddLetters(Quads& quads, const Matrix& toWorld, std::span<const LetterQuad> letters);

} // namespace engine
