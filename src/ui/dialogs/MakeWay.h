#pragma once

namespace ui {

// Closes all dialogs before the player is taken elsewhere. During a battle the lowest one stays: it is the
// pause menu or the result, and the only way out.
void MakeWay();

}  // namespace ui
