#pragma once

#include "engine/canvas/RectComponent.h"

namespace ui {

// The cards of heroes, items, looks and pets.
class UICardBase : public engine::RectComponent {
    ENGINE_CLASS(UICardBase, (engine::RectComponent))
};

}  // namespace ui
