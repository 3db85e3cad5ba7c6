#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/layout/LayoutRebuilder.h"

namespace engine {

// The base of components that take part in layouts. When such a component changes, the layout is updated.
class LayoutComponent : public RectComponent {
public:
    void OnEnabled() override { MarkForLayout(GetRect()); }
    void OnDisabled() override { MarkForLayout(GetRect()); }
    void FieldsSet() override;

protected:
    template <class T>
    void Change(T& field, const T& value) {
        if (field == value) return;
        field = value;
        if (IsActive()) MarkForLayout(GetRect());
    }

private:
    ENGINE_CLASS(LayoutComponent, (RectComponent))
};

}  // namespace engine
