#include "math/LutMaker.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string_view>

#include "base/collections/LargeMemory.h"

namespace math {

namespace {

class LutEntries {
public:
    explicit LutEntries(size_t count) : memory(count * sizeof(int64_t)) {}
    int64_t& operator[](size_t index) { return reinterpret_cast<int64_t*>(memory.GetBytes().data())[index]; }
    std::span<const uint8_t> GetBytes() const { return memory.GetBytes(); }

private:
    base::LargeMemory memory;
};

constexpr int lutOne = FP::RAW_ONE;
constexpr int lutPi = FP::Pi.RawValue;

// Of the series for sine and cosine, by the powers of the square. From 0 to Pi so many leave nothing to be
// added.
constexpr int seriesLength = 15;
using Series = std::array<double, seriesLength>;

constexpr Series MakeSeries(int firstPower) {
    Series series{};
    double factor = 1;
    for (int i = 0, power = firstPower; i < seriesLength; ++i, power += 2) {
        series[i] = factor;
        factor /= -(power + 1.0) * (power + 2.0);
    }
    return series;
}

constexpr double Sum(const Series& series, double square) {
    double sum = 0;
    for (int i = seriesLength; i-- > 0;) sum = sum * square + series[i];
    return sum;
}

// Arguments are raw values.
double SineOf(double raw) {
    static constexpr Series series = MakeSeries(1);
    const double x = raw / lutOne;
    return x * Sum(series, x * x);
}
double CosineOf(double raw) {
    static constexpr Series series = MakeSeries(0);
    const double x = raw / lutOne;
    return Sum(series, x * x);
}

int64_t RoundToRaw(double value) { return std::llround(value * lutOne); }

LutEntries MakeSines() {
    LutEntries entries(2 * lutPi + 1);
    for (int x = 0; x <= lutPi; ++x) {
        entries[lutPi + x] = RoundToRaw(SineOf(x));
        entries[lutPi - x] = -entries[lutPi + x];
    }
    return entries;
}

LutEntries MakeCosines() {
    LutEntries entries(2 * lutPi + 1);
    for (int x = 0; x <= lutPi; ++x) entries[lutPi + x] = entries[lutPi - x] = RoundToRaw(CosineOf(x));
    return entries;
}

// The nearest angle changes where the cosine of the middle between two is passed.
LutEntries MakeArcCosines() {
    LutEntries entries(2 * lutOne + 1);
    int64_t angle = 0;
    double middle = CosineOf(0.5);
    for (int x = lutOne; x >= -lutOne; --x) {
        for (; angle < lutPi && middle * lutOne > x; middle = CosineOf(static_cast<double>(angle) + 0.5))
            ++angle;
        entries[x + lutOne] = angle;
    }
    return entries;
}

LutEntries MakeRoots() {
    LutEntries entries(lutOne);
    for (int i = 0; i < lutOne; ++i)
        entries[i] = RoundToRaw(std::sqrt(static_cast<double>(lutOne + 3 * i) / lutOne));
    return entries;
}

// Of the tables that nothing reads: they only have to be there.
LutEntries MakeUnread() { return LutEntries(1); }

struct LutKind {
    std::string_view name;
    LutEntries (*make)();
};
constexpr LutKind lutKinds[] = {
    {"FPSin", MakeSines},       {"FPCos", MakeCosines}, {"FPTan", MakeUnread}, {"FPAsin", MakeUnread},
    {"FPAcos", MakeArcCosines}, {"FPAtan", MakeUnread}, {"FPSqrt", MakeRoots},
};

}  // namespace

std::optional<LutBytes> MakeLut(const std::string& name) {
    const auto* const kind = std::ranges::find(lutKinds, name, &LutKind::name);
    if (kind == std::end(lutKinds)) return std::nullopt;
    const auto entries = std::make_shared<const LutEntries>(kind->make());
    return LutBytes{entries->GetBytes(), entries};
}

}  // namespace math
