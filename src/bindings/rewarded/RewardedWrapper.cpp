#include "bindings/rewarded/RewardedWrapper.h"

#include "persistence/providers/IDataProvider.h"
#include "profile/GameSettings.h"
#include "sound/PlaybackController.h"
#include "ui/windows/WindowsManager.h"

namespace bindings
{

using modules::rewarded::RewardedManager;
using modules::rewarded::RewardedProgress;
using modules::rewarded::RewardedState;

namespace
{

constexpr const char* UndoKey = "game_undo";
constexpr const char* AutocompleteKey = "game_autocomplete";

} // namespace

RewardedWrapper::RewardedWrapper(RewardedManager& manager, native_bridge::IVellUtils& utils,
    persistence::IDataProvider& values, profile::UserProfileManager& profile,
    const profile::ExtendedParams& params)
    : m_manager(manager), m_utils(utils), m_values(values), m_profile(profile), m_params(params)
{
    const auto setFree = [this](bool isAdsEnabled)
    {
        for (const char* key : {UndoKey, AutocompleteKey})
            m_manager.SetFreeStatus(key, !isAdsEnabled);
    };
    setFree(profile.GameSettings.IsAdsEnabled);
    m_adsChanged = profile.GameSettings.AdsEnabledValueChanged.Subscribe(setFree);
    m_soundRequested = manager.SoundRequested.Subscribe([](modules::rewarded::SoundPlacement)
        { sound::PlaybackController::PlaySound(sound::SoundType::BtnTap); });
}

void RewardedWrapper::GiveStartUses()
{
    const auto give = [this](const char* key, bool isCounted, auto& uses, int start)
    {
        const std::string given = fmt::format("rewarded.{}.start_uses_given", key);
        if (!isCounted || m_values.GetValue(given, false)) return;

        if (uses < start) uses = start;
        m_values.SetValue(given, true);
    };
    auto& settings = m_profile.GameSettings;
    give(UndoKey, m_params.IsUndoRewardedEnabled(), settings.UndoCount, m_params.UndoStartCount());
    give(AutocompleteKey, m_params.IsAutoCompleteRewardedEnabled(), settings.AutoCompleteCount,
        m_params.AutoCompleteStartCount());
}

void RewardedWrapper::Offer(const std::string& reward, std::function<void()> onDone)
{
    const bool isUndo = reward == UndoKey;
    if (auto* item = m_manager.Settings.GetItemByKey(reward))
        item->CountRewards = isUndo ? m_params.UndoRewardCount() : m_params.AutoCompleteRewardCount();

    m_utils.HideStatusBar();
    m_manager.GetReward(reward,
        [this, isUndo, onDone = std::move(onDone)](const RewardedProgress& progress)
        {
            auto& settings = m_profile.GameSettings;
            if (progress.State == RewardedState::CompletedAd)
            {
                if (isUndo)
                    settings.UndoCount += progress.Count;
                else
                    settings.AutoCompleteCount += progress.Count;
            }
            if (progress.State != RewardedState::FinallyDone && progress.State != RewardedState::Error)
                return;
            // Whatever is on top by now: the game may have ended under the offer.
            ui::WindowsManager::TellOpenedAgain();
            onDone();
        });
}

void BindRewarded(core::ContextBase& project)
{
    project.Bind<RewardedManager(
        native_bridge::AdsManager&, native_bridge::IConfigController&, core::ILocalizationListener&)>();
    project.Bind<RewardedWrapper(RewardedManager&, native_bridge::IVellUtils&, persistence::IDataProvider&,
        profile::UserProfileManager&, profile::ExtendedParams&)>();
}

} // namespace bindings
