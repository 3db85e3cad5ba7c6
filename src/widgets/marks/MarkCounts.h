#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "ui/controls/MarkType.h"

namespace net {
class Account;
}

namespace widgets {

// How a mark is counted: its own count, if it has one, plus the marks in "parts".
struct MarkCount {
    ui::MarkType type;
    int32_t (*own)(const net::Account& account);
    std::vector<ui::MarkType> parts = {};
};

// Returns the table of all marks, each after its parts. A new mark needs a line there.
std::span<const MarkCount> GetMarkCounts();

}  // namespace widgets
