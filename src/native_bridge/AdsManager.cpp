#include "native_bridge/AdsManager.h"

#include "core/MainThreadDispatcher.h"
#include "core/RoutineRunner.h"
#include "core/ScreenUtils.h"
#include "engine/Host.h"
#include "engine/Screen.h"
#include "native_bridge/AndroidInvoker.h"
#include "native_bridge/IVellAppController.h"
#include "native_bridge/StateMessage.h"
#include "native_bridge/VellDispatcher.h"

#include <cmath>

namespace native_bridge
{

std::vector<core::TypeId> AdsManager::WaitsFor() const
{
    return core::TypesOf<IVellAppController>();
}

void AdsManager::OnInitialize()
{
    m_nativeMessages = VellDispatcher::RegisterListener(
        [this](const std::string& message, const std::string& data) { OnNativeMessage(message, data); });
    AndroidInvoker::CallStatic(AndroidModule::Ads, "AdsInit", {R"({"logs":False})"});
}

void AdsManager::OnNativeMessage(const std::string& message, const std::string& data)
{
    const auto post = core::MainThreadDispatcher::EnqueueStatic;
    if (message == "VASdkInitialized") post([this] { OnModuleReady(); });
    if (message == "VAInterstitialStateChanged")
        if (const auto state = StateFrom<AdState>(data))
            post([this, state] { OnInterstitialStateChanged(*state); });
    if (message == "VARewardedStateChanged")
        if (const auto state = StateFrom<AdState>(data))
            post([this, state] { OnAdStateChanged(*state, m_videos); });
    if (message == "VCrossPromoCallbackChanged")
        if (const auto state = StateFrom<CrossPromoState>(data))
            post([this, state] { OnCrossPromoStateChanged(*state); });
    if (message == "VAAdsStatusChanged")
    {
        const auto status = core::ParseJsonFull<NativeAdsStatus>(data);
        if (std::exchange(m_nativeStatus, status) != status) m_nativeStatusChanged.Raise(status);
    }
}

void AdsManager::OnModuleReady()
{
    if (std::exchange(m_isModuleReady, true)) return; // told twice

    OnNativeModuleInitialized();
    if (!IsInitialized()) SetInitialized();
    if (const auto banner = std::exchange(m_earlyBanner, {})) ShowBanner(banner->Position, banner->Placement);
    for (const engine::Rect& rect : std::exchange(m_earlyBannerRects, {}))
        SetBannerNormalizedRect(rect);
}

void AdsManager::CheckModuleReady() const
{
    if (!m_isModuleReady) throw std::logic_error("Ads not initialized");
}

void AdsManager::Switch(Kind& kind, bool isOn)
{
    CheckModuleReady();
    if (std::exchange(kind.IsOn, isOn) != isOn)
        AndroidInvoker::TellStatic(AndroidModule::Ads, isOn ? kind.Enable : kind.Disable);
}

void AdsManager::SetCrossPromoEnable(bool isOn)
{
    CheckModuleReady();
    m_isCrossPromoOn = isOn;
    if (isOn && !std::exchange(m_isCrossPromoInitialized, true))
        AndroidInvoker::TellStatic(AndroidModule::CrossPromo, "CrossPromoInit");
}

void AdsManager::ShowBanner(VellBannerPosition position, const std::string& placement)
{
    if (!IsInitialized())
    {
        m_earlyBanner = {position, placement};
        return;
    }
    if (!IsBannerEnable()) return;

    const bool isBottom = position == VellBannerPosition::bottom;
    const float inset = isBottom && m_isSafeAreaBannerEnabled ? core::ScreenUtils::SafeArea().Y : 0;
    m_isBannerSeen |= AndroidInvoker::TellStatic(
        AndroidModule::Ads, "ShowBanner", {placement, isBottom ? "BOTTOM" : "TOP", int(std::ceil(inset))});
    OnBannerShowHideCall(true);
}

void AdsManager::HideBanner()
{
    m_earlyBanner.reset();
    if (!IsInitialized()) return;

    m_isBannerSeen &= !AndroidInvoker::TellStatic(AndroidModule::Ads, "HideBanner");
    OnBannerShowHideCall(false);
}

int AdsManager::GetBannerHeight() const
{
    if (m_maxBannerHeight) return *m_maxBannerHeight;
    if (m_isModuleReady)
        m_lastBannerHeight =
            AndroidInvoker::AskStatic(AndroidModule::Ads, "GetBannerHeight", m_lastBannerHeight);
    return m_lastBannerHeight;
}

void AdsManager::SetBannerNormalizedRect(const engine::Rect& rect)
{
    const float screenHeight = engine::Host::Current().State<engine::Screen>().Height();
    const int height = int(std::nearbyint(rect.Height * screenHeight));
    if (m_isModuleReady)
        m_maxBannerHeight =
            AndroidInvoker::AskStatic(AndroidModule::Ads, "GetBannerHeight", height, {height});
    else
    {
        m_maxBannerHeight = height;
        m_earlyBannerRects.push_back(rect);
    }
}

engine::Rect AdsManager::GetNativeAdPos(const engine::Placement& place)
{
    constexpr float Half = 0.5f;

    const engine::Vector2 screen = engine::Host::Current().State<engine::Screen>().WorldSize();
    const auto corners = place.WorldCorners();
    const auto [left, right] = std::ranges::minmax(corners | std::views::transform(&engine::Vector2::X));
    const auto [low, high] = std::ranges::minmax(corners | std::views::transform(&engine::Vector2::Y));
    const float x = left / screen.X + Half, width = (right - left) / screen.X;
    return {x > Half ? 0 : x, Half - high / screen.Y, width < Half ? 1 : width, (high - low) / screen.Y};
}

bool AdsManager::IsInterstitialReady(const std::string& placement) const
{
    return IsInterstitialEnable() && IsInitialized() &&
           AndroidInvoker::AskStatic(AndroidModule::Ads, "IsInterstitialReady", false, {placement});
}

bool AdsManager::ShowInterstitial(const std::string& placement)
{
    const bool isShown =
        IsInterstitialEnable() && IsInitialized() &&
        AndroidInvoker::AskStatic(AndroidModule::Ads, "ShowInterstitial", false, {placement});
    if (isShown) OnInterstitialStateChanged(AdState::showing);
    return isShown;
}

void AdsManager::ShowInterstitial(const std::string& placement, StateHandler handler)
{
    if (!m_currentHandler && IsInitialized())
    {
        m_currentHandler = handler;
        if (ShowInterstitial(placement)) return;
        m_currentHandler = nullptr;
    }
    if (handler) handler(AdState::noads);
}

bool AdsManager::IsRewardedReady(const std::string& placement) const
{
    return IsRewardedEnable() && IsInitialized() &&
           AndroidInvoker::AskStatic(AndroidModule::Ads, "IsRewardedCached", false, {placement});
}

bool AdsManager::ShowRewardedVideo(const std::string& placement)
{
    const bool isShown = IsRewardedEnable() && IsInitialized() &&
                         AndroidInvoker::AskStatic(AndroidModule::Ads, "ShowRewarded", false, {placement});
    if (isShown) OnAdStateChanged(AdState::showing, m_videos);
    return isShown;
}

bool AdsManager::ShowCrossPromo()
{
    const bool isShown = IsCrossPromoEnable() && IsInitialized() &&
                         AndroidInvoker::AskStatic(AndroidModule::CrossPromo, "CrossPromoShow", false);
    if (isShown) OnCrossPromoStateChanged(CrossPromoState::showing);
    return isShown;
}

void AdsManager::OnAdStateChanged(AdState state, Shows& shows)
{
    const StateHandler handler = m_currentHandler;
    if (state == AdState::showing)
    {
        shows.IsOneOpen = true;
        WaitForEnd();
    }
    if (state == AdState::closed || state == AdState::noads)
    {
        shows.IsOneOpen = false;
        m_currentHandler = nullptr;
    }
    shows.StateChanged.Raise(state);
    if (handler) handler(state);
}

void AdsManager::OnCrossPromoStateChanged(CrossPromoState state)
{
    m_isCrossPromoOpen = state != CrossPromoState::closed && state != CrossPromoState::noAds;
    if (state == CrossPromoState::showing) WaitForEnd();
    m_crossPromoStateChanged.Raise(state);
}

void AdsManager::WaitForEnd()
{
    m_untoldEnd.Stop();
    m_untoldEnd = core::RoutineRunner::StartCor(EndWhenUncovered());
}

engine::Routine AdsManager::EndWhenUncovered()
{
    constexpr float InFront = 3;         // seconds
    constexpr float LongestFrame = 0.2f; // what took longer was an absence

    engine::Host& host = engine::Host::Current();
    for (float left = InFront; left > 0;)
    {
        co_await engine::NextFrame();
        const float seconds = std::min(host.GameTime().RealDelta(), LongestFrame);
        left = host.HasFocus() ? left - seconds : InFront;
    }
    if (m_interstitials.IsOneOpen) OnInterstitialStateChanged(AdState::closed);
    if (m_videos.IsOneOpen) OnAdStateChanged(AdState::closed, m_videos);
    if (m_isCrossPromoOpen) OnCrossPromoStateChanged(CrossPromoState::closed);
}

void AdsManager::SetLevelAttempt(int levelAttempt)
{
    AndroidInvoker::TellStatic(AndroidModule::Ads, "SetLevelAttempt", {levelAttempt});
}

} // namespace native_bridge
