/*
 * Checks the fixed-point number type itself: its size and conversions at compile time, then its
 * arithmetic, constants and texts. A raw value is the number times 65536. Products, quotients,
 * overflow and division by 0 each have a defined result here, because the same input has to give
 * the same bits everywhere.
 */
#include "math/FP.h"

#include <cmath>
#include <limits>
#include <stdexcept>
#include <type_traits>

#include "math/Raw.h"

namespace math {
namespace {

static_assert(sizeof(FP) == 8 && std::is_trivially_copyable_v<FP>);
// Floating-point numbers have to be converted explicitly, so that none slips into the arithmetic
// unseen.
static_assert(!std::is_convertible_v<double, FP> && !std::is_convertible_v<float, FP>);
// A double could otherwise narrow to int and pick the operator for int factors, which would turn
// 0.5 into 0.
static_assert(!std::is_invocable_v<std::multiplies<>, FP, double>);

struct Operation {
    const char* name;
    FP result;
    FP expected;
};

TEST(FPTest, ArithmeticTruncatesWrapsAndSurvivesZero) {
    // A product is shifted right by 16, which rounds down, so -1 stays -1. A quotient shifts the
    // dividend left first and truncates: -65536 / 131072 is 0. That shift pushes all bits out of
    // the smallest number, so dividing it by -1.0 gives 0, while an int divisor needs no shift.
    // The remainder of the smallest number by raw -1 is asked for because the plain C++ operation
    // is undefined.
    const Operation operations[] = {
        {"a product rounds down", Raw(-1) * Raw(1), Raw(-1)},
        {"a quotient truncates", Raw(-1) / FP::_2, 0},
        {"a product keeps its low 64 bits", FP::MaxValue * FP::MaxValue, 0},
        {"a sum wraps", FP::MaxValue + Raw(1), FP::MinValue},
        {"an int factor isn't shifted", Raw(3) * 5, Raw(15)},
        {"an int divisor isn't shifted", Raw(15) / 4, Raw(3)},
        {"an int dividend is", 1 / FP::_4, FP::_0_25},
        {"x / 0", FP(7) / FP::_0, 0},
        {"x / int 0", FP(7) / 0, 0},
        {"x % 0", FP(7) % FP::_0, 7},
        {"a remainder has the dividend's sign", FP(-7) % FP(4), -3},
        {"the smallest % -1 unit", FP::MinValue % Raw(-1), 0},
        {"the smallest / int -1", FP::MinValue / -1, FP::MinValue},
        {"the smallest / -1.0", FP::MinValue / FP::Minus_1, 0},
        {"the smallest dividend that stays / -1 unit", Raw(-(int64_t{1} << 47)) / Raw(-1), FP::MinValue},
    };
    for (const Operation& operation : operations)
        EXPECT_EQ(operation.result.RawValue, operation.expected.RawValue) << operation.name;
}

TEST(FPTest, ConstantsInheritTheirTruncation) {
    for (FP zero : {FP::Epsilon, FP::EN1, FP::EN5, FP::PiInv, FP::PiOver2Inv}) EXPECT_EQ(zero, 0);
    // 0.02 * 65536 = 1310.72 is cut to 1310. _0_33 holds a third, 65536 / 3, and not 0.33, which
    // would be 21626.
    EXPECT_EQ(FP::_0_02.RawValue, 1310);
    EXPECT_EQ(FP::_0_33.RawValue, 21845);
    EXPECT_EQ(FP::_0_99.RawValue, 64881);
    EXPECT_EQ(FP::_1_10.RawValue, 72089);
    EXPECT_EQ(FP::Rad_22_50.RawValue, 25735);
    EXPECT_FALSE(FP::MoreThanEpsilon(0));
    // Epsilon is 0, so one unit on either side of 0 counts as more.
    EXPECT_TRUE(FP::MoreThanEpsilon(Raw(-1)));
}

TEST(FPTest, ConvertsFromFloatingPointOnlyWhatFits) {
    EXPECT_EQ(FP(0.1f).RawValue, 6553);
    EXPECT_EQ(FP(2.7182817f).RawValue, 178145);
    EXPECT_EQ(FP(-0.00002).RawValue, -1);
    EXPECT_EQ(FP(std::nan("")), 0);
    EXPECT_EQ(FP(-std::numeric_limits<double>::infinity()), FP::MinValue);
    // The range ends below 2^47, since 2^47 * 65536 = 2^63 no longer fits. The double just before
    // it does, as 2^63 - 1024.
    EXPECT_EQ(FP(std::nextafter(0x1p47, 0.0)).RawValue, 9223372036854774784);
    EXPECT_THROW(FP(0x1p47), std::overflow_error);
    EXPECT_THROW(FP(2e14f), std::overflow_error);
}

TEST(FPTest, ReadsAsWholeNumberFloatAndText) {
    // The whole number is rounded down, while a conversion from floating point truncates towards
    // 0.
    EXPECT_EQ((-FP::_0_50).AsInt(), -1);
    EXPECT_EQ(FP(3.99).AsInt(), 3);
    EXPECT_EQ(FP::_0_75.AsFloat(), 0.75f);
    EXPECT_EQ(FP(1.5).ToString(), "1.5");
    // The digits behind the point are the raw fraction, 0 to 65535, padded to five places: a half
    // is 32768 and not 5.
    EXPECT_EQ(FP(1.5).ToStringInternal(), "1.32768");
    EXPECT_EQ((-FP::_0_50).ToStringInternal(), "-0.32768");
    EXPECT_EQ(Raw(7).ToStringInternal(), "0.00007");
    EXPECT_EQ(FP::MinValue.ToStringInternal(), "-140737488355328.00000");
}

}  // namespace
}  // namespace math
