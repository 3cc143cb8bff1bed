#pragma once

#include "engine/Math.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>

namespace core
{

/// Where the screen is free of status bar, notch and rounded corners: in pixels from its lower left corner.
class ISafeAreaDetector
{
public:
    virtual ~ISafeAreaDetector() = default;

    /// Paused, it answers what it knows unless it is forced.
    virtual bool IsPaused() const = 0;
    virtual void SetPaused(bool isPaused) = 0;
    virtual engine::Rect SafeArea(bool force) = 0;
    virtual engine::Rect SafeAreaWithoutKeyboard() = 0;
};

/// Asks the phone for its status bar and keyboard, and leaves some points free below.
class SafeAreaDetectorAndroid final : public ISafeAreaDetector
{
public:
    SafeAreaDetectorAndroid(int safePointsBottom, int frameUpdateInterval)
        : m_safePointsBottom(safePointsBottom), m_frameUpdateInterval(frameUpdateInterval)
    {
    }

    bool IsPaused() const override { return m_isPaused; }
    void SetPaused(bool isPaused) override { m_isPaused = isPaused; }
    engine::Rect SafeArea(bool force) override;
    engine::Rect SafeAreaWithoutKeyboard() override;

private:
    void Refresh(std::int64_t frame, int height);

    int m_safePointsBottom;
    int m_frameUpdateInterval;
    std::optional<std::int64_t> m_lastUpdatedFrame;
    int m_lastUpdatedHeight = 0;
    int m_top = 0;
    int m_bottom = 0;
    bool m_isPaused = false;
};

/// The engine's own safe area, kept for some frames; small old phones get a free band above.
class SafeAreaDetectorIos final : public ISafeAreaDetector
{
public:
    explicit SafeAreaDetectorIos(int frameUpdateInterval) : SafeAreaDetectorIos(32, frameUpdateInterval) {}
    SafeAreaDetectorIos(int iphone5TopSafeSpace, int frameUpdateInterval)
        : m_iphone5TopSafeSpace(iphone5TopSafeSpace), m_frameUpdateInterval(frameUpdateInterval)
    {
    }

    bool IsPaused() const override { return m_isPaused; }
    void SetPaused(bool isPaused) override { m_isPaused = isPaused; }
    engine::Rect SafeArea(bool force) override;
    engine::Rect SafeAreaWithoutKeyboard() override { return SafeArea(true); }

private:
    engine::Rect Compute() const;

    int m_iphone5TopSafeSpace;
    int m_frameUpdateInterval;
    engine::Rect m_safeAreaCached;
    std::optional<std::int64_t> m_lastUpdatedFrame;
    int m_lastUpdatedWidth = 0;
    bool m_isPaused = false;
};

class SafeAreaDetectorEngine final : public ISafeAreaDetector
{
public:
    bool IsPaused() const override { return m_isPaused; }
    void SetPaused(bool isPaused) override { m_isPaused = isPaused; }
    engine::Rect SafeArea(bool) override;
    engine::Rect SafeAreaWithoutKeyboard() override { return SafeArea(true); }

private:
    bool m_isPaused = false;
};

/// Keeps, for each size of the screen, the lowest safe area that was ever seen: a bar that comes and goes
/// moves nothing.
class SafeAreaMinSizeDetector final : public ISafeAreaDetector
{
public:
    explicit SafeAreaMinSizeDetector(std::unique_ptr<ISafeAreaDetector> detector)
        : m_detector(std::move(detector))
    {
    }

    bool IsPaused() const override { return m_detector->IsPaused(); }
    void SetPaused(bool isPaused) override { m_detector->SetPaused(isPaused); }
    engine::Rect SafeArea(bool force) override;
    engine::Rect SafeAreaWithoutKeyboard() override { return m_detector->SafeAreaWithoutKeyboard(); }

private:
    std::map<std::pair<int, int>, engine::Rect> m_safeAreas;
    std::unique_ptr<ISafeAreaDetector> m_detector;
};

} // namespace core
