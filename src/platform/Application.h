#pragma once

#include "engine/Event.h"

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

namespace platform
{

/// What the device offers the program as a whole.
class Application
{
public:
    static constexpr std::string_view Version = "1.0.0";

    /// That of the running host.
    static Application& Current();

    /// Everything that the program keeps lies in it.
    void SetDataFolder(std::filesystem::path folder) { m_dataFolder = std::move(folder); }
    /// Throws when none is set.
    const std::filesystem::path& DataFolder() const;
    /// The private, writable part that goes when the player's data are deleted.
    std::filesystem::path PersistentFolder() const { return DataFolder() / "files"; }

    bool HasNetwork() const { return m_hasNetwork; }
    void SetNetwork(bool hasNetwork) { m_hasNetwork = hasNetwork; }

    /// The program ends with this frame and begins anew, as after an installation or a long time.
    void Restart();
    bool IsRestarting() const { return m_isRestarting; }

    /// Frames a second. Phones give few to a program that doesn't ask.
    int TargetFrameRate() const { return m_targetFrameRate; }
    void SetTargetFrameRate(int framesPerSecond) { m_targetFrameRate = framesPerSecond; }

    /// The device doesn't dim its screen, or lock itself, by its own settings.
    bool KeepsScreenOn() const { return m_keepsScreenOn; }
    void SetKeepsScreenOn(bool keepsScreenOn) { m_keepsScreenOn = keepsScreenOn; }

    /// The player leaves the program, which goes on.
    engine::Event<Application> SentToBackground;
    void SendToBackground() { SentToBackground.Raise(); }

    /// Hands a web address to the device's browser. On virtual time it is only logged.
    void OpenLink(const std::string& link);

private:
    std::filesystem::path m_dataFolder;
    bool m_hasNetwork = true;
    int m_targetFrameRate = 30;
    bool m_keepsScreenOn = false;
    bool m_isRestarting = false;
};

} // namespace platform
