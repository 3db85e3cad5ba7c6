/*
 * Queues a layout update after fields were set, provided that the component is active.
 */
#include "engine/layout/LayoutComponent.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LayoutComponent);

void LayoutComponent::FieldsSet() {
    Component::FieldsSet();
    if (IsActive()) MarkForLayout(GetRect());
}

}  // namespace engine
