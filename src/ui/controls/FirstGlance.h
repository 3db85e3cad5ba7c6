#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Tween.h"

namespace ui {

// Disables a button in its first second, because a tap at that moment was meant for what was there before.
// Used where such a tap would cost something or couldn't be undone.
class FirstGlance : public engine::Component {
public:
    // Disables the button for another second. Called when its meaning changes.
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
