#include "meta/tutorial/TutorialSplashAnimation.h"

#include "engine/tweens/Sequence.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(TutorialSplashAnimation);

void TutorialSplashAnimation::OnEnabled() {
    constexpr float seconds = 0.5f;
    const glm::vec3 small = 0.25f * initScale;
    GetTransform().SetLocalScale(small);
    tween.Kill();
    tween =
        engine::MakeSequence()
            .Append(engine::TweenScale(&GetTransform(), initScale, seconds).SetEase(engine::Ease::OutQuart))
            .Insert(0, engine::TweenValue(this, 0, 1, seconds,
                                          [this](float value) { canvasGroup->SetAlpha(1 - value); }))
            .OnComplete(this, [this, small] {
                GetTransform().SetLocalScale(small);
                tween = {};
                GetSceneObject().SetActive(false);
            });
}

}  // namespace meta
