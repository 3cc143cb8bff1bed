#pragma once

#include <cstdint>

namespace engine
{

/// The time of a running game, frame by frame. Game time follows the scale, real time does not.
class Time
{
public:
    std::int64_t Frame() const { return m_frame; }
    double Now() const { return m_now; }
    double RealNow() const { return m_realNow; }
    float Delta() const { return m_delta; }
    float RealDelta() const { return m_realDelta; }

    float Scale() const { return m_scale; }
    /// From the next frame on; 0 holds everything that runs on game time.
    void SetScale(float scale) { m_scale = scale; }

    void BeginFrame(float realDelta)
    {
        ++m_frame;
        m_realDelta = realDelta;
        m_delta = realDelta * m_scale;
        m_realNow += realDelta;
        m_now += m_delta;
    }

private:
    std::int64_t m_frame = 0;
    double m_now = 0;
    double m_realNow = 0;
    float m_delta = 0;
    float m_realDelta = 0;
    float m_scale = 1;
};

} // namespace engine
