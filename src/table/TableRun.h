/*
 * Sets up a running host with a profile, a scripted phone, a project container and English texts,
 * then builds a canvas with a windows manager on it. A test opens windows through Windows, lets
 * time pass with Run or Turn and looks objects up by name. The constructor's order carries the
 * setup: the player comes first, and the manager is initialised last, with the table's scene
 * settings.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "engine/Screen.h"
#include "engine/Template.h"
#include "localization/GameTexts.h"
#include "platform/phone/ScriptedPhone.h"
#include "profile/ProfileRun.h"
#include "table/TableSceneSettings.h"
#include "ui/windows/WindowsManager.h"

namespace table
{

/// For tests: a scene in which the table's windows can be opened, with a profile.
struct TableRun
{
    explicit TableRun(engine::Device device = engine::Device::Phone(), nlohmann::json config = nullptr)
        : Player(std::make_shared<platform::MemoryFiles>(), std::move(config))
    {
        engine::Host& host = Player.Run.Host.Running;
        host.State<engine::Screen>().SetModel(device);
        platform::JavaBridge::Connect(
            std::make_unique<platform::ScriptedPhone>(platform::ScriptedPhone::Settings{"en"}));
        Player.Run.Host.Make("Project").Add<Project>(Player);
        m_texts = localization::MakeGameTexts({{"en"}});
        engine::DefineTemplate("table_run", "<Object><CanvasScaler/><Canvas/><WindowsManager/></Object>");
        // Windows is a plain pointer to a component of the object made here; TableRun doesn't own
        // it.
        Windows = engine::MakeFromTemplate("table_run", *host.Scenes().Find()).Find<ui::WindowsManager>();
        Windows->Initialize({TableSceneSettings()}, nullptr);
    }

    void Run(double seconds) { Player.Run.Host.Run(seconds); }
    // Ends in LandscapeLeft whatever the orientation was before, then lets frames pass for the
    // windows to follow.
    void Turn()
    {
        Player.Run.Host.Running.State<engine::Screen>().Turn(engine::Orientation::LandscapeLeft);
        Run(0.1);
    }
    // The name must exist below the manager's object, because the result is dereferenced.
    engine::Object& Find(std::string_view name) const { return *Windows->Owner().FindChild(name); }

    profile::ProfileRun Player;
    ui::WindowsManager* Windows;

private:
    struct Project final : core::ProjectContext
    {
        explicit Project(profile::ProfileRun& player) : m_player(player) {}
        void InitContainer() override
        {
            InternalContext().Bind<profile::UserProfileManager>(m_player.Profile);
            InternalContext().Bind<profile::ExtendedParams>(m_player.Params);
        }

        profile::ProfileRun& m_player;
    };

    std::unique_ptr<localization::LocalizationController> m_texts;
};

} // namespace table
