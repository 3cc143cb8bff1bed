/*
 * Measures a small record on its way into a container, out of one, and through JSON and back. The
 * results go to `DoNotOptimize`, so that the compiler can't drop the work.
 */
#include "persistence/records/Container.h"
#include "persistence/records/Json.h"

#include <benchmark/benchmark.h>

namespace persistence
{

namespace
{

struct BenchBoard
{
    Array<std::int32_t> White = Array<std::int32_t>(15, 7);
    Array<std::int32_t> Black = Array<std::int32_t>(15, 9);
    std::int32_t Time = 5;
    bool IsCubeActivated = true;
    std::string Key = "Regular";

    static constexpr std::uint16_t ContainerId = 19;
    static constexpr std::uint8_t ClassId = 25;
    using Fields = std::tuple<Field<0, &BenchBoard::White>, Field<1, &BenchBoard::Black>,
        Field<2, &BenchBoard::Time>, Field<3, &BenchBoard::IsCubeActivated>, Field<4, &BenchBoard::Key>>;
};

void WriteRecord(benchmark::State& state)
{
    const BenchBoard board;
    platform::Bytes bytes;
    // Each pass measures the record, makes new bytes and fills them, so the allocation counts too.
    for (auto _ : state)
        benchmark::DoNotOptimize(SerializeContainer(board, bytes));
}
BENCHMARK(WriteRecord);

void ReadRecord(benchmark::State& state)
{
    platform::Bytes bytes;
    // Written once, outside the measured loop.
    if (!SerializeContainer(BenchBoard(), bytes)) state.SkipWithError("not written");
    for (auto _ : state)
    {
        // A fresh record for each pass, whose making is part of the time.
        BenchBoard board;
        benchmark::DoNotOptimize(DeserializeContainer(bytes, board));
    }
}
BENCHMARK(ReadRecord);

void WriteAndReadJson(benchmark::State& state)
{
    for (auto _ : state)
    {
        BenchBoard board;
        benchmark::DoNotOptimize(FromJson(ToJson(board), board));
    }
}
BENCHMARK(WriteAndReadJson);

} // namespace

} // namespace persistence
