/*
 * Defines the engine type of UICardBase, which adds nothing to RectComponent.
 */
#include "ui/controls/UICardBase.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UICardBase);

}  // namespace ui
