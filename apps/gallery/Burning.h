#pragma once

#include "engine/graphics/Material.h"
#include "engine/scene/Component.h"

// Shows the pictures below its object burning, again and again or at a fixed moment.
class Burning : public engine::Component {
    void OnStart() override;
    void OnUpdate() override;

    engine::Ref<engine::Material> original;
    engine::Material material;
    bool isInverse = false;
    float value = 0;
    float seconds = 0;  // the length of the effect; 0 keeps "value" as it is

    ENGINE_CLASS(Burning, (engine::Component), (original, isInverse, value, seconds))
};
