#pragma once

#include <string_view>

#include "battle_ui/abilities/UIAbilityView.h"
#include "engine/canvas/RawImage.h"
#include "meta/barrack/UIInventoryItem.h"
#include "meta/rewards/ChestCard.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// Whatever comes out of a chest. It fills in what is to be seen and names the state of the screen's animation
// that shows it.
class ChestCardView : public engine::RectComponent {
public:
    std::string_view Show(const ChestCard& card);
    // In a hurry, when the other cards are skipped.
    std::string_view ShowFast(const ChestCard& card);

    // So many of the card's cards have been counted.
    void AnimateProgress(const ChestCard& card, int32_t count);
    // The hero has just come to the player.
    void MakeRightCardNormal(const ChestCard& card);

    // Where a hero's cards fly to.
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
    // A negative one puts out all.
    void SetActiveEffectNewQuality(int32_t index);

    engine::Ref<UIInventoryItem> rightItem;
    engine::Ref<engine::Text> rightCardCaption, cardsCountText;
    // That of the card, and the hero's own.
    engine::Ref<battle_ui::UIAbilityView> leftAbility, rightAbility;
    engine::Ref<engine::SceneObject> abilityCountTextRoot;
    engine::Ref<engine::Text> abilityCountText, goldCountText, newAbilityQualityText;
    // One for each quality above the lowest.
    std::vector<engine::Ref<engine::SceneObject>> newQualityEffect, newQualityBack, lightEffect;
    engine::Ref<ui::AvatarImage> avatarImage;
    engine::Ref<engine::SceneObject> avatarMessageObject;
    engine::Ref<engine::Text> avatarMessageText;
    // A new hero as large as the screen; whoever has no such picture is shown by that of his card.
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
