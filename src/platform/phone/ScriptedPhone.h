#pragma once

#include "engine/Host.h"
#include "platform/phone/PhoneClass.h"

#include <mutex>
#include <optional>

namespace platform
{

/// Stands in for the phone: it takes the calls of all native modules, and answers like a friendly phone, in
/// the frame after the call. What it tells of the device is that of the host's screen, and of the computer.
class ScriptedPhone final : public IJavaHost
{
public:
    struct Settings
    {
        /// The player's, as "de" or "pt-BR"; the computer's own when empty.
        std::string Language;
        /// Interstitials and the banner. Rewarded videos are always there.
        bool HasAds = false;
        /// Takes every call and every message, from any thread, one at a time.
        CallNote Note;
    };

    explicit ScriptedPhone(Settings settings);

    /// A message that comes from outside, in the next frame.
    void Send(std::string message, std::string data);
    /// What the phone itself sends under this name reads like this from now on; without data it never comes.
    void Replace(const std::string& message, std::optional<std::string> data);

    std::shared_ptr<IJavaClass> FindClass(std::string_view name) override;

    // For those who add modules.

    const Settings& Chosen() const { return m_settings; }
    /// To a class, which is made when it isn't there.
    void AddMethods(const std::string& className, const PhoneClass::Methods& methods);
    /// A message of the phone itself, in the next frame or so many seconds later.
    void Answer(std::string message, std::string data = {}, double delay = 0);
    /// A method that is answered with a message.
    PhoneClass::Method Answers(std::string message, std::string data = {});
    /// What happens on the phone without a call.
    void Note(std::string_view text);

private:
    struct Message
    {
        std::string Name;
        std::string Data;
        double Time;
        bool IsOwn;
    };

    void Add(Message message);
    void SendDue();

    Settings m_settings;
    std::map<std::string, std::shared_ptr<PhoneClass>, std::less<>> m_classes;
    JavaObject m_messageHandler;
    std::vector<Message> m_messages; // by time
    std::map<std::string, std::optional<std::string>> m_replacements;
    std::mutex m_noteMutex;
    engine::Subscription m_stageReached;
};

} // namespace platform
