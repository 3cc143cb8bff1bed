/*
 * Lays out copies in a file system held in memory, builds Backups from them and compares its
 * answers with a table. Copies are written as two-digit numbers, so a row shows a whole state of
 * the ring. A second case covers names without a number and the times given to new copies.
 */
#include "persistence/storage/Backups.h"

#include "engine/Clock.h"
#include "platform/files/MemoryFiles.h"

#include <doctest/doctest.h>
#include <fmt/ranges.h>

namespace persistence
{

namespace
{

/// "/save/Data_back07" to "07"
std::string NumbersOf(const std::vector<std::string>& paths)
{
    // Relies on each path ending in two digits, as copies do.
    std::vector<std::string> numbers;
    for (const std::string& path : paths)
        numbers.push_back(path.substr(path.size() - 2));
    return fmt::format("{}", fmt::join(numbers, " "));
}

} // namespace

TEST_CASE("Backups: what is oldest, where the next copy goes and which ones then go")
{
    struct Case
    {
        std::string_view Name;
        int SaveFilesCount;
        std::string Found; ///< behind "@" the time of writing
        std::string Order;
        std::string Next;
        std::string Outdated;
        std::string Surplus = "";
    };
    // In the row of eleven copies the gap is at 10, so 09 is the newest and 11 the oldest. The
    // next copy fills 10, and 11 goes, which leaves eleven again. In the row with five copies 00
    // and 01 are surplus; of the remaining three, 02 goes once the new 00 is written.
    const Case cases[] = {
        {"nothing yet", 3, "", "", "00", ""},
        {"growing", 3, "00 01", "00 01", "02", ""},
        {"first full ring", 3, "00 01 02", "00 01 02", "03", "00"},
        {"begins behind the gap", 3, "01 02 03", "01 02 03", "00", "01"},
        {"wrapped", 3, "00 02 03", "02 03 00", "01", "02"},
        {"wrapped further", 3, "00 01 03", "03 00 01", "02", "03"},
        {"interrupted: the latest is the newest", 3, "00@9 01@1 02@2 03@3", "01 02 03 00", "01", "02"},
        {"interrupted at the end", 3, "00@1 01@2 02@3 03@4", "00 01 02 03", "00", "01"},
        {"interrupted, one time for all", 3, "00@1 01@1 02@1 03@1", "00 01 02 03", "00", "01"},
        {"gap in a short ring", 3, "00 02", "02 00", "01", ""},
        {"number from elsewhere", 3, "05", "05", "00", ""},
        {"more than belong there", 3, "00 01 02 03 04", "02 03 04", "00", "02", "00 01"},
        {"one copy", 1, "01", "01", "00", "01"},
        {"one copy, interrupted", 1, "00@2 01@1", "01 00", "01", "00"},
        {"eleven copies", 11, "00 01 02 03 04 05 06 07 08 09 11", "11 00 01 02 03 04 05 06 07 08 09", "10",
            "11"},
        {"names that only begin alike", 3, "00 01.old 1 001", "00", "01", ""},
    };
    // Braces and a question mark in the name would show if it were taken for a format or a search
    // pattern.
    const auto path = *PathData::TryCreate("/Data{0}?");
    for (const Case& c : cases)
    {
        CAPTURE(c.Name);
        platform::MemoryFiles files;
        REQUIRE_FALSE(files.Write("/DataX0XY_back07", {})); // the name is no pattern
        std::istringstream found(c.Found);
        for (std::string number; found >> number;)
        {
            // Without "@" the search gives npos, which is brought down to the length, so the whole
            // text is the number.
            const auto at = std::min(number.find('@'), number.size());
            const auto copy = path.FullPath + "_back" + number.substr(0, at);
            REQUIRE_FALSE(files.Write(copy, {}));
            // Copies without a time all get 0, so their order can't come from the clock.
            const int time = at < number.size() ? std::stoi(number.substr(at + 1)) : 0;
            REQUIRE_FALSE(files.SetWriteTime(copy, engine::DateTime(time)));
        }

        Backups backups(path, c.SaveFilesCount, files);
        // Has to come first: order, next number and outdated copies are expected for what is left
        // after it.
        CHECK(NumbersOf(backups.TakeSurplus()) == c.Surplus);
        std::vector<std::string> order;
        for (const auto& copy : backups.Copies())
            order.push_back(copy.Path);
        CHECK(NumbersOf(order) == c.Order);
        CHECK(NumbersOf({backups.GetWritePath()}) == c.Next);
        CHECK(NumbersOf(backups.GetOutdatedByWrite()) == c.Outdated);
    }
}

TEST_CASE("Backups: copies without a number, and times that grow whatever the clock says")
{
    const auto path = *PathData::TryCreate("/Data");
    platform::MemoryFiles files;
    // "xy" has the right length but is no number, so it is listed apart and not as a copy.
    for (const std::string_view name : {"/Data_backxy", "/Data_back03"})
        REQUIRE_FALSE(files.Write(name, {}));
    const engine::DateTime late(engine::VirtualClock::DefaultStart.AddDays(5));
    REQUIRE_FALSE(files.SetWriteTime("/Data_back03", late));

    const Backups backups(path, 3, files);
    CHECK(backups.Copies().size() == 1);
    CHECK(backups.IncorrectlyNamed() == std::vector<std::string>{"/Data_backxy"});
    // The clock is five days behind the copy, so the new time is the copy's plus two seconds. A
    // day after the copy, the clock's own time is late enough.
    CHECK(backups.GetWriteTime(engine::VirtualClock::DefaultStart) == late.AddSeconds(2));
    CHECK(backups.GetWriteTime(late.AddDays(1)) == late.AddDays(1));
}

} // namespace persistence
