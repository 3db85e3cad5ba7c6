#pragma once

#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Offers to go on from where a run has ended, for six seconds.
class SurvivorReplayAdController : public engine::Component {
public:
    // Starts the countdown anew.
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
