#pragma once

#include <array>

#include "battle/stepping/EcsRoles.h"
#include "foundation/audio/SoundChecker.h"
#include "presentation/PresentationEvents.h"

namespace presentation {

// Limits how many sounds of units play at the same time.
class AudioCheckSystem : public battle::IEcsSystem, public battle::IEcsVisualizeSystem {
public:
    AudioCheckSystem();

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::High); }
    void Visualize() override;
    // Returns the clip to play, or null if too many of this kind are playing.
    engine::AudioClip* CheckSound(foundation::ClipPreset& preset, Mixers mixer,
                                  foundation::Priority priority);

private:
    struct Category {
        foundation::SoundChecker low, high;
    };
    std::array<Category, 7> categories;
};

}  // namespace presentation
