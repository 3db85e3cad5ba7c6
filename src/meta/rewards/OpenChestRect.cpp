/*
 * Swaps the displayed chest, fading the new one in, and keeps its badge of remaining cards up to
 * date.
 */
#include "meta/rewards/OpenChestRect.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(OpenChestRect);

void OpenChestRect::ProcessReward(foundation::ChestTypeEnum type) {
    constexpr float fadeTime = 0.35f;
    chest.Create(type, *place);
    // Stop the previous chest's fade before the tween is replaced. A chest without a CanvasGroup
    // simply appears without a fade.
    fadeTweener.Kill(false);
    if (auto* const group = chest.GetObject()->FindComponent<engine::CanvasGroup>()) {
        group->SetAlpha(0);
        fadeTweener = engine::TweenAlpha(group, 1, fadeTime).SetEase(engine::Ease::Linear);
    }
}

void OpenChestRect::UpdateCardsLeft(int32_t count) {
    cardsLeftIconGO->SetActive(count > 0);
    cardsLeftText->SetText(std::to_string(count));
}

}  // namespace meta
