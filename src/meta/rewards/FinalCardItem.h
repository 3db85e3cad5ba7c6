/*
 * A view component for one chest reward. The summary calls Init() once per card to choose and fill
 * its face, then animates it from outside through the two getters.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/UnitItemSprites.h"
#include "meta/rewards/ChestCard.h"
#include "ui/controls/UIButton.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// A card in the summary of a chest.
class FinalCardItem : public engine::RectComponent {
public:
    // The card must carry its hero if it is of type Hero. withoutBonusWord shortens the gold text
    // of an ability.
    void Init(const ChestCard& card, bool withoutBonusWord);

    // The summary scales this inner rectangle and positions the outer one, so the pop-in doesn't
    // disturb the arrangement in rows.
    engine::RectTransform& GetCardRect() const { return *cardRect; }
    engine::CanvasGroup& GetCanvasGroup() const { return *canvasGroup; }

    void OnStart() override;

private:
    void InitForHero(const ChestCard& card);
    void InitForAbility(const ChestCard& card, bool withoutBonusWord);
    void InitForAvatar(const ChestCard& card);
    void ShowFace(bool isAvatar);
    void SetFrame(int32_t abilityPower);
    void ShowGold(int32_t gold, bool withoutBonusWord);

    // Exactly one of the two is active after Init().
    engine::Ref<engine::RectTransform> cardRect, avatarRect;
    engine::Ref<engine::Image> icon, border, cornerStuff;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    // extraGoldText and powerText exclude each other: gold has precedence over the power gain.
    engine::Ref<engine::Text> countText, abilityPowerText, extraGoldText, powerText;
    engine::Ref<engine::SceneObject> countObject, abilityPowerPanel, powerObject;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;
    engine::Ref<engine::SceneObject> levelUpObject, newHeroObject, disableObject;
    engine::Ref<ui::UIButton> buttonDisable;  // shown over a locked hero
    engine::Ref<ui::AvatarImage> avatarImage;

    ENGINE_CLASS(FinalCardItem, (engine::RectComponent),
                 (cardRect, avatarRect, icon, border, cornerStuff, canvasGroup, countText, abilityPowerText,
                  extraGoldText, powerText, countObject, abilityPowerPanel, powerObject, unitItemSprites,
                  levelUpObject, newHeroObject, disableObject, buttonDisable, avatarImage))
};

}  // namespace meta
