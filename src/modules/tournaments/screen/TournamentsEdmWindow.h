#pragma once

#include "engine/Subscriptions.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/TextField.h"

namespace modules::tournaments
{

/// For those who test the game: claims the awards whose numbers are typed, with spaces between them. Nothing
/// in the game opens it.
class TournamentsEdmWindow final : public engine::Component
{
public:
    static void Describe(auto& type)
    {
        type("AwardsButton", &TournamentsEdmWindow::m_awardsButton);
        type("AwardsInput", &TournamentsEdmWindow::m_awardsInput);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Routine SetAward();

    engine::ObjectRef<engine::Button> m_awardsButton;
    engine::ObjectRef<engine::TextField> m_awardsInput;
    engine::Subscription m_clicked;
};

} // namespace modules::tournaments
