/*
 * Measures on the real file system how long a caller is held up by queueing a write and by writing
 * at once. Both benchmarks go through MeasureCaller, which times the call alone and then lets the
 * background work finish.
 */
#include "persistence/storage/IO.h"

#include "engine/Host.h"
#include "native_bridge/TestConfig.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <random>

namespace persistence
{

namespace
{

struct BenchStorage final : native_bridge::IFreeSpace
{
    ~BenchStorage() override { std::filesystem::remove_all(Folder); }

    std::int64_t GetAvailableDiskMemoryBytes() override { return 1 << 30; }

    std::filesystem::path Folder =
        std::filesystem::temp_directory_path() / fmt::format("records-{}", std::random_device()());
    // The order matters: the host needs the clock, and IO asks for the current host when it is
    // made.
    engine::RealClock Clock;
    engine::Host Host{Clock};
    native_bridge::TestConfig Config;
    IO Storage{3, std::make_shared<AnalyticEvents>(Config, Folder), *this};
};

/// What a write of 152 bytes costs its caller; the rest of the work isn't counted.
template <class Write>
void MeasureCaller(benchmark::State& state, Write write)
{
    BenchStorage bench;
    const std::string path = bench.Folder / "Board";
    const platform::Bytes data(152, 7);
    for (auto _ : state)
    {
        const auto start = std::chrono::steady_clock::now();
        write(bench.Storage, path, data);
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        // Without this wait the next round of Write could find its copy still being flushed and
        // merely replace it, which is another path through the code.
        platform::WorkQueues::Current().WaitForAll();
        bench.Host.Queue().Drain();
    }
}

void QueueWrite(benchmark::State& state)
{
    MeasureCaller(state,
        [](IO& io, const std::string& path, const platform::Bytes& data) { io.WriteAsync(path, data); });
}
// Makes the library use the time set in each round and not its own, which would include the
// waiting.
BENCHMARK(QueueWrite)->UseManualTime();

void WriteAtOnce(benchmark::State& state)
{
    MeasureCaller(
        state, [](IO& io, const std::string& path, const platform::Bytes& data) { io.Write(path, data); });
}
BENCHMARK(WriteAtOnce)->UseManualTime();

} // namespace

} // namespace persistence
