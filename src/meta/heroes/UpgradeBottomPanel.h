#pragma once

#include "battle/characters/Hero.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"

namespace meta {

// The panel for a hero's next level: the collected cards, or the button with the price.
class UpgradeBottomPanel : public engine::RectComponent {
public:
    void UpdateState(const battle::Hero& hero);
    void InitProgress(const battle::Hero& hero);
    // Shows which level brings the previewed skin. "level" counts from 0.
    void ShowDemo(int32_t level);
    void HideDemo(bool animated);

    engine::CanvasGroup& MainContainerCG() const { return *cgMainContainer; }
    ui::UIButton& ButtonGO() const { return *buttonGO; }

private:
    void ShowPrice(int32_t level);
    void ShowProgress(bool isShown);

    engine::Ref<engine::Text> priceText, oldPriceText, actualPriceText, requiredText;
    engine::Ref<engine::SceneObject> oldPriceGroup, progressGO, buyCardsButtonGO, newSkinNode;
    engine::Ref<ui::UIProgressBar> expProgress;
    engine::Ref<ui::UIButton> buttonGO;
    engine::Ref<engine::CanvasGroup> cgMainContainer;
    engine::Ref<ui::UITween> tweenUpgradePanel, tweenDemo;

    ENGINE_CLASS(UpgradeBottomPanel, (engine::RectComponent),
                 (priceText, oldPriceText, actualPriceText, requiredText, oldPriceGroup, progressGO,
                  buyCardsButtonGO, newSkinNode, expProgress, buttonGO, cgMainContainer, tweenUpgradePanel,
                  tweenDemo))
};

}  // namespace meta
