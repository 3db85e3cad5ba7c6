#pragma once

#include "engine/animation/Animator.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/account/ChestTypeEnum.h"

namespace meta {

// The body of the chest that is being opened, and how many cards are still in it.
class OpenChestRect : public engine::RectComponent {
public:
    // Takes the place of the one before it. A kind without a body of its own looks like StarGray.
    void ProcessReward(foundation::ChestTypeEnum type);
    void PlayOpenAnimation() { Play("Open"); }
    void PlayAppearAnimation() { Play("Appear"); }
    // None hides the badge.
    void UpdateCardsLeft(int32_t count);

    void OnCreated() override { cardsLeftIconGO->SetActive(false); }
    void OnDisabled() override { fadeTweener.Kill(false); }

private:
    void Play(std::string_view state);

    engine::Ref<engine::SceneObject> cardsLeftIconGO;
    engine::Ref<engine::Text> cardsLeftText;
    engine::Ref<engine::RectTransform> place;  // of the body

    engine::Ref<engine::SceneObject> chest;
    engine::Ref<engine::Animator> animator;
    engine::Tween fadeTweener;

    ENGINE_CLASS(OpenChestRect, (engine::RectComponent), (cardsLeftIconGO, cardsLeftText, place))
};

}  // namespace meta
