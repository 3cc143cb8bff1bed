#pragma once

#include "core/di/ProjectContext.h"
#include "engine/Subscriptions.h"
#include "native_bridge/IVellAppController.h"

namespace shell
{

/// Whether everything has been made that the scenes need.
class Launch
{
public:
    static Launch& Current();

    engine::Event<Launch> OnAllObjectsInitialized;

    bool IsAllObjectsInitialized() const { return m_isDone; }
    void Finish();

private:
    bool m_isDone = false;
};

/// Makes the services of the whole run: what the phone answers for first, the rest when it has told which
/// groups the player is in. A service that can't start is reported, and the game goes on without it.
class GameProjectContext final : public core::ProjectContext
{
protected:
    void InitContainer() override;

private:
    engine::Routine CreateOtherObjects();
    void HearRequests();
    void CreateFirstServices();
    void CreateLocalization();
    void CreateNotifications();
    void CreateFontsController();
    void CreateNetwork();
    void CreateScreenServices();
    void CreateGameServices();
    template <class T, class... Args>
    T& Make(Args&&... args);

    engine::Subscriptions m_requests;
};

} // namespace shell
