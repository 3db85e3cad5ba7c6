#pragma once

#include "engine/graphics/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Tween.h"

namespace presentation {

// A ring on the ground below a unit, which fades from one colour to another.
class GroundRing {
public:
    bool Exists() const { return static_cast<bool>(object); }
    // Nothing is made without a template. It starts invisible.
    void Create(const engine::SceneObject* original, engine::SceneObject& body);
    // A transparent colour hides it at last.
    void FadeTo(const engine::Color& color);
    void Destroy();

    engine::Transform& GetTransform() const { return object->GetTransform(); }

private:
    engine::Ref<engine::SceneObject> object;
    engine::Ref<engine::SpriteRenderer> picture;
    engine::Tween tween;
};

}  // namespace presentation
