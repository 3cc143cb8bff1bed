#include "core/screen/SafeAreaDetector.h"

#include "engine/Host.h"
#include "engine/Screen.h"
#include "platform/JavaBridge.h"

namespace core
{

namespace
{

engine::Screen& SafeAreaScreen()
{
    return engine::Host::Current().State<engine::Screen>();
}

bool IsRefreshDue(std::optional<std::int64_t> last, std::int64_t frame, int interval)
{
    return !last || frame - *last > interval;
}

/// In pixels. Where the phone can't tell, what was known before holds.
int AskPhone(std::string_view method, int known, const platform::JavaArguments& arguments = {})
{
    engine::Host::Current().Guard(
        [&]
        {
            known = platform::JavaBridge::FindClass("com.vellmont.core.CoreEngineUtils")
                        ->Call(method, arguments)
                        .To<std::int32_t>();
        });
    return known;
}

} // namespace

engine::Rect SafeAreaDetectorAndroid::SafeArea(bool force)
{
    const engine::Vector2 screen = SafeAreaScreen().Size();
    const int height = int(screen.Y);
    const std::int64_t frame = engine::Host::Current().GameTime().Frame();
    const bool isDue =
        IsRefreshDue(m_lastUpdatedFrame, frame, m_frameUpdateInterval) || height != m_lastUpdatedHeight;
    if (force || (!m_isPaused && isDue)) Refresh(frame, height);
    return {0, float(m_bottom), screen.X, screen.Y - float(m_top) - float(m_bottom)};
}

void SafeAreaDetectorAndroid::Refresh(std::int64_t frame, int height)
{
    m_top = AskPhone("GetStatusBarHeight", m_top);
    if (height != m_lastUpdatedHeight) m_bottom = AskPhone("PointsToPixels", m_bottom, {m_safePointsBottom});
    m_lastUpdatedFrame = frame;
    m_lastUpdatedHeight = height;
}

engine::Rect SafeAreaDetectorAndroid::SafeAreaWithoutKeyboard()
{
    const engine::Vector2 screen = SafeAreaScreen().Size();
    const auto top = float(AskPhone("GetStatusBarHeight", m_top));
    const auto keyboard = float(AskPhone("GetKeyboardHeight", 0));
    return {0, keyboard, screen.X, screen.Y - top - keyboard};
}

engine::Rect SafeAreaDetectorIos::SafeArea(bool force)
{
    const int width = int(SafeAreaScreen().Width());
    const std::int64_t frame = engine::Host::Current().GameTime().Frame();
    const bool isDue =
        IsRefreshDue(m_lastUpdatedFrame, frame, m_frameUpdateInterval) || width != m_lastUpdatedWidth;
    if (force || (!m_isPaused && isDue))
    {
        m_safeAreaCached = Compute();
        m_lastUpdatedFrame = frame;
        m_lastUpdatedWidth = width;
    }
    return m_safeAreaCached;
}

engine::Rect SafeAreaDetectorIos::Compute() const
{
    const engine::Vector2 screen = SafeAreaScreen().Size();
    const engine::Rect area = SafeAreaScreen().SafeArea();
    if (screen.Y <= 1136 && std::abs(area.Height - screen.Y) < 0.1f)
        return {0, 0, screen.X, screen.Y - float(m_iphone5TopSafeSpace)};
    return area;
}

engine::Rect SafeAreaDetectorEngine::SafeArea(bool)
{
    return SafeAreaScreen().SafeArea();
}

engine::Rect SafeAreaMinSizeDetector::SafeArea(bool force)
{
    const engine::Rect area = m_detector->SafeArea(force);
    const engine::Vector2 screen = SafeAreaScreen().Size();
    const bool isValid = (area.Width > area.Height) == (screen.X > screen.Y);
    const auto known = m_safeAreas.find({int(screen.X), int(screen.Y)});
    if (known != m_safeAreas.end() && (!isValid || area.Height >= known->second.Height)) return known->second;

    if (isValid) m_safeAreas[{int(screen.X), int(screen.Y)}] = area;
    return area;
}

} // namespace core
