#pragma once

#include <map>
#include <string>

#include "foundation/audio/ClipPreset.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

class HitSystem;

// Shows the hits that a unit takes, and plays their sounds. The same effect isn't repeated within deltaTime
// seconds, except for the hit that kills the unit.
class HitGameEntityView : public GameEntityView {
public:
    void OnCreated() override;

protected:
    void OnRegister() override;

private:
    void OnHit(const battle::HitEvent& event);
    void OnPlaySpecialHealEffect(const battle::PlaySpecialHealEffectEvent& event);

    engine::Ref<foundation::ClipPreset> soundHit;
    float scale = 1;
    float deltaTime = 0.5f;
    engine::Ref<engine::Transform> socket;
    battle::Ptr<HitSystem> hitSystem;
    // Until when each effect is blocked, in seconds of the engine's clock.
    std::map<std::string, double, std::less<>> hits;

    ENGINE_CLASS(HitGameEntityView, (GameEntityView), (soundHit, scale, deltaTime))
};

}  // namespace presentation
