/*
 * Builds a scene object with an audio source routed to the given group; each call makes a new one,
 * so callers store the result.
 */
#include "foundation/audio/KeptSource.h"

#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace foundation {

engine::AudioSource& MakeKeptSource(std::string name, engine::AudioGroup* output) {
    engine::SceneObject& object = engine::SceneObject::Create(std::move(name));
    engine::Engine::Get().scenes.Keep(object);
    engine::AudioSource& source = object.AddComponent<engine::AudioSource>();
    source.output = output;
    return source;
}

}  // namespace foundation
