#pragma once

namespace ui {

// For whoever leads elsewhere: closes what is open. Over a battle the lowest dialog stays: that is its pause
// or its result, and nothing else leads on from there.
void MakeWay();

}  // namespace ui
