#pragma once

#include <algorithm>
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

    /// When what runs now was due, which may lie between the last frame and this one. What it starts begins
    /// then, so that chains of steps keep time whatever the frame rate.
    double Moment() const { return m_now - m_lateness * m_delta; }
    double RealMoment() const { return m_realNow - m_lateness * m_realDelta; }

    /// The share of this frame's length that has passed since then.
    double Lateness() const { return m_lateness; }

    /// What runs in its scope was due before this frame, by a share of the frame's length.
    class Late
    {
    public:
        Late(Time& time, double share) : m_time(time), m_before(time.m_lateness)
        {
            time.m_lateness = std::clamp(m_before + share, 0., 1.);
        }
        ~Late() { m_time.m_lateness = m_before; }
        Late(const Late&) = delete;
        Late& operator=(const Late&) = delete;

    private:
        Time& m_time;
        double m_before;
    };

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
    double m_lateness = 0;
};

} // namespace engine
