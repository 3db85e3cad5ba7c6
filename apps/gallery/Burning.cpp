/*
 * Puts a private copy of a material on the graphics below an object and moves its dissolve value
 * over time.
 */
#include "Burning.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Graphic.h"
#include "engine/core/Names.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Burning);

void Burning::OnStart() {
    material.CopyFrom(*original);
    material.SetFloat(engine::GetNameId("_Invert"), isInverse);
    material.SetFloat(engine::GetNameId("_Dissolve"), value);
    for (auto* const graphic : GetSceneObject().FindComponentsBelow<engine::Graphic>())
        graphic->SetMaterial(&material);
}

void Burning::OnUpdate() {
    // The effect takes "seconds", holds its end for the same time, and starts again.
    if (seconds <= 0) return;
    value += engine::Engine::Get().time.frame / seconds;
    // With 2 seconds, "value" is 1.5 after 3 seconds and is held at 1; after 4 seconds it is 2,
    // which wraps to 0.
    material.SetFloat(engine::GetNameId("_Dissolve"), std::min(std::fmod(value, 2.0f), 1.0f));
}
