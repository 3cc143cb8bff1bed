/*
 * Keeps one player's identity and session count in phone.json and answers the program's questions
 * about them. PhoneSessions reads the file when the modules are added; LifecycleInit then begins a
 * session and puts a listener in the persistent scene, through which pauses reach SetPaused. A new
 * session or user id is saved as soon as it is made. The files, data folder and host must be in
 * place before AddPlayerModules runs.
 */
#include "platform/Application.h"
#include "platform/files/IFiles.h"
#include "platform/phone/Modules.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace platform
{

namespace
{

constexpr double LongestBreakInSession = 300;

std::string MakePhoneId()
{
    engine::Random& chance = engine::Host::Current().ShowChance();
    // Padding each half to 16 digits keeps leading zeros, so an id doesn't get shorter by chance.
    return fmt::format("{:016x}{:016x}", chance.Next(), chance.Next());
}

std::int64_t MillisecondsSince1970()
{
    // A tick is 100 nanoseconds, so 10,000 make a millisecond.
    return (engine::Host::Current().WorldClock().UtcNow().Ticks() - engine::DateTime::UnixEpochTicks) /
           10'000;
}

/// What the phone knows of the player from the first start on.
struct PhonePlayer
{
    // These defaults are a new player: each default construction draws ids from the host's chance,
    // also the one that get makes before it fills in the stored values.
    std::string InstallationId = MakePhoneId();
    std::string UserId = MakePhoneId();
    std::int64_t InstallTime = MillisecondsSince1970();
    std::int32_t Session = 0;

    NLOHMANN_DEFINE_TYPE_INTRUSIVE(PhonePlayer, InstallationId, UserId, InstallTime, Session)
};

PhonePlayer ReadPlayer(const std::filesystem::path& path)
{
    Bytes stored;
    // A file that can't be read gives a new player without a warning, as on the first start.
    if (CurrentFiles()->Read(path, stored)) return {};
    try
    {
        // A missing field throws here just as broken text does, and then nothing stored is kept.
        return nlohmann::json::parse(stored).get<PhonePlayer>();
    }
    catch (const nlohmann::json::exception& error)
    {
        engine::LogWarning(fmt::format("The phone has forgotten who plays: {}", error.what()));
        return {};
    }
}

/// Hears when the program leaves the screen and when it comes back.
class PauseListener final : public engine::Component, public engine::IPauseChanged
{
public:
    // Must be set before the first pause, since calling an empty function throws.
    std::function<void(bool)> Changed;

private:
    void OnPauseChanged(bool isPaused) override { Changed(isPaused); }
};

class PhoneSessions
{
public:
    explicit PhoneSessions(ScriptedPhone& phone) : m_phone(phone) {}

    const PhonePlayer& Player() const { return m_player; }

    void Begin()
    {
        // Saved before it is announced; a new player's first session is 1.
        ++m_player.Session;
        Save();
        m_phone.Answer("VLSessionStateChanged", StateMessage("started"));
    }

    /// From the next start on somebody else plays, of whom no service knows anything.
    void ForgetPlayer()
    {
        // Installation id, install time and session count stay. GetVuid goes on giving the old id
        // in this run, because it copied it at registration.
        m_player.UserId = MakePhoneId();
        Save();
    }

    void SetPaused(bool isPaused)
    {
        const double now = engine::Host::Current().WorldClock().Seconds();
        m_phone.Answer("VLApplicationStateChanged", StateMessage(isPaused ? "background" : "foreground"));
        // 300 seconds away still merge into the old session; 301 stop it, and Begin makes the
        // next.
        if (isPaused)
        {
            m_pauseTime = now;
            m_phone.Answer("VLSessionStateChanged", StateMessage("may_stop"));
        }
        else if (now - m_pauseTime <= LongestBreakInSession)
            m_phone.Answer("VLSessionStateChanged", StateMessage("merged"));
        else
        {
            m_phone.Answer("VLSessionStateChanged", StateMessage("stopped"));
            Begin();
        }
    }

private:
    void Save() const
    {
        const std::string text = nlohmann::json(m_player).dump();
        const auto error = ReplaceFile(*CurrentFiles(), m_path, Bytes(text.begin(), text.end()));
        if (error) engine::LogWarning(fmt::format("The phone won't remember who plays: {}", error.message()));
    }

    ScriptedPhone& m_phone;
    // Must stand before m_player, whose initializer reads from it.
    std::filesystem::path m_path = Application::Current().DataFolder() / "phone.json";
    PhonePlayer m_player = ReadPlayer(m_path);
    double m_pauseTime = 0;
};

} // namespace

void AddPlayerModules(ScriptedPhone& phone)
{
    const auto sessions = std::make_shared<PhoneSessions>(phone);
    // Refers into sessions. The fixed answers below copy from it, whereas the session id is read
    // anew at each call, as Begin changes it.
    const PhonePlayer& player = sessions->Player();

    phone.AddMethods("com.vellmont.lifecycle.engine.LifecyclePlugin",
        {
            {"LifecycleInit",
                [sessions](const JavaArguments&)
                {
                    auto& persistent = engine::Host::Current().Scenes().Persistent();
                    persistent.AddChild("PauseListener").Add<PauseListener>().Changed =
                        [sessions](bool isPaused) { sessions->SetPaused(isPaused); };
                    sessions->Begin();
                    return JavaValue();
                }},
            {"GetCurrentSessionId", [sessions](const JavaArguments&) { return sessions->Player().Session; }},
        });
    phone.AddMethods("com.vellmont.identification.engine.IdentificationPlugin",
        {
            {"GetVuid", Always(player.UserId)},
            {"GetVellAppId", Always(player.InstallationId)},
        });
    phone.AddMethods("com.vellmont.wrappers.VellUtils", {{"GetInstallDate", Always(player.InstallTime)}});
    phone.AddMethods("com.vellmont.consent2.engine.ConsentPlugin",
        {
            {"ConsentInit", phone.Answers("VConsent", R"({"consent":true})")},
            {"SubscribeOnConsentChanges", Nothing},
            {"SubscribeOnDeleteUserData", Nothing},
            {"DeleteUserDataFinished",
                [sessions](const JavaArguments&)
                {
                    sessions->ForgetPlayer();
                    return JavaValue();
                }},
            {"ShowPrivacySettings", OpenPhoneOnlyPage},
            {"ShowPrivacyPreferences", OpenPhoneOnlyPage},
            {"IsPrivacyPreferencesAvailable", Always(true)},
            {"GetApplies", Always(0)},
        });
}

} // namespace platform
