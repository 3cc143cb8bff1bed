/*
 * Checks which text leaves AnalyticEvents and how often, by feeding it failures and taking what
 * the test run has collected. The first case follows the length limit as the configuration
 * arrives, the second the limits on repeated reports.
 */
#include "persistence/storage/AnalyticEvents.h"

#include "persistence/storage/StorageRun.h"

namespace persistence
{

TEST_CASE("AnalyticEvents: messages are cut until the configuration allows them whole")
{
    StorageRun run;
    AnalyticEvents events(run.Config, "/data/files");
    const std::string message = "/data/files/a /data/files/b \u00E4" + std::string(200, 'x');
    const std::string sent = "_persistentDataPath/a _persistentDataPath/b \u00E4" + std::string(200, 'x');
    const auto report = [](const std::string& text) {
        return std::vector{
            fmt::format(R"("source":"save/N","reason":"delete_failure","message":"{}"}})", text)};
    };

    events.SendDeleteFailure(message, "/data/files/save/N");
    // The a-umlaut takes two bytes in UTF-8, so 128 letters are 129 bytes here. A cut that counted
    // bytes would fail.
    CHECK(run.TakeReports() == report(sent.substr(0, 129))); // 128 letters
    run.Config.Receive({{"lds_limit_logs", 0}});
    events.SendDeleteFailure(message, "/data/files/save/N");
    CHECK(run.TakeReports() == report(sent));
    run.Config.Receive({{"lds_limit_logs", 1}}); // asked once
    events.SendDeleteFailure(message, "/data/files/save/N");
    CHECK(run.TakeReports() == report(sent));
}

TEST_CASE("AnalyticEvents: what may be reported only so often")
{
    StorageRun run;
    AnalyticEvents events(run.Config, "/data/files");
    for (int i = 0; i < 30; ++i)
        events.SendIncorrectBackupNamingError({"/data/files/a", "/b"});
    const auto reports = run.TakeReports();
    CHECK(reports.size() == 20);
    // "/b" lies outside "/data/files", so it is shown by two steps up.
    CHECK(reports[0] == R"("source":"a | ../../b","reason":"incorrect_backup_naming_failure"})");

    for (const auto reason : {WriteFailureReason::OutOfDiskSpace, WriteFailureReason::OutOfDiskSpace,
             WriteFailureReason::OperationCanceled, WriteFailureReason::DataIsEmpty})
        events.SendWriteFailure({reason}, "/data/files/a");
    // Four failures give two reports: the second full disk and the cancelled write stay silent.
    CHECK(run.TakeReports().size() == 2);
}

} // namespace persistence
