#pragma once

#include <cstddef>

namespace base {

// Has the system give memory for so many bytes of small things now, while nobody waits. Otherwise it does so
// page by page as they are made, which takes longer than making them. The heap has to keep what is let go.
void TakeHeapRoom(size_t bytes);

}  // namespace base
