#pragma once

#include <vector>

#include "engine/scene/WorldRenderer.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Lets a hero's special effect come and go. It writes into the materials of the effect's renderers, which all
// effects of the kind share.
class FxHider : public engine::Component {
public:
    void Show(float alpha, bool animated);
    // The effect is gone then.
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
