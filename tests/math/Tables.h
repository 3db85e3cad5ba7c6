#pragma once

#include <gtest/gtest.h>

#include "math/LutMaker.h"

namespace math {

// Loads the lookup tables before the first test of a program that includes this file.
class Tables : public ::testing::Environment {
public:
    void SetUp() override { FPLut::Init(MakeLut); }
};

inline const auto* const tables = ::testing::AddGlobalTestEnvironment(new Tables);

}  // namespace math
