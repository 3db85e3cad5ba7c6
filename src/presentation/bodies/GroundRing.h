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
    // Creates the ring, which starts invisible. Does nothing without a template.
    void Create(const engine::SceneObject* original, engine::SceneObject& body);
    // After fading to a transparent colour, the ring is deactivated.
    void FadeTo(const engine::Color& color);
    void Destroy();

    engine::Transform& GetTransform() const { return object->GetTransform(); }

private:
    engine::Ref<engine::SceneObject> object;
    engine::Ref<engine::SpriteRenderer> picture;
    engine::Tween tween;
};

}  // namespace presentation
