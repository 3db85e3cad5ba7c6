#include "math/LutMaker.h"

#include <array>
#include <cmath>
#include <new>
#include <string_view>
#include <utility>

#include "base/collections/LargeMemory.h"

namespace math {
namespace {

constexpr int lutOne = FP::RAW_ONE;
constexpr int lutPi = FP::Pi.RawValue;

// All tables share one block of memory: the system provides it in pages of megabytes, and separate tables
// would each leave half of their last page unused.
struct Luts {
    std::array<int64_t, 2 * lutPi + 1> sines, cosines;
    std::array<int64_t, 2 * lutOne + 1> arcCosines;
    std::array<int64_t, lutOne> roots;
    // A placeholder for tables that are required, but never read.
    std::array<int64_t, 1> unread;
};

// The number of terms in the series for sine and cosine. From 0 to Pi, more terms wouldn't change the result.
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

// Sine and cosine from 0 to Pi. The series is only computed for few angles, and each other angle is the sum
// of two of these. Angles are counted in halves of a raw value.
class Circle {
public:
    Circle() {
        for (int i = 0; i < largeSteps; ++i) large[i] = Direction::Of(i * smallSteps);
        for (int i = 0; i < smallSteps; ++i) small[i] = Direction::Of(i);
    }
    double Sine(int halves) const {
        const Direction &from = large[halves / smallSteps], &by = small[halves % smallSteps];
        return from.sine * by.cosine + from.cosine * by.sine;
    }
    double Cosine(int halves) const {
        const Direction &from = large[halves / smallSteps], &by = small[halves % smallSteps];
        return from.cosine * by.cosine - from.sine * by.sine;
    }

private:
    struct Direction {
        double sine, cosine;

        static Direction Of(int halves) {
            static constexpr Series sines = MakeSeries(1), cosines = MakeSeries(0);
            const double x = halves / (2.0 * lutOne);
            return {x * Sum(sines, x * x), Sum(cosines, x * x)};
        }
    };
    static constexpr int smallSteps = 512;
    static constexpr int largeSteps = 2 * lutPi / smallSteps + 1;

    std::array<Direction, largeSteps> large;
    std::array<Direction, smallSteps> small;
};

// Like std::llround, but inlined.
int64_t RoundToRaw(double value) { return static_cast<int64_t>(value * lutOne + std::copysign(0.5, value)); }

void MakeSines(Luts& luts, const Circle& circle) {
    for (int x = 0; x <= lutPi; ++x) {
        luts.sines[lutPi + x] = RoundToRaw(circle.Sine(2 * x));
        luts.sines[lutPi - x] = -luts.sines[lutPi + x];
    }
}

void MakeCosines(Luts& luts, const Circle& circle) {
    for (int x = 0; x <= lutPi; ++x)
        luts.cosines[lutPi + x] = luts.cosines[lutPi - x] = RoundToRaw(circle.Cosine(2 * x));
}

// Rounds each arc cosine to the nearest angle. The limits are the cosines halfway between two angles.
void MakeArcCosines(Luts& luts, const Circle& circle) {
    int angle = 0;
    for (int x = lutOne; x >= -lutOne; --x) {
        while (angle < lutPi && circle.Cosine(2 * angle + 1) * lutOne > x) ++angle;
        luts.arcCosines[x + lutOne] = angle;
    }
}

void MakeRoots(Luts& luts) {
    for (int i = 0; i < lutOne; ++i)
        luts.roots[i] = RoundToRaw(std::sqrt(static_cast<double>(lutOne + 3 * i) / lutOne));
}

const Luts& MakeAll() {
    static const base::LargeMemory memory(sizeof(Luts));
    auto* const luts = new (memory.GetBytes().data()) Luts;
    const Circle circle;
    MakeSines(*luts, circle);
    MakeCosines(*luts, circle);
    MakeArcCosines(*luts, circle);
    MakeRoots(*luts);
    luts->unread = {};
    return *luts;
}

}  // namespace

std::optional<LutBytes> MakeLut(const std::string& name) {
    static const Luts& luts = MakeAll();
    const std::pair<std::string_view, std::span<const int64_t>> tables[] = {
        {"FPSin", luts.sines},       {"FPCos", luts.cosines}, {"FPTan", luts.unread}, {"FPAsin", luts.unread},
        {"FPAcos", luts.arcCosines}, {"FPAtan", luts.unread}, {"FPSqrt", luts.roots},
    };
    for (const auto& [known, entries] : tables)
        if (known == name)
            return LutBytes{{reinterpret_cast<const uint8_t*>(entries.data()), entries.size_bytes()},
                            nullptr};
    return std::nullopt;
}

}  // namespace math
