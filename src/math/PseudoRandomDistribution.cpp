/*
 * Turns an average chance into a base probability by bisection, then multiplies that by the number
 * of trials since the last hit.
 */
#include "math/PseudoRandomDistribution.h"

#include "math/FPMath.h"

namespace math {

PseudoRandomDistribution::PseudoRandomDistribution(FP chance)
    : cValue(CValueFromPValue(chance)), progress(FP::_1), chance(chance) {}

bool PseudoRandomDistribution::Next(FP randomValue) {
    // With a cValue of 0.1, successive misses raise the threshold from 0.1 to 0.2 and 0.3.
    const bool hit = randomValue < cValue * progress;
    progress = hit ? FP::_1 : progress + FP::_1;
    return hit;
}

FP PseudoRandomDistribution::CValueFromPValue(FP pValue) {
    FP low = 0, high = pValue, middle, previous = 1;
    for (int i = 0; i < MaxIterations; i++) {
        middle = (low + high) / FP::_2;
        // A chance of 0 ends here, before the division by cValue.
        if (middle <= 0) break;
        const FP reached = PValueFromCValue(middle);
        // Further halving no longer changes the result.
        if (reached == previous) break;
        (reached > pValue ? high : low) = middle;
        previous = reached;
    }
    return middle;
}

// Returns one over the expected number of trials until a hit. For 0.5, trials 1 and 2 each end the
// streak with probability 0.5, so 1.5 trials are expected and the result is about 0.667.
FP PseudoRandomDistribution::PValueFromCValue(FP cValue) {
    const int surelyHit = FPMath::RoundToInt(FPMath::Ceiling(FP::_1 / cValue));
    FP hitBefore, expectedTrials;
    for (int trial = 1; trial <= surelyHit; trial++) {
        const FP hitNow = FPMath::Min(FP::_1, cValue * trial) * (FP::_1 - hitBefore);
        hitBefore += hitNow;
        expectedTrials += hitNow * trial;
    }
    return FP::_1 / expectedTrials;
}

void PseudoRandomDistribution::Write(base::IWriter& writer) const {
    for (FP value : {cValue, progress, chance}) value.Write(writer);
}

void PseudoRandomDistribution::Read(base::IReader& reader) {
    for (FP* value : {&cValue, &progress, &chance}) value->Read(reader);
}

}  // namespace math
