#include "run/Script.h"

#include "engine/EnumNames.h"
#include "engine/Strings.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "platform/Application.h"
#include "run/HeadlessGame.h"
#include "run/StoredGame.h"
#include "run/TapPlayer.h"
#include "services/Services.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <map>
#include <stdexcept>

namespace run
{

namespace
{

using ScriptWords = std::vector<std::string>;

/// Parted by blanks. What stands in quotes is one word, and so is JSON, which runs to the end of the line.
ScriptWords SplitScriptLine(std::string_view line)
{
    ScriptWords words;
    bool isQuoted = false, isWord = false;
    for (const char& letter : line)
    {
        if (letter == '#' && !isQuoted && !isWord) break;
        if (letter == '{' && !isQuoted && !isWord)
        {
            words.emplace_back(&letter, line.data() + line.size());
            break;
        }
        if (letter == '"')
        {
            isQuoted = !isQuoted;
            if (!isWord) words.emplace_back();
            isWord = true;
        }
        else if (!isQuoted && (letter == ' ' || letter == '\t' || letter == '\r'))
            isWord = false;
        else
        {
            if (!std::exchange(isWord, true)) words.emplace_back();
            words.back() += letter;
        }
    }
    if (isQuoted) throw std::runtime_error("a quote is not closed");
    return words;
}

float ScriptNumber(const std::string& word)
{
    const auto number = engine::TryParseNumber<float>(word);
    if (!number) throw std::runtime_error(fmt::format("{} is no number", word));
    return *number;
}

constexpr std::size_t AnyNumber = 0;

struct ScriptStep
{
    std::size_t WordCount;
    void (*Do)(HeadlessGame& game, const ScriptWords& words);
};

/// What is seen, made as small as a picture, and transparent where that is.
engine::Picture ShrinkLike(const engine::Picture& small, const engine::Picture& large)
{
    engine::Picture shrunk = small;
    for (int y = 0; y < small.Height; ++y)
        for (int x = 0; x < small.Width; ++x)
        {
            if (small.At(x, y)[3] == 0) continue;
            const int left = x * large.Width / small.Width, right = (x + 1) * large.Width / small.Width;
            const int top = y * large.Height / small.Height, bottom = (y + 1) * large.Height / small.Height;
            for (int channel = 0; channel < 3; ++channel)
            {
                int sum = 0;
                for (int row = top; row < bottom; ++row)
                    for (int column = left; column < right; ++column)
                        sum += large.At(column, row)[channel];
                shrunk.At(x, y)[channel] = std::uint8_t(sum / ((right - left) * (bottom - top)));
            }
        }
    return shrunk;
}

void ExpectPicture(HeadlessGame& game, const std::filesystem::path& file)
{
    // Another renderer changes a pixel by 3 at most, another digit of the smallest text some by 90.
    constexpr int Tolerance = 10;

    const engine::Picture shot = game.Shot(), expected = engine::LoadPicture(file);
    if (expected.Width > shot.Width || expected.Height > shot.Height)
        throw std::runtime_error("the expected picture is larger than the screen");
    const engine::Picture seen = ShrinkLike(expected, shot);
    const auto changed = std::ranges::mismatch(
        seen.Pixels, expected.Pixels, [](int one, int other) { return std::abs(one - other) <= Tolerance; });
    if (changed.in1 == seen.Pixels.end()) return;

    const auto saved = std::filesystem::temp_directory_path() / file.filename();
    engine::SavePng(seen, saved);
    const auto pixel = (changed.in1 - seen.Pixels.begin()) / 4;
    throw std::runtime_error(fmt::format("the picture differs, first at {} {}. If it should: cp {} {}",
        pixel % seen.Width, pixel / seen.Width, saved.string(), file.string()));
}

void ExpectEqual(const std::string& found, const std::string& expected)
{
    if (found != expected) throw std::runtime_error(fmt::format("it is \"{}\"", found));
}

void ScriptExpect(HeadlessGame& game, const ScriptWords& words)
{
    if (words[1] == "picture") return ExpectPicture(game, words[2]);
    if (words[1] == "window") return ExpectEqual(game.TopWindow(), words[2]);
    if (words[1] != "log") throw std::runtime_error(fmt::format("nothing to expect is called {}", words[1]));
    if (!game.HasLogged(words[2])) throw std::runtime_error(fmt::format("the log has no \"{}\"", words[2]));
}

bool IsScriptOn(const ScriptWords& words)
{
    if (words[1] != "on" && words[1] != "off")
        throw std::runtime_error(fmt::format("it is {0} on or {0} off", words[0]));
    return words[1] == "on";
}

void SwitchNetwork(HeadlessGame&, const ScriptWords& words)
{
    platform::Application::Current().SetNetwork(IsScriptOn(words));
}

void PressScriptKey(HeadlessGame& game, const ScriptWords& words)
{
    std::string name = words[1];
    name[0] = char(std::toupper(static_cast<unsigned char>(name[0])));
    const auto key = engine::EnumFrom<engine::Key>(name);
    if (!key) throw std::runtime_error(fmt::format("there is no key {}", words[1]));
    game.Press(*key);
}

void SwitchKeyboard(HeadlessGame&, const ScriptWords& words)
{
    platform::Surroundings::Current().HasKeyboard = IsScriptOn(words);
}

void SwitchVideos(HeadlessGame&, const ScriptWords& words)
{
    platform::Surroundings::Current().HasVideos = IsScriptOn(words);
}

void DisturbService(HeadlessGame&, const ScriptWords& words)
{
    services::Services* services = services::FindServices();
    if (!services) throw std::runtime_error("the services are elsewhere");
    const double amount = words.size() > 3 ? ScriptNumber(words[3]) : 0;
    services->Server.SetFault(words[1], services::Fault::From(words[2], amount));
}

void TellService(HeadlessGame&, const ScriptWords& words)
{
    services::Services* services = services::FindServices();
    if (!services) throw std::runtime_error("the services are elsewhere");
    services::IService* service = words.size() > 1 ? services->Server.Find(words[1]) : nullptr;
    if (!service) throw std::runtime_error("there is no such service");
    service->Tell({words.begin() + 2, words.end()}, platform::Surroundings::WorldTime());
}

void SetScriptClock(HeadlessGame& game, const ScriptWords& words)
{
    engine::DateTime::Fields time;
    const bool isRead = std::sscanf((words[1] + ' ' + words[2]).c_str(), "%d-%d-%d %d:%d", &time.Year,
                            &time.Month, &time.Day, &time.Hour, &time.Minute) == 5;
    const auto local = engine::DateTime::From(time, engine::DateTimeKind::Local);
    if (!isRead || !local) throw std::runtime_error("a time is written like 2026-03-08 09:00");
    game.SetClock(*local);
}

void StoreGame(HeadlessGame&, const ScriptWords& words)
{
    const auto thrower = engine::EnumFrom<game::OwnerTypes>(words[3]);
    const auto level = engine::EnumFrom<profile::UserExperienceLevel>(words[6]);
    if (!thrower || !level) throw std::runtime_error("there is no such side or answer");
    const StoredGame game{words[1], words[2], *thrower, int(ScriptNumber(words[4])),
        int(ScriptNumber(words[5])), *level, int(ScriptNumber(words[7]))};
    if (ui::SceneHelper::Current().CurrentScene() == ui::ProjectScenes::Game)
        game.StoreInGame();
    else
        game.Store();
}

void WinDays(HeadlessGame&, const ScriptWords& words)
{
    using namespace modules::daily_challenge;
    int year = 0, month = 0, day = 0;
    const bool isDate = std::sscanf(words[1].c_str(), "%4d-%2d-%2d", &year, &month, &day) == 3;
    const auto first = isDate ? engine::DateTime::From({year, month, day}) : std::nullopt;
    auto* daily = DailyChallengeContext::GetInstance<DailyChallengeController>();
    if (!first || !daily) throw std::runtime_error("there is no such day, or no daily challenge");
    for (int i = 0; i < int(ScriptNumber(words[2])); ++i)
        daily->Data.UpdateProgressForDay(first->AddDays(i), 1);
}

const std::multimap<std::string_view, ScriptStep> ScriptSteps = {
    {"wait", {2, [](HeadlessGame& game, const ScriptWords& words) { game.Run(ScriptNumber(words[1])); }}},
    {"tap", {2, [](HeadlessGame& game, const ScriptWords& words) { game.Tap(words[1]); }}},
    {"tap", {3,
                [](HeadlessGame& game, const ScriptWords& words) {
                    game.Tap(engine::Vector2{ScriptNumber(words[1]), ScriptNumber(words[2])});
                }}},
    {"drag", {5,
                 [](HeadlessGame& game, const ScriptWords& words)
                 {
                     game.Drag({ScriptNumber(words[1]), ScriptNumber(words[2])},
                         {ScriptNumber(words[3]), ScriptNumber(words[4])});
                 }}},
    {"press", {2, PressScriptKey}},
    {"type", {2, [](HeadlessGame& game, const ScriptWords& words) { game.Type(words[1]); }}},
    {"keyboard", {2, SwitchKeyboard}},
    {"native", {2, [](HeadlessGame& game, const ScriptWords& words) { game.Native(words[1]); }}},
    {"native", {3,
                   [](HeadlessGame& game, const ScriptWords& words)
                   {
                       if (!nlohmann::json::accept(words[2])) throw std::runtime_error("that is no JSON");
                       game.Native(words[1], words[2]);
                   }}},
    {"link", {2, [](HeadlessGame& game, const ScriptWords& words) { game.OpenLink(words[1]); }}},
    {"clock", {3, SetScriptClock}},
    {"config", {3, [](HeadlessGame& game, const ScriptWords& words) { game.SetConfig(words[1], words[2]); }}},
    {"network", {2, SwitchNetwork}},
    {"videos", {2, SwitchVideos}},
    {"tell", {AnyNumber, TellService}},
    {"service", {3, DisturbService}},
    {"service", {4, DisturbService}},
    {"rotate", {1, [](HeadlessGame& game, const ScriptWords&) { game.Rotate(); }}},
    {"window", {3,
                   [](HeadlessGame& game, const ScriptWords& words) {
                       game.ResizeWindow({ScriptNumber(words[1]), ScriptNumber(words[2])});
                   }}},
    {"skip", {2,
                 [](HeadlessGame& game, const ScriptWords& words)
                 {
                     if (words[1] != "lessons") throw std::runtime_error("only lessons can be skipped");
                     game.SkipLessons();
                 }}},
    {"leave",
        {2, [](HeadlessGame& game, const ScriptWords& words) { game.LeaveFor(ScriptNumber(words[1])); }}},
    {"shot", {2,
                 [](HeadlessGame& game, const ScriptWords& words)
                 {
                     const std::filesystem::path file = words[1];
                     if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
                     engine::SavePng(game.Shot(), file);
                 }}},
    {"scene", {2,
                  [](HeadlessGame& game, const ScriptWords& words)
                  {
                      game.Running().Scenes().Load(words[1]);
                      game.Run(0.1);
                  }}},
    {"begin", {2, [](HeadlessGame& game, const ScriptWords& words) { game.BeginIn(words[1]); }}},
    {"game", {8, StoreGame}},
    {"win", {3, WinDays}},
    {"play", {3,
                 [](HeadlessGame& game, const ScriptWords& words)
                 {
                     if (words[1] != "until") throw std::runtime_error("until what?");
                     TapPlayer(game).PlayUntil(words[2]);
                 }}},
    {"show", {2,
                 [](HeadlessGame& game, const ScriptWords& words)
                 {
                     if (words[1] != "log") throw std::runtime_error("only the log can be shown");
                     for (const std::string& line : game.Log())
                         fmt::print("{}\n", line);
                 }}},
    {"expect", {3, ScriptExpect}},
    {"expect", {4,
                   [](HeadlessGame& game, const ScriptWords& words)
                   {
                       if (words[1] != "text") throw std::runtime_error("only a text has a name");
                       ExpectEqual(game.TextOf(words[2]), words[3]);
                   }}},
};

void DoScriptStep(HeadlessGame& game, const ScriptWords& words)
{
    const auto [first, last] = ScriptSteps.equal_range(words[0]);
    if (first == last) throw std::runtime_error("there is no such step");
    for (auto step = first; step != last; ++step)
        if (step->second.WordCount == words.size() || step->second.WordCount == AnyNumber)
            return step->second.Do(game, words);
    throw std::runtime_error("too many or too few words");
}

} // namespace

bool PlayScript(std::string_view name, std::string_view script, const shell::Options& options)
{
    struct Repeat
    {
        std::size_t First; ///< of its lines
        float Left;
    };
    HeadlessGame game(options);
    std::vector<std::string_view> lines;
    for (const auto line : std::views::split(script, '\n'))
        lines.emplace_back(line.begin(), line.end());
    std::vector<Repeat> repeats;
    for (std::size_t i = 0; i < lines.size(); ++i)
    {
        try
        {
            const ScriptWords words = SplitScriptLine(lines[i]);
            if (words.empty()) continue;
            if (words[0] == "repeat" && words.size() == 2)
                repeats.push_back({i, ScriptNumber(words[1])});
            else if (words[0] != "end")
                DoScriptStep(game, words);
            else if (repeats.empty())
                throw std::runtime_error("nothing is repeated here");
            else if (--repeats.back().Left > 0)
                i = repeats.back().First;
            else
                repeats.pop_back();
            // The program goes on after an error, a script doesn't.
            if (const auto errors = game.TakeErrors(); !errors.empty())
                throw std::runtime_error(errors.front());
        }
        catch (const std::exception& error)
        {
            fmt::print(stderr, "{}:{}: {}: {}\n", name, i + 1, lines[i], error.what());
            return false;
        }
    }
    return true;
}

} // namespace run
