/*
 * Measures how fast a bit stream writes and reads a mixed sequence of booleans, integers,
 * floating-point numbers and strings. WriteValues and ReadValues have to keep the same order and
 * types, because each value is read back by a call chosen for its type. The read benchmark fills
 * its bytes once, before the timed loop.
 */
#include <benchmark/benchmark.h>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"

namespace base {
namespace {

// Each pass of the two loops handles ten values and moves i on by ten, so 10,000 passes make the
// 100,000 values that are reported as items.
constexpr int Values = 100'000;

void WriteValues(IWriter& writer) {
    for (int i = 0; i < Values; i += 10) {
        writer.Write(i % 3 == 0);
        // The last i, 99,990, gives about 1.05e11 here, which doesn't fit into 32 bits, hence the
        // widening before the shift.
        writer.Write(int64_t{i} << 20);
        writer.Write(i);
        writer.Write(static_cast<uint8_t>(i));
        writer.Write(int64_t{-i});
        writer.Write(static_cast<uint16_t>(i));
        writer.Write(static_cast<float>(i));
        writer.Write(true);
        writer.Write(static_cast<double>(i));
        writer.Write("Attack");
    }
}

int64_t ReadValues(IReader& reader) {
    // Every value goes into the sum, so that the caller can keep the reads from being optimized
    // away with a single result.
    int64_t sum = 0;
    for (int i = 0; i < Values; i += 10) {
        sum += reader.ReadBool();
        sum += reader.ReadLong();
        sum += reader.ReadInt();
        sum += reader.ReadByte();
        sum += reader.ReadLong();
        sum += reader.ReadUShort();
        sum += static_cast<int64_t>(reader.ReadFloat());
        sum += reader.ReadBool();
        sum += static_cast<int64_t>(reader.ReadDouble());
        sum += static_cast<int64_t>(reader.ReadString()->size());
    }
    return sum;
}

void BitStreamWrite(benchmark::State& state) {
    BitStreamWriter writer;
    for (auto _ : state) {
        writer.Reset();
        WriteValues(writer);
        benchmark::ClobberMemory();
    }
    state.SetItemsProcessed(state.iterations() * Values);
}
BENCHMARK(BitStreamWrite)->Unit(benchmark::kMicrosecond);

void BitStreamRead(benchmark::State& state) {
    BitStreamWriter writer;
    WriteValues(writer);
    const std::vector<uint8_t> bytes = writer.GetSerializedData();
    for (auto _ : state) {
        BitStreamReader reader(bytes);
        benchmark::DoNotOptimize(ReadValues(reader));
    }
    state.SetItemsProcessed(state.iterations() * Values);
}
BENCHMARK(BitStreamRead)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace base
