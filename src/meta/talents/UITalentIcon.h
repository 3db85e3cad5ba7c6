#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/tables/NamedTables.h"
#include "meta/talents/UITalentHintContent.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UITimer.h"

namespace meta {

// The icon of a talent, with its quality and points. A tap explains the talent.
class UITalentIcon : public engine::RectComponent {
public:
    // Sets the talent, and redraws the icon unless an animation is running.
    void UpdateData(std::shared_ptr<net::Talent> value);
    // Shows the icon as locked, because there is no talent for it.
    void SetLocked();
    // The area in which the hint may be shown.
    void SetOwnerArea(engine::RectTransform& area) { ownerArea = &area; }
    const std::shared_ptr<net::Talent>& Talent() const { return talent; }

    // Highlights the icon briefly. Called for several random icons before a talent receives the point.
    void HightlightOn();
    // Animates the talent that receives the point. "middle" is raised when the icon is at its largest.
    void AnimateWin(const net::Talent& newTalent, engine::Event<> end, engine::Event<> middle);

    void OnIconClick();
    UITalentHintContent& CreateHintContent(const net::Talent& shown) const;

    void OnDisabled() override { CompleteAnimation(); }

private:
    bool IsAnimating() const { return animateTween.IsActive(); }
    void CompleteAnimation();
    void Draw();
    void DrawLocked();
    void ShowTimer();
    void FadeInTimer();

    engine::Ref<ui::UIButton> button;
    engine::Ref<engine::Image> qualityImage, mainImage, lockImage;
    engine::Ref<engine::RectTransform> talentHintRect, amountRect;
    engine::Ref<engine::Text> amountText, addText;
    engine::Ref<foundation::NamedSprites> upgradeTalentSprites, qualitySprites;
    engine::Ref<engine::Sprite> lockSprite;
    engine::Ref<engine::Material> grayscaleMaterial;
    std::vector<engine::Ref<engine::SceneObject>> qualityEffects;  // one for each quality from the third on
    engine::Ref<UITalentHintContent> uiTalentHintContentPrefab;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::CanvasGroup> timerGroup;

    std::shared_ptr<net::Talent> talent;
    engine::Ref<engine::RectTransform> ownerArea;
    engine::Tween animateTween;

    ENGINE_CLASS(UITalentIcon, (engine::RectComponent),
                 (button, qualityImage, mainImage, talentHintRect, lockImage, amountText, addText, amountRect,
                  upgradeTalentSprites, qualitySprites, lockSprite, grayscaleMaterial, qualityEffects,
                  uiTalentHintContentPrefab, timer, timerGroup, OnIconClick))
};

}  // namespace meta
