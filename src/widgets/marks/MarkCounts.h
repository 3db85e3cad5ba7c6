#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "ui/controls/MarkType.h"

namespace net {
class Account;
}

namespace widgets {

// How a mark is counted: what it counts itself, if anything, and the marks that it sums up.
struct MarkCount {
    ui::MarkType type;
    int32_t (*own)(const net::Account& account);
    std::vector<ui::MarkType> parts = {};
};

// Each after its parts. Whoever brings a place of the game adds the lines of its marks.
std::span<const MarkCount> GetMarkCounts();

}  // namespace widgets
