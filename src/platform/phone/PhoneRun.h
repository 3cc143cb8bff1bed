#pragma once

#include "engine/TestHost.h"
#include "platform/Application.h"
#include "platform/files/MemoryFiles.h"
#include "platform/phone/ScriptedPhone.h"

namespace platform
{

/// For tests: one run of a program on a scripted phone, which notes all calls and messages.
struct PhoneRun
{
    explicit PhoneRun(ScriptedPhone::Settings settings = {},
        std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>())
        : Files(std::move(files))
    {
        SetFiles(Files);
        Application::Current().SetDataFolder("/data");
        settings.Note = [this](std::string_view call) { m_calls.emplace_back(call); };
        auto phone = std::make_unique<ScriptedPhone>(std::move(settings));
        Phone = phone.get();
        JavaBridge::Connect(std::move(phone));
    }

    std::vector<std::string> TakeCalls() { return std::exchange(m_calls, {}); }

private:
    std::vector<std::string> m_calls; // outlives the host, whose objects call the phone to the last

public:
    engine::TestHost Host;
    std::shared_ptr<MemoryFiles> Files;
    ScriptedPhone* Phone;
};

} // namespace platform
