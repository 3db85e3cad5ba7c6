#include "foundation/audio/CustomAudioListener.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(CustomAudioListener);

namespace {

engine::Ref<CustomAudioListener> instance;

}  // namespace

CustomAudioListener* CustomAudioListener::Instance() { return instance.Get(); }

void CustomAudioListener::Create(const CustomAudioListener* original) {
    if (instance || !original) return;
    instance = &engine::Instantiate(original);
    engine::Engine::Get().scenes.Keep(instance->GetSceneObject());
}

void CustomAudioListener::Create() {
    engine::Resources& resources = engine::Engine::Get().resources;
    if (!instance && resources.Has(PATH)) Create(resources.Load<CustomAudioListener>(PATH));
}

}  // namespace foundation
