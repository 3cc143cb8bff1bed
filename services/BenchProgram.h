#pragma once

#include "engine/Host.h"
#include "net/ServiceLinks.h"
#include "platform/Application.h"
#include "platform/phone/ScriptedPhone.h"
#include "services/Services.h"

#include <fmt/format.h>

#include <random>

namespace services
{

/// For benchmarks: a program on a phone, with services of its own and a disk in its own folder.
class BenchProgram
{
public:
    BenchProgram()
    {
        Host.Scenes().SetList({{"Bench", [](engine::Object&) {}}});
        Host.Scenes().Load(0);
        platform::Application::Current().SetDataFolder(m_folder);
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings()));
        net::ServiceLinks::SetAddress(All.Server.Url());
    }
    ~BenchProgram() { std::filesystem::remove_all(m_folder); }
    BenchProgram(const BenchProgram&) = delete;
    BenchProgram& operator=(const BenchProgram&) = delete;

    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
        {
            Host.Outstanding().Settle();
            Clock.Advance(1.0 / 64);
            Host.Frame();
        }
    }

private:
    std::filesystem::path m_folder =
        std::filesystem::temp_directory_path() / fmt::format("bench-{}", std::random_device()());

public:
    Services All;
    engine::VirtualClock Clock;
    engine::Host Host{Clock};
};

} // namespace services
