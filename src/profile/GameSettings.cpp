#include "profile/GameSettings.h"

#include "profile/ExtendedParams.h"

namespace profile
{

int GameSettings::GetBotDifficulty(int gameModeType) const
{
    constexpr int FirstModuleMode = 2;
    const bool hasOwn = gameModeType >= FirstModuleMode && m_params.IsBotDcLoPfhEnabled();
    return hasOwn ? BotDifficultyForModulesLevels : BotDifficulty;
}

void GameSettings::OnNewGameStarted()
{
    if (!m_params.IsBotDcLoPfhEnabled()) return;

    auto& latest = m_record.Change().LastDefaultLevelsDifficulties;
    latest.push_back(BotDifficulty);
    const std::size_t needed = std::size_t(m_params.BotDcLoPfhStartsNeed());
    if (latest.size() > needed) latest.erase(latest.begin(), latest.end() - std::ptrdiff_t(needed));
    m_record.Write();
    if (latest.size() == needed) StepModulesDifficulty(latest);
}

void GameSettings::StepModulesDifficulty(const std::vector<std::int32_t>& latest)
{
    const auto countOf = [&](std::int32_t difficulty) { return std::ranges::count(latest, difficulty); };
    std::int32_t target = -1;
    std::ptrdiff_t most = 0;
    bool isUnique = true;
    for (const std::int32_t difficulty : latest)
    {
        const auto count = countOf(difficulty);
        if (count > most)
        {
            target = difficulty;
            isUnique = true;
        }
        else if (count == most && difficulty != target)
            isUnique = false;
        most = std::max(most, count);
    }
    if (!isUnique) return;

    const int current = BotDifficultyForModulesLevels;
    if (target != current) BotDifficultyForModulesLevels = current + (target > current ? 1 : -1);
}

} // namespace profile
