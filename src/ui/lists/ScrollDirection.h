/*
 * Names the scroll axis; the values 0 and 1 also index x and y of vectors, so their order matters.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace ui {

enum class ScrollDirection { Horizontal, Vertical };
BOOST_DESCRIBE_ENUM(ScrollDirection, Horizontal, Vertical)

}  // namespace ui
