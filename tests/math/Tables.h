#pragma once

#include <Paths.h>
#include <gtest/gtest.h>

#include "math/FileLutProvider.h"

namespace math {

// A test program that includes this has the lookup tables before its first test.
class Tables : public ::testing::Environment {
public:
    void SetUp() override { FPLut::Init(FileLutProvider(paths::Assets("/Lut"))); }
};

inline const auto* const tables = ::testing::AddGlobalTestEnvironment(new Tables);

}  // namespace math
