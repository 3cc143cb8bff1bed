/*
 * Feeds a small processor with lists of configurations and checks what becomes of each entry. The
 * processor's hooks write to Notes, so their order can be compared as one string, while a counter
 * follows the changes to the collection. The second list builds on the events that the first one
 * left behind.
 */
#include "modules/events_core/CommonEventsProcessor.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

namespace modules::events_core
{

namespace
{

struct ProcessedEvent final : ICommonEventInstance
{
    explicit ProcessedEvent(std::uint32_t id) : Id(id) {}

    std::uint32_t EventId() const override { return Id; }
    bool IsLevelsValid() const override { return IsInitialized; }
    void Initialize() override { IsInitialized = true; }
    void UpdateConfig(const MasterConfigEvent& config) override { Duration = config.Meta.DurationSec; }

    std::uint32_t Id;
    std::uint32_t Duration = 0;
    bool IsInitialized = false;
};

/// How an event has ended, its configuration says: 1 removed, 2 partly, 3 fully.
struct TestProcessor final : CommonEventsProcessorBase<ProcessedEvent>
{
    TestProcessor() : CommonEventsProcessorBase(7) {}

    std::optional<EventPlayInfo> GetEventInfo(const ProcessedEvent& event) override
    {
        if (event.Duration == 0) return {};
        return EventPlayInfo{{7, event.Id}, event.Duration};
    }
    void MarkEventsFinishedAsRemoved(const std::vector<MasterConfigEvent>& configs) override
    {
        Notes += fmt::format("{} listed.", configs.size());
    }
    bool IsConfigValid(const MasterConfigEvent& config) override { return config.Meta.DurationSec != 666; }
    void WorkWithInvalidConfig(const MasterConfigEvent& config) override
    {
        Notes += fmt::format(" {} is invalid.", config.Meta.EventId);
    }
    Ending IsEventFinished(const MasterConfigEvent& config) override
    {
        // The update time serves as the ending here: 0 is None, 1 ByRemove, 2 Partly and 3 Fully.
        return Ending(config.Meta.UpdatedAtUnix);
    }
    void RestoreRemovedEvent(const MasterConfigEvent& config) override
    {
        Notes += fmt::format(" {} is back.", config.Meta.EventId);
    }
    std::unique_ptr<ProcessedEvent> CreateEventInstance(const MasterConfigEvent& config) override
    {
        return std::make_unique<ProcessedEvent>(config.Meta.EventId);
    }
    void MoveEventToFullyFinished(const ProcessedEvent& event) override
    {
        Notes += fmt::format(" {} is over.", event.Id);
    }

    std::string Notes;
};

MasterConfigEvent Configured(std::uint32_t id, std::uint32_t duration, std::uint32_t ending = 0)
{
    return {.Meta = {.EventType = 7, .EventId = id, .UpdatedAtUnix = ending, .DurationSec = duration}};
}

} // namespace

TEST_CASE("CommonEventsProcessor: live events follow the server's list")
{
    TestProcessor processor;
    int changes = 0;
    const auto changed = processor.OnEventCollectionModified().Subscribe([&] { ++changes; });

    processor.SetEvents({Configured(1, 10), Configured(0, 10), Configured(2, 666), Configured(3, 10, 1),
        Configured(4, 10, 2), Configured(5, 10, 3)});
    CHECK(processor.Notes == "6 listed. 0 is invalid. 2 is invalid. 3 is back.");
    // Events 1, 3 and 4 are created, one change for each. Event 0 and event 2 are invalid, and 5
    // is fully over.
    CHECK(changes == 3);
    CHECK(processor.IsLevelsValidated(4));
    CHECK_FALSE(processor.IsLevelsValidated(5));
    // A new event gets Initialize but no UpdateConfig, so its duration is still 0 and GetEventInfo
    // gives nothing.
    CHECK(processor.GetEventsInfos().empty());

    processor.Notes.clear();
    processor.SetEvents({Configured(1, 20), Configured(3, 666), Configured(4, 40, 2)});
    // Events 1 and 4 exist already and are updated in place, which doesn't count as a change to
    // the collection.
    CHECK(changes == 3);
    const auto infos = processor.GetEventsInfos();
    // Event 3 is still live, since an invalid configuration doesn't remove it, but its duration
    // has stayed 0. That leaves 1 and 4, in the order of their creation.
    REQUIRE(infos.size() == 2);
    CHECK(infos[1].FinishDateUnixSec == 40);

    const auto moved = processor.MoveToFullyFinished(*processor.GetEvent(1));
    // The event is still alive here because the caller owns it now, though the processor no longer
    // finds it.
    CHECK(moved->Id == 1);
    CHECK(processor.GetEvent(1) == nullptr);
    CHECK(processor.Notes == "3 listed. 3 is invalid. 1 is over.");
    CHECK(changes == 4);
}

} // namespace modules::events_core
