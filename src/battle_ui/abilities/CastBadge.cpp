/*
 * Builds the animation that AbilityDrawer and PVPAbilityList share, and returns it so that the
 * caller can pause it. The appended steps run one after another: with 0.8 for "seconds", they take
 * 0.35 + 0.8 + 0.3 + 0.3 = 1.75 seconds.
 */
#include "battle_ui/abilities/CastBadge.h"

#include "engine/layout/LayoutElement.h"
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
    // A layout group that controls the width ignores the size of the rectangle. Shrink the element, too, so
    // that the neighbours close up.
    if (auto* const element = badge.GetSceneObject().FindComponent<engine::LayoutElement>()) {
        // The sizes are read once, before shrinking. Each step scales these originals, so a share
        // of 0.5 gives half of them; scaling the current sizes would compound.
        const float least = element->GetMinSize(0), preferred = element->GetPreferredSize(0);
        // Join() runs this beside the step appended last, the shrinking of the rectangle, so it
        // has to come after that Append().
        sequence.Join(engine::TweenValue(element, 1, 0, leave, [=](float share) {
                          element->SetMinSize(0, share * least);
                          element->SetPreferredSize(0, share * preferred);
                      }).SetEase(Ease::OutCubic));
    }
    sequence.OnComplete(&badge, [&badge] { engine::Destroy(&badge.GetSceneObject()); });
    return sequence;
}

}  // namespace battle_ui
