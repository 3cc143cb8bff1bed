#include "modules/tournaments/screen/TournamentsEdmWindow.h"

#include "engine/Type.h"
#include "modules/tournaments/TournamentsController.h"

#include <charconv>
#include <sstream>

namespace modules::tournaments
{

void TournamentsEdmWindow::OnEnabled()
{
    m_clicked = m_awardsButton->Clicked.Subscribe([this] { StartRoutine(SetAward()); });
}

void TournamentsEdmWindow::OnDisabled()
{
    m_clicked = {};
    StopRoutines();
}

/// With their pictures at hand, so that the player sees them at once.
engine::Routine TournamentsEdmWindow::SetAward()
{
    const auto* tournaments = TournamentsController::Instance();
    if (!tournaments) co_return;

    std::vector<std::uint32_t> awards;
    std::istringstream words(m_awardsInput->GetText());
    for (std::string word; words >> word;)
    {
        std::uint32_t award = 0;
        const char* end = word.data() + word.size();
        const auto [rest, error] = std::from_chars(word.data(), end, award);
        if (error == std::errc() && rest == end) awards.push_back(award);
    }
    common::IPlayerAwards& giver = tournaments->Services.Awards;
    const auto waiting = std::make_shared<std::size_t>(awards.size());
    for (const std::uint32_t award : awards)
        giver.GetAwardSprite(award, [waiting](const common::IPlayerAwards::Picture&) { --*waiting; });
    while (*waiting > 0)
        co_await engine::NextFrame();
    for (const std::uint32_t award : awards)
        giver.ClaimAward(award);
}

} // namespace modules::tournaments

template struct engine::Registered<modules::tournaments::TournamentsEdmWindow>;
