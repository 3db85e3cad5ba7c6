#include "battle_ui/abilities/CastBadge.h"

#include "engine/scene/SceneObject.h"
#include "engine/tweens/Shortcuts.h"

using engine::Ease;

namespace battle_ui {

engine::Sequence AnimateCast(engine::RectTransform& badge, engine::CanvasGroup& group, float seconds) {
    constexpr float appear = 0.35f, leave = 0.3f;
    const auto sequence =
        engine::MakeSequence()
            .Append(engine::TweenScale(&badge, 1, appear).From(glm::vec3(0.3f)).SetEase(Ease::OutElastic))
            .AppendInterval(seconds)
            .Append(engine::TweenAlpha(&group, 0, leave).SetEase(Ease::OutCubic))
            .Append(engine::TweenSizeDelta(&badge, {0, 0}, leave).SetEase(Ease::OutCubic));
    sequence.OnComplete(&badge, [&badge] { engine::Destroy(&badge.GetSceneObject()); });
    return sequence;
}

}  // namespace battle_ui
