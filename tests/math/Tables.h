#pragma once

#include <gtest/gtest.h>

#include "math/LutMaker.h"

namespace math {

// A test program that includes this has the lookup tables before its first test.
class Tables : public ::testing::Environment {
public:
    void SetUp() override { FPLut::Init(MakeLut); }
};

inline const auto* const tables = ::testing::AddGlobalTestEnvironment(new Tables);

}  // namespace math
