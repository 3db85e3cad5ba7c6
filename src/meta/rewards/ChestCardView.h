#pragma once

#include <string_view>

#include "battle_ui/abilities/UIAbilityView.h"
#include "engine/canvas/RawImage.h"
#include "meta/barrack/UIInventoryItem.h"
#include "meta/rewards/ChestCard.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// The view of a ChestCard. Show() and ShowFast() fill in the view, and return the animator state to play.
class ChestCardView : public engine::RectComponent {
public:
    std::string_view Show(const ChestCard& card);
    // The short version, used after the player has skipped the chest.
    std::string_view ShowFast(const ChestCard& card);

    // Shows the hero's progress after the first "count" cards.
    void AnimateProgress(const ChestCard& card, int32_t count);
    // Shows the hero as newly recruited.
    void MakeRightCardNormal(const ChestCard& card);

    // The icon that a hero's cards fly to.
    engine::RectTransform& GetProgressIcon() const { return rightItem->GetProgressIcon(); }

private:
    std::string_view ShowHero(const ChestCard& card);
    std::string_view ShowNewHero(const ChestCard& card);
    std::string_view ShowAbility(const ChestCard& card);
    std::string_view ShowAvatar(const ChestCard& card);
    void ShowNewQualityAbility(const ChestCard& card);
    void FillHero(const ChestCard& card);
    void FillAbilities(const ChestCard& card);
    void ShowPortrait(const std::string& hero);
    void ShowPowerGain(int32_t gain);
    // Shows the effects of this quality; a negative index hides them all.
    void SetActiveEffectNewQuality(int32_t index);

    engine::Ref<UIInventoryItem> rightItem;
    engine::Ref<engine::Text> rightCardCaption, cardsCountText;
    // The spell on the card, and the hero's current spell.
    engine::Ref<battle_ui::UIAbilityView> leftAbility, rightAbility;
    engine::Ref<engine::SceneObject> abilityCountTextRoot;
    engine::Ref<engine::Text> abilityCountText, goldCountText, newAbilityQualityText;
    // Each list has one element per quality above the lowest.
    std::vector<engine::Ref<engine::SceneObject>> newQualityEffect, newQualityBack, lightEffect;
    engine::Ref<ui::AvatarImage> avatarImage;
    engine::Ref<engine::SceneObject> avatarMessageObject;
    engine::Ref<engine::Text> avatarMessageText;
    // The full-screen picture of a new hero, or the picture of his card if he has none.
    engine::Ref<engine::RawImage> portrait;
    engine::Ref<engine::Image> portraitCard;
    engine::Ref<engine::Text> portraitName;

    ENGINE_CLASS(ChestCardView, (engine::RectComponent),
                 (rightItem, rightCardCaption, cardsCountText, leftAbility, rightAbility,
                  abilityCountTextRoot, abilityCountText, goldCountText, newAbilityQualityText,
                  newQualityEffect, newQualityBack, lightEffect, avatarImage, avatarMessageObject,
                  avatarMessageText, portrait, portraitCard, portraitName))
};

}  // namespace meta
