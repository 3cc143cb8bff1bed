#include "Checks.h"

#include "PackTexts.h"
#include "core/bundles/ContentBundle.h"
#include "engine/Host.h"
#include "engine/draw/OpaquePlaces.h"
#include "engine/draw/Picture.h"
#include "modules/holidays/Constants.h"
#include "modules/holidays/EventBalance.h"
#include "modules/holidays/HolidayData.h"
#include "modules/holidays/ItemShapes.h"
#include "persistence/records/Container.h"
#include "persistence/records/Json.h"

#include <fmt/format.h>

namespace packages
{

namespace
{

using namespace modules::holidays;

void Require(const persistence::Outcome& outcome)
{
    if (!outcome) throw std::runtime_error(outcome.Error());
}

/// The game reads levels as a container.
void PackBalance(Package& package)
{
    const auto file = package.Files.extract("balance.json");
    EventBalance balance;
    Require(persistence::FromJson(file.mapped(), balance));
    Require(balance.IsDataValid());
    for (const SegmentBalance& segment : balance.SegmentsBalance)
        if (!segment.Balance.back().HasReward())
            throw std::runtime_error("The last level needs a reward: the strip of stages ends with it");

    platform::Bytes bytes;
    Require(persistence::SerializeContainer(balance, bytes));
    package.Files["balance"].assign(bytes.begin(), bytes.end());
}

void CheckTutorial(const Package& package, const HolidayData& data)
{
    localization::LocalizationTable texts;
    Require(localization::ReadJsonTexts(package.File("Text_en.json"), texts));
    for (const TutorialPage& page : data.TutorialPages)
        if (!texts.contains(page.TextKey))
            throw std::runtime_error(fmt::format("There is no text {}", page.TextKey));
}

void NoteItemShapes(Package& package, const HolidayFieldSettings& field)
{
    ItemShapes shapes;
    for (const HolidayItemSettings& item : field.Items)
    {
        const std::string& file = package.File(item.Sprite + ".webp");
        engine::Picture picture =
            engine::LoadPicture({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()});
        shapes.Add(
            item.Sprite, engine::FindOpaquePlaces({picture.Width, picture.Height, picture.Pixels.data()},
                             {0, 0, picture.Width, picture.Height}));
    }
    package.Files[std::string(ItemShapes::Name) + ".json"] = persistence::ToJson(shapes);
}

} // namespace

void CheckHoliday(Package& package)
{
    if (package.IsQpx()) return PackBalance(package);

    PackTexts(package, Constants::LocalizationFilesName);
    engine::VirtualClock clock;
    engine::Host host(clock);
    const std::string packed = package.Pack();
    const auto bundle =
        core::ContentBundle::OpenBytes({reinterpret_cast<const std::uint8_t*>(packed.data()), packed.size()});
    if (const auto banner = HolidayBannerData::Load(*bundle)) return Require(banner->IsDataValid());

    const auto data = HolidayData::Load(*bundle);
    if (!data) throw std::runtime_error("It says neither what its banner is nor what its screen shows");
    Require(data->IsDataValid());
    CheckTutorial(package, *data);
    NoteItemShapes(package, data->FieldSettings);
}

} // namespace packages
