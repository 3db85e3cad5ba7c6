#pragma once

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Offers the player for six seconds to continue a run that has ended.
class SurvivorReplayAdController : public engine::Component {
public:
    // Restarts the countdown.
    void Init();
    void Continue();
    void Refuse();

    engine::Event<> onContinue;

    void OnDestroyed() override { seq.Kill(); }

private:
    engine::Ref<engine::Text> valueTimer;
    engine::Tween seq;

    ENGINE_CLASS(SurvivorReplayAdController, (engine::Component), (valueTimer, Init, Continue, Refuse))
};

}  // namespace meta
