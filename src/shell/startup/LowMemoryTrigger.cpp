/*
 * Answers the event for low memory by unloading the object pools and letting the graphics device
 * drop what is unseen.
 */
#include "shell/startup/LowMemoryTrigger.h"

#include "engine/Display.h"
#include "engine/core/Log.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/pools/PoolSystem.h"

using presentation::PoolSystem;

namespace shell {

ENGINE_TYPE(LowMemoryTrigger);

void LowMemoryTrigger::OnStart() {
    engine::Engine::Get().display.memoryIsLow.Add<&LowMemoryTrigger::OnLowMemory>(this);
}

void LowMemoryTrigger::OnLowMemory() {
    engine::LogInfo("OnLowMemory triggered");
    const auto pools = foundation::ObjectExtensions::Find<PoolSystem>();
    // Pools that belong to a running game are still in use, so during a game only the device frees
    // memory.
    if (pools && !pools->GetGame()) pools->Unload();
    if (auto* const device = engine::Engine::Get().renderer.GetDevice()) device->LetGoUnseen();
}

}  // namespace shell
