#pragma once

#include "meta/survival/SurvivalAdButton.h"
#include "meta/survival/SurvivalContinueButton.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"
#include "widgets/ChestButton.h"

namespace meta {

// The base of both pages for survival runs: the start button with the lives, and the next chest.
class SurvivalBase : public widgets::BaseView {
public:
    // Called before the player comes to this page, so that some of its parts appear with an animation.
    virtual void OnBeforeShowing() { animateActivating = true; }
    void ClickContinue();
    virtual void ClickChest() = 0;

    void OnCreated() override;
    void OnEnabled() override;

protected:
    void OnUpdateData(bool animated) override;
    virtual void RunProcessStartGame();

private:
    void UpdateTicketsTime();
    void UpdateChestButton(bool animated);

    engine::Ref<SurvivalContinueButton> survivalContinueButton;
    engine::Ref<widgets::ChestButton> chest;
    engine::Ref<engine::Text> chestText;
    engine::Ref<engine::SceneObject> chestTextPanel;
    engine::Ref<ui::UITimer> ticketsTime;
    engine::Ref<SurvivalAdButton> survivalAdButton;
    bool animateActivating = false;

    ENGINE_CLASS(SurvivalBase, (widgets::BaseView),
                 (survivalContinueButton, chest, chestText, chestTextPanel, ticketsTime, survivalAdButton,
                  ClickContinue, ClickChest))

protected:
    // Whether a tap opens the chest.
    bool IsChestEarned() const { return chest->isClickable; }
    engine::RectTransform& ChestRect() const { return chest->RT(); }
};

}  // namespace meta
