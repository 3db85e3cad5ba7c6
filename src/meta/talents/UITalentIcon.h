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

// One talent: its picture in the color of its quality, and its points. A touch explains it.
class UITalentIcon : public engine::RectComponent {
public:
    // It keeps the talent, which changes in place. While the icon moves, it shows what it did.
    void UpdateData(std::shared_ptr<net::Talent> value);
    // There is no talent for it.
    void SetLocked();
    // Where its bubble may lie.
    void SetOwnerArea(engine::RectTransform& area) { ownerArea = &area; }
    const std::shared_ptr<net::Talent>& Talent() const { return talent; }

    // The roll has come by.
    void HightlightOn();
    // The roll stops here. In the middle the icon is at its largest.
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
    std::vector<engine::Ref<engine::SceneObject>> qualityEffects;  // from the third quality on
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
