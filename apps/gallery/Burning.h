#pragma once

#include "engine/graphics/Material.h"
#include "engine/scene/Component.h"

// Burns the pictures below its object, again and again, or keeps them at one value.
class Burning : public engine::Component {
    void OnStart() override;
    void OnUpdate() override;

    engine::Ref<engine::Material> original;
    engine::Material material;
    bool isInverse = false;
    float value = 0;
    float seconds = 0;  // from 0 to 1; 0 for a value that stays

    ENGINE_CLASS(Burning, (engine::Component), (original, isInverse, value, seconds))
};
