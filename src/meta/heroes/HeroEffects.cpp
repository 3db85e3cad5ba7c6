/*
 * Starts and stops heroes' effects through the effects system, which is looked up on each call.
 * Without it, Play returns null and Stop only clears the reference.
 */
#include "meta/heroes/HeroEffects.h"

#include "foundation/injection/IoCContainer.h"
#include "presentation/effects/FXSystem.h"

using presentation::FXSystem;

namespace meta::HeroEffects {

presentation::FXEntity* Play(const engine::Ref<presentation::FXEntity>& effect, engine::SceneObject* hero) {
    const auto system = foundation::ObjectExtensions::Find<FXSystem>();
    return system ? system->Play(effect.Get(), {}, hero, presentation::Placement::Local) : nullptr;
}

void Stop(presentation::Fetched<presentation::FXEntity>& running) {
    const auto system = foundation::ObjectExtensions::Find<FXSystem>();
    if (running && system) system->StopImmediately(running.Get());
    // Cleared in either case, so a second Stop finds nothing to do.
    running = {};
}

}  // namespace meta::HeroEffects
