#pragma once

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Lets the player continue a run that has ended. The offer lasts six seconds.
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
