/*
 * Holds the functions of FPMath that aren't inline, and the one FP method that needs the sine
 * table.
 */
#include "math/FPMath.h"

#include <stdexcept>

#include "base/diagnostics/ILHelper.h"

namespace math {

FP FP::GetDegree90() { return FPMath::Sin(FPMath::Deg2Rad(_90)); }

namespace FPMath {

void RootOfNegative() { throw std::out_of_range("The number have to be positive"); }

FP Max(std::span<const FP> numbers) {
    // For an empty span max_element returns end(), which mustn't be read.
    if (numbers.empty()) base::ILHelper::ArrayOutOfRange();
    return *std::max_element(numbers.begin(), numbers.end());
}

std::vector<FP> Softmax(std::span<const FP> values) {
    std::vector<FP> shares;
    shares.reserve(values.size());
    FP sum;
    for (FP value : values) {
        // Exp rounds its power up to a whole number, so the values 0.2 and 1 get equal shares.
        shares.push_back(Exp(value));
        sum += shares.back();
    }
    for (FP& share : shares) share = share / sum;
    return shares;
}

}  // namespace FPMath

}  // namespace math
