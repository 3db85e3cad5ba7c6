#pragma once

#include <cstdint>

// The heap allocations of this thread since its start.
struct Allocations {
    int64_t count = 0;
    int64_t bytes = 0;

    static Allocations Now();
};
