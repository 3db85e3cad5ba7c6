#pragma once

#include "engine/canvas/RectComponent.h"

namespace ui {

// The base class of the cards for heroes, items, looks and pets.
class UICardBase : public engine::RectComponent {
    ENGINE_CLASS(UICardBase, (engine::RectComponent))
};

}  // namespace ui
