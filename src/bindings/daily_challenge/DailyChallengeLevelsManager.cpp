#include "bindings/daily_challenge/DailyChallengeLevelsManager.h"

#include "core/ApplicationUtils.h"
#include "engine/Assets.h"
#include "platform/WorkQueues.h"
#include "platform/files/IFiles.h"
#include "profile/GameException.h"

#include <fmt/format.h>

namespace bindings
{

namespace
{

std::string LevelsFileName(int month)
{
    return fmt::format("{}_2022.qpx", month);
}

std::filesystem::path CopiedLevels(int month)
{
    return core::ApplicationUtils::OpsResources() / "DC" / LevelsFileName(month);
}

/// None when the program lacks the list.
std::optional<platform::Bytes> ReadOwnLevels(int month)
{
    const auto path = engine::FindAsset("packages/" + LevelsFileName(month));
    if (path.empty()) return {};

    const std::string content = engine::ReadFile(path);
    return platform::Bytes(content.begin(), content.end());
}

} // namespace

void DailyChallengeLevelsManager::DownloadAllLevels()
{
    const auto files = platform::CurrentFiles();
    for (int month = 1; month <= 12; ++month)
    {
        const auto copy = CopiedLevels(month);
        if (files->IsFile(copy)) continue;

        const auto levels = ReadOwnLevels(month);
        if (!levels) continue; // reported when it is played
        platform::WorkQueues::Current().Run(copy,
            [files, copy, levels]
            {
                std::error_code error = platform::MakeFolders(*files, copy.parent_path());
                if (!error) error = platform::ReplaceFile(*files, copy, *levels);
                return [copy, error]
                {
                    if (error)
                        profile::SendGameException({profile::GameExceptionModuleType::game, copy.string(),
                            profile::GameExceptionReasonType::download_error, "", error.message()});
                };
            });
    }
}

std::optional<std::vector<DailyChallengeLevelData>> DailyChallengeLevelsManager::LoadLevelsForOneMonth(
    int month)
{
    const auto path = CopiedLevels(month);
    platform::Bytes copied;
    if (!platform::CurrentFiles()->Read(path, copied))
        if (auto levels = DailyChallengeLevelsParser::Parse(path, copied)) return levels;

    if (const auto own = ReadOwnLevels(month)) return DailyChallengeLevelsParser::Parse(path, *own);
    profile::SendGameException(
        {profile::GameExceptionModuleType::game, path.string(), profile::GameExceptionReasonType::no_file});
    return {};
}

std::int32_t DailyChallengeLevelsManager::LevelFor(int month, int day)
{
    constexpr std::int32_t UsualLevel = 1;
    const auto levels = LoadLevelsForOneMonth(month);
    if (!levels) return UsualLevel;

    const auto found = std::ranges::find(*levels, day, &DailyChallengeLevelData::Day);
    return found == levels->end() ? UsualLevel : found->LevelId;
}

} // namespace bindings
