/*
 * Holds the one listener in a global reference, and creates it by instantiating a template and
 * handing the copy to the scenes to keep.
 */
#include "foundation/audio/CustomAudioListener.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(CustomAudioListener);

namespace {

engine::Ref<CustomAudioListener> theListener;

}  // namespace

CustomAudioListener* CustomAudioListener::Instance() { return theListener.Get(); }

void CustomAudioListener::Create(const CustomAudioListener* original) {
    if (theListener || !original) return;
    theListener = &engine::Instantiate(original);
    engine::Engine::Get().scenes.Keep(theListener->GetSceneObject());
}

void CustomAudioListener::Create() {
    engine::Resources& resources = engine::Engine::Get().resources;
    // Without the resource nothing is created and Instance() stays null, so code that uses it has
    // to allow for that.
    if (!theListener && resources.Has(PATH)) Create(resources.Load<CustomAudioListener>(PATH));
}

}  // namespace foundation
