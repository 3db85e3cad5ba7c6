#pragma once

#include "math/FP.h"

namespace math {

// Random hits whose probability grows with each miss. Long streaks are rare, but the average is "chance".
struct PseudoRandomDistribution {
    static constexpr int MaxIterations = 100;

    // The probability of the first trial after a hit.
    FP cValue;
    // The number of the next trial, counted from 1 since the last hit.
    FP progress;
    FP chance;

    constexpr PseudoRandomDistribution() = default;
    explicit PseudoRandomDistribution(FP chance);

    // Counts a trial and returns whether it hits. The random value lies in 0 to 1.0.
    bool Next(FP randomValue);

    // Found by a slow search: call this at the start of a battle, not in each step.
    static FP CValueFromPValue(FP pValue);
    static FP PValueFromCValue(FP cValue);

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);
};

}  // namespace math
