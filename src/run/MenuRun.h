#pragma once

#include "core/di/ProjectContext.h"
#include "profile/UserProfileManager.h"
#include "run/HeadlessGame.h"
#include "ui/SceneHelper.h"

#include <doctest/doctest.h>

namespace run
{

/// For tests: the program in its menu, with a player who has learned the game.
struct MenuRun : HeadlessGame
{
    /// `prepare` is called before the first frame.
    explicit MenuRun(shell::Options options = {}, const std::function<void()>& prepare = {})
        : HeadlessGame(InMenu(std::move(options)))
    {
        if (prepare) prepare();
        Run(1.5);
    }

    template <class T>
    T& Get() const
    {
        return core::Need<T>();
    }
    profile::UserProfileManager& Profile() const { return Get<profile::UserProfileManager>(); }

    /// With what has changed meanwhile.
    void OpenMenuAnew()
    {
        ui::SceneHelper::LoadScene(ui::ProjectScenes::Menu);
        Run(0.5);
    }
    /// Taps one after the other, each when the last one's motions have ended.
    void TapAll(std::initializer_list<std::string_view> names)
    {
        for (const std::string_view name : names)
        {
            Tap(name);
            Run(0.6);
        }
    }

private:
    static shell::Options InMenu(shell::Options options)
    {
        options.Scene = "Menu";
        options.SkipsLessons = true;
        return options;
    }
};

} // namespace run
