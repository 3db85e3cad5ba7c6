#pragma once

#include <cstdint>

// What this thread has taken from the heap since it began.
struct Allocations {
    int64_t count = 0;
    int64_t bytes = 0;

    static Allocations Now();
};
