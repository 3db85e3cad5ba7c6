#pragma once

#include <vector>

#include "engine/scene/WorldRenderer.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Fades a hero's special effect in and out. This changes shared materials, so all effects of the same kind
// fade together.
class FxHider : public engine::Component {
public:
    void Show(float alpha, bool animated);
    // Fades the effect out and destroys it.
    void Hide();
    void SetAlpha(float alpha);
    float CurrentAlpha() const { return _alpha; }

    void OnDestroyed() override { fadeTweener.Kill(); }

private:
    void Fade(float from, float to);
    void Write(float alpha);

    std::vector<engine::Ref<engine::WorldRenderer>> renderers;
    engine::Tween fadeTweener;
    float _alpha = 0;

    ENGINE_CLASS(FxHider, (engine::Component), (renderers))
};

}  // namespace meta
