#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "ui/controls/MarkType.h"

namespace net {
class Account;
}

namespace widgets {

// How a mark is counted: the result of "own", if it isn't null, plus the marks in "parts".
struct MarkCount {
    ui::MarkType type;
    int32_t (*own)(const net::Account& account);
    std::vector<ui::MarkType> parts = {};
};

// Returns the table of marks. A new mark needs a line there, below those of its parts.
std::span<const MarkCount> GetMarkCounts();

}  // namespace widgets
