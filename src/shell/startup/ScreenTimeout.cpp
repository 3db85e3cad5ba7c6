/*
 * Decides in each frame whether the display stays on, from the time of the last touch or typed
 * text.
 */
#include "shell/startup/ScreenTimeout.h"

#include "engine/Display.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"

namespace shell {

ENGINE_TYPE(ScreenTimeout);

void ScreenTimeout::Initialize() {
    // Further calls keep the existing component and its time.
    if (screenTimeout) return;
    auto& object = engine::SceneObject::Create("ScreenTimeout");
    engine::Engine::Get().scenes.Keep(object);
    screenTimeout = &object.AddComponent<ScreenTimeout>();
}

void ScreenTimeout::OnUpdate() {
    engine::Engine& engine = engine::Engine::Get();
    const double now = engine.time.realSeconds;
    if (!engine.input.GetTouches().empty() || !engine.input.GetTyped().empty()) lastInteractionTime = now;
    // After input at 100 s the display is held on up to 700 s. Choosing the device's own timeout
    // ends this at once.
    engine.display.staysOn = !foundation::ApplicationSettings::SleepTimeout.Value() &&
                             now - lastInteractionTime <= SLEEP_TIMEOUT_10_MINUTES;
}

}  // namespace shell
