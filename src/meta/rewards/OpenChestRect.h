#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "meta/rewards/ChestBody.h"

namespace meta {

// The body of the chest that is being opened, and how many cards are still in it.
class OpenChestRect : public engine::RectComponent {
public:
    // Takes the place of the one before it.
    void ProcessReward(foundation::ChestTypeEnum type);
    void PlayOpenAnimation() { chest.Play("Open"); }
    void PlayAppearAnimation() { chest.Play("Appear"); }
    // None hides the badge.
    void UpdateCardsLeft(int32_t count);

    void OnCreated() override { cardsLeftIconGO->SetActive(false); }
    void OnDisabled() override { fadeTweener.Kill(false); }

private:
    engine::Ref<engine::SceneObject> cardsLeftIconGO;
    engine::Ref<engine::Text> cardsLeftText;
    engine::Ref<engine::RectTransform> place;  // of the body

    ChestBody chest;
    engine::Tween fadeTweener;

    ENGINE_CLASS(OpenChestRect, (engine::RectComponent), (cardsLeftIconGO, cardsLeftText, place))
};

}  // namespace meta
