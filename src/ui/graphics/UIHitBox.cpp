#include "ui/graphics/UIHitBox.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIHitBox);

}  // namespace ui
