#pragma once

#include "math/FP.h"

namespace math {

// Hits whose probability grows with each miss, so that long streaks are rare but the chance holds on average.
struct PseudoRandomDistribution {
    static constexpr int MaxIterations = 100;

    // The probability of the first trial after a hit.
    FP cValue;
    // The number of that trial which comes next.
    FP progress;
    FP chance;

    constexpr PseudoRandomDistribution() = default;
    explicit PseudoRandomDistribution(FP chance);

    // Whether this trial hits. The random value lies in 0 to 1.0.
    bool Next(FP randomValue);

    // A search in many steps: for the start of a battle, not for each frame.
    static FP CValueFromPValue(FP pValue);
    static FP PValueFromCValue(FP cValue);

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);
};

}  // namespace math
