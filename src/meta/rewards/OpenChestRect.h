#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "meta/rewards/ChestBody.h"

namespace meta {

// The chest that is being opened, and the number of cards still in it.
class OpenChestRect : public engine::RectComponent {
public:
    // Replaces the previous chest.
    void ProcessReward(foundation::ChestTypeEnum type);
    void PlayOpenAnimation() { chest.Play("Open"); }
    void PlayAppearAnimation() { chest.Play("Appear"); }
    // Shows the number in a badge; 0 hides it.
    void UpdateCardsLeft(int32_t count);

    void OnCreated() override { cardsLeftIconGO->SetActive(false); }
    void OnDisabled() override { fadeTweener.Kill(false); }

private:
    engine::Ref<engine::SceneObject> cardsLeftIconGO;
    engine::Ref<engine::Text> cardsLeftText;
    engine::Ref<engine::RectTransform> place;  // the parent of the chest

    ChestBody chest;
    engine::Tween fadeTweener;

    ENGINE_CLASS(OpenChestRect, (engine::RectComponent), (cardsLeftIconGO, cardsLeftText, place))
};

}  // namespace meta
