/*
 * Chooses the sound of an attack, falling back to the given preset if the marker is null, has no
 * object or refers to another type.
 */
#include "presentation/views/AttackGameEntityView.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(AttackGameEntityView);

void AttackGameEntityView::Play(engine::AnimationEvent* marker,
                                const engine::Ref<foundation::ClipPreset>& own, Mixers mixer) {
    auto* const preset =
        marker && marker->object ? engine::As<foundation::ClipPreset>(marker->object.Get()) : nullptr;
    Send(PlaySoundEvent{preset ? preset : own.Get(), mixer});
}

}  // namespace presentation
