#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Tween.h"

namespace ui {

// Takes no touch in its first second: whoever taps then has meant what was there before. For buttons that
// cost something, or can't be taken back, and come while the player may be tapping.
class FirstGlance : public engine::Component {
public:
    // It says something else now, and has to be seen anew.
    void Begin();

    void OnCreated() override;
    void OnEnabled() override { Begin(); }
    void OnDisabled() override;

private:
    engine::Ref<engine::CanvasGroup> group;
    engine::Tween end;

    ENGINE_CLASS(FirstGlance, (engine::Component))
};

}  // namespace ui
