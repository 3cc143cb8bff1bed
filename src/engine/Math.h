/*
 * Value types for flat geometry and colours, with operators that return new values and leave their
 * operands alone. A Matrix carries points from one space to another: Place builds one, the product
 * chains two, and Inverse leads back. Ranges are not checked or clamped, so callers answer for
 * divisors, shares and sizes.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine
{

struct Vector2
{
    float X = 0;
    float Y = 0;

    bool operator==(const Vector2&) const = default;
    Vector2 operator-() const { return {-X, -Y}; }
    Vector2& operator+=(Vector2 other) { return *this = {X + other.X, Y + other.Y}; }
    Vector2& operator-=(Vector2 other) { return *this = {X - other.X, Y - other.Y}; }

    float Length() const { return std::hypot(X, Y); }
};

inline Vector2 operator+(Vector2 a, Vector2 b)
{
    return {a.X + b.X, a.Y + b.Y};
}
inline Vector2 operator-(Vector2 a, Vector2 b)
{
    return {a.X - b.X, a.Y - b.Y};
}
// Multiplies axis by axis, as for scales; Dot gives the scalar product.
inline Vector2 operator*(Vector2 a, Vector2 b)
{
    return {a.X * b.X, a.Y * b.Y};
}
inline Vector2 operator*(Vector2 a, float b)
{
    return {a.X * b, a.Y * b};
}
inline Vector2 operator/(Vector2 a, float b)
{
    return {a.X / b, a.Y / b};
}
inline Vector2 operator/(Vector2 a, Vector2 b)
{
    return {a.X / b.X, a.Y / b.Y};
}
inline float Dot(Vector2 a, Vector2 b)
{
    return a.X * b.X + a.Y * b.Y;
}

/// A place with a depth: the smaller Z is nearer and drawn later.
struct Vector3
{
    float X = 0;
    float Y = 0;
    float Z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
    // Not explicit, so a Vector2 can be passed where a Vector3 is expected and gets depth 0.
    constexpr Vector3(Vector2 place, float z = 0) : X(place.X), Y(place.Y), Z(z) {}

    bool operator==(const Vector3&) const = default;
    Vector2 XY() const { return {X, Y}; }
};

inline Vector3 operator+(Vector3 a, Vector3 b)
{
    return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
}
inline Vector3 operator-(Vector3 a, Vector3 b)
{
    return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
}
inline Vector3 operator*(Vector3 a, float b)
{
    return {a.X * b, a.Y * b, a.Z * b};
}

/// Straight alpha, each channel nominally 0 to 1.
struct Colour
{
    float R = 1;
    float G = 1;
    float B = 1;
    float A = 1;

    bool operator==(const Colour&) const = default;
    Colour WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    /// 0xRRGGBB
    static constexpr Colour FromHex(std::uint32_t rgb, float alpha = 1)
    {
        // Each channel is shifted down and masked to 8 bits, so bits above the lower 24 are
        // dropped. 0xFF8000 gives R 1, G 128 / 255, about 0.502, and B 0.
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
};

inline Colour operator*(Colour a, Colour b)
{
    return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A};
}

// A share outside 0 to 1 goes past the ends: from 10 to 20 with share 1.5 gives 25.
inline float Lerp(float from, float to, float share)
{
    return from + (to - from) * share;
}
inline Vector2 Lerp(Vector2 a, Vector2 b, float share)
{
    return {Lerp(a.X, b.X, share), Lerp(a.Y, b.Y, share)};
}
inline Vector3 Lerp(Vector3 a, Vector3 b, float share)
{
    return {Lerp(a.X, b.X, share), Lerp(a.Y, b.Y, share), Lerp(a.Z, b.Z, share)};
}
inline Colour Lerp(Colour a, Colour b, float share)
{
    return {Lerp(a.R, b.R, share), Lerp(a.G, b.G, share), Lerp(a.B, b.B, share), Lerp(a.A, b.A, share)};
}

/// X and Y are the lower left corner.
struct Rect
{
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;

    bool operator==(const Rect&) const = default;
    float Right() const { return X + Width; }
    float Top() const { return Y + Height; }
    Vector2 Min() const { return {X, Y}; }
    Vector2 Max() const { return {Right(), Top()}; }
    Vector2 Size() const { return {Width, Height}; }
    Vector2 Centre() const { return {X + Width / 2, Y + Height / 2}; }
    // The right and top edges are outside, so a point on the border of two adjoining rectangles
    // belongs to one of them only.
    bool Contains(Vector2 point) const
    {
        return point.X >= X && point.X < Right() && point.Y >= Y && point.Y < Top();
    }
    // Touching is not overlapping: with X 0 and Width 2 against X 2, the test 2 < 2 fails.
    bool Overlaps(const Rect& other) const
    {
        return X < other.Right() && other.X < Right() && Y < other.Top() && other.Y < Top();
    }

    // Expects min to be below max on both axes; otherwise a size is negative and Contains is false
    // for every point.
    static Rect Between(Vector2 min, Vector2 max) { return {min.X, min.Y, max.X - min.X, max.Y - min.Y}; }
};

/// An axis-aligned box: a centre and half its size.
struct Box
{
    Vector3 Centre;
    Vector3 Extents;

    Vector3 Min() const { return Centre - Extents; }
    Vector3 Max() const { return Centre + Extents; }
};

/// x' = A x + C y + X, y' = B x + D y + Y
struct Matrix
{
    float A = 1, B = 0, C = 0, D = 1, X = 0, Y = 0;

    bool operator==(const Matrix&) const = default;
    Vector2 operator*(Vector2 p) const { return {A * p.X + C * p.Y + X, B * p.X + D * p.Y + Y}; }
    /// Turns and scales only: for directions and sizes.
    Vector2 Turn(Vector2 p) const { return {A * p.X + C * p.Y, B * p.X + D * p.Y}; }
    /// First `inner`, then this one.
    Matrix operator*(const Matrix& inner) const
    {
        // The columns of the inner matrix are directions, so they are only turned; its move is a
        // point and goes through the whole outer matrix. If the outer one doubles and moves by (1,
        // 0) and the inner one moves by (3, 0), the result moves by (7, 0).
        const Vector2 a = Turn({inner.A, inner.B});
        const Vector2 c = Turn({inner.C, inner.D});
        const Vector2 move = *this * Vector2{inner.X, inner.Y};
        return {a.X, a.Y, c.X, c.Y, move.X, move.Y};
    }
    // The factor by which areas grow; negative when the matrix mirrors.
    float Determinant() const { return A * D - B * C; }
    /// How much longer it makes lengths along both axes.
    Vector2 Stretch() const { return {std::hypot(A, B), std::hypot(C, D)}; }
    /// Of a matrix that flattens everything: all zero.
    Matrix Inverse() const
    {
        const float determinant = Determinant();
        if (determinant == 0) return {0, 0, 0, 0, 0, 0};

        const float factor = 1 / determinant;
        const Matrix turned{D * factor, -B * factor, -C * factor, A * factor, 0, 0};
        // The way back undoes the move after turning it into the inner space. For scale 2 and move
        // (6, 0), A is 0.5 and the move is (-3, 0): 2 goes to 10, and 10 * 0.5 - 3 is 2 again.
        const Vector2 move = turned.Turn({X, Y});
        return {turned.A, turned.B, turned.C, turned.D, -move.X, -move.Y};
    }

    /// Scales, then turns counter-clockwise by `degrees`, then moves.
    static Matrix Place(Vector2 position, float degrees, Vector2 scale)
    {
        float sine = 0, cosine = 1;
        if (degrees != 0)
        {
            sine = std::sin(degrees * 0.0174532925f);
            cosine = std::cos(degrees * 0.0174532925f);
        }
        // The columns are the scaled axes after the turn. At 90 degrees with scale (2, 3) they are
        // about (0, 2) and (-3, 0), so the point (1, 0) lands 2 above the position.
        return {cosine * scale.X, sine * scale.X, -sine * scale.Y, cosine * scale.Y, position.X, position.Y};
    }
};

} // namespace engine
